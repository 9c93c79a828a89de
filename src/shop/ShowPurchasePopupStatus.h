#pragma once

namespace Korvane::Tessivar::Game {

/// How far the schedule of an offer has come. `GameData` keeps the numbers.
enum class ShowPurchasePopupStatus { Undefined = -1, OldPlayerDelay = 0, NewPlayerDelay = 1, Show = 2 };

}  // namespace Korvane::Tessivar::Game
