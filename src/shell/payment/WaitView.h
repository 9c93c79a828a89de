#pragma once

#include "engine/time/TimeSpan.h"
#include "engine/ui/Slider.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// A wait: its countdown, how far it has come, and the offer to skip it. Layouts:
///
///     <use template="wait" id="expansion" name="@time_remaining">
///         <use template="rewarded_section" text="@finish_now"/>
///     </use>
///
/// with a "reward_button" in place of the section, or with nothing for a wait that cannot be skipped.
class WaitView : public View {
public:
    /// Call it in a `Redraw` that runs each second. `progress` is 0 to 1.
    void Show(TimeSpan left, double progress, RewardOffer skip = {});

    void Bind(Binder& find) override;

private:
    Label* _remainingTime = nullptr;
    ProgressBar* _progress = nullptr;
    Label* _percent = nullptr;
    RewardButtonView* _skip = nullptr;
};

}  // namespace Korvane::Tessivar::Game
