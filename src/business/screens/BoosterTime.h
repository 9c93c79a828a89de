#pragma once

#include <cmath>

#include "core/TimeFormatter.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// What is left of a booster: to the nearest hour, so that one for four hours starts with "4 h", and minutes in the
/// last one.
inline void ShowBoosterTime(Localization::LocalizationText& text, TimeSpan left) {
    const bool isLong = left.TotalHours() >= 1;
    text.SetTranslationKey(isLong ? "hours" : "minutes", {isLong ? static_cast<int>(std::lround(left.TotalHours()))
                                                                 : TimeFormatter::MinutesLeft(left)});
}

}  // namespace Korvane::Tessivar::Game
