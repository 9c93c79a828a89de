#pragma once

#include "engine/base/Names.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Brings its scroll view back to the start each time it is shown, or when it is told to.
/// Layouts: `<scroll component="ScrollResetter" set-reset-on-enable="false">`.
class ScrollResetter : public View {
public:
    void ResetScroll(bool vertical = true, bool horizontal = true);

    void Bind(Binder& find) override { find.Setting("reset-on-enable", _resetOnEnable); }
    void OnShown() override;

private:
    bool _resetOnEnable = true;
};

}  // namespace Korvane::Tessivar::Game
