#pragma once

#include "engine/time/TimeSpan.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// What is left of a booster: whole hours, and minutes in the last one.
inline void ShowBoosterTime(Localization::LocalizationText& text, TimeSpan left) {
    const bool isLong = left.TotalHours() >= 1;
    text.SetTranslationKey(isLong ? "hours" : "minutes",
                           {isLong ? static_cast<int>(left.TotalHours()) : left.Minutes()});
}

}  // namespace Korvane::Tessivar::Game
