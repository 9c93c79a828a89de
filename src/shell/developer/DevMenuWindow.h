#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// The developers' menu of the profile: verbose logs, the advert network's own debugger, two test events and the
/// attribution sandbox. Not translated.
class DevMenuWindow : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void ToggleLogs(bool enabled);
    static void ChangeAppsFlyerSandboxMode(bool enabled);
    void ShowLogsState();

    Switch* _enableLogsToggle = nullptr;
    Switch* _appsFlyerSandboxToggle = nullptr;
    Label* _logsStateText = nullptr;
};

}  // namespace Korvane::Tessivar::Game
