/*
 * Writes one moment of a wait into its labels and bar; it keeps no time itself, so the caller has
 * to repeat `Show`.
 */
#include "shell/payment/WaitView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(WaitView);

void WaitView::Bind(Binder& find) {
    find("remainingTime", _remainingTime);
    find("progress", _progress);
    find("percent", _percent);
    // Also finds the button inside a section; null when the wait has none.
    _skip = Object().GetInChildren<RewardButtonView>();
}

void WaitView::Show(TimeSpan left, double progress, RewardOffer skip) {
    _remainingTime->SetText(StringFormatter::GetTimeLeftString(left, true));
    _progress->SetValue(progress);
    _percent->SetKey("percent_template", {StringFormatter::FormatNumber(progress * 100, 0, false)});
    if (_skip) _skip->SetOffer(std::move(skip));
}

}  // namespace Korvane::Tessivar::Game
