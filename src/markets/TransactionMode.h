/*
 * Tells the two directions of a trade apart, from the player's side.
 */
#pragma once

namespace Korvane::Tessivar::Game {

enum class TransactionMode { Buy = 0, Sell = 1 };

}  // namespace Korvane::Tessivar::Game
