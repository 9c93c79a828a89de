#pragma once

#include <string>
#include <vector>

namespace Korvane::Tessivar::Game {

/// The last prices of a stock or a coin as its row keeps them: four decimals each, parted by commas.
std::string PriceHistory(const std::vector<double>& prices);

}  // namespace Korvane::Tessivar::Game
