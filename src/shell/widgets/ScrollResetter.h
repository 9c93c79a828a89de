#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Brings its scroll view back to the start each time it is shown, when one of the windows that it names has opened, or
/// when it is told to.
/// Layouts: `<scroll component="ScrollResetter" set-reset-on-enable="false" set-reset-with="ITDevSelectView">`.
class ScrollResetter : public View {
public:
    void ResetScroll(bool vertical = true, bool horizontal = true);

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

private:
    bool _resetOnEnable = true;
    /// Names of layouts, with spaces between them.
    std::string _resetWithOtherScreens;
};

}  // namespace Korvane::Tessivar::Game
