#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

/// An amount that may be a loss, which is red. `text` is the amount in one of the money formats.
inline void ShowProfitOrLoss(Engine::Label& label, double amount, const std::string& text) {
    label.SetText(amount < 0 ? text : MarkAmount(text));
    label.SetColour(amount < 0 ? "negative" : "text");
}

}  // namespace Korvane::Tessivar::Game
