#include "markets/stocks/StockCategories.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "save/SavedTime.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr std::size_t MostStable = 15;
/// With fewer left to buy, the companies that the player owns fill the list.
constexpr std::ptrdiff_t LeastBuyable = 3;

constexpr std::size_t MostCheap = 11;
/// Of the declared price: what a cheap stock is said to be able to reach.
constexpr double CheapGoal = 1.2;
/// Stocks that have risen far are featured too, with a potential that is only hearsay.
constexpr std::size_t MostRisen = 4;
constexpr double LeastRisePercent = 11;
constexpr double LeastHearsayPercent = 11;
constexpr double MostHearsayPercent = 25;

/// Seeded with the very ticks that the save keeps.
RandomGenerator GeneratorOf(UtcTime drawTime) {
    return RandomGenerator(static_cast<std::uint32_t>(DataBase::LocalTicks(drawTime)));
}

Records<Stock> Choose(Records<Stock> stocks, bool (*isCandidate)(const Stock&), std::size_t most,
                      RandomGenerator& generator) {
    std::erase_if(stocks, [&](const auto& stock) { return !isCandidate(*stock); });
    if (stocks.size() > most) {
        generator.Shuffle(stocks);
        stocks.resize(most);
    }
    return stocks;
}

bool IsCheap(const Stock& stock) {
    return stock.CurrentPrice < stock.DeclaredPrice;
}

bool HasRisen(const Stock& stock) {
    return stock.CurrentPrice / stock.DeclaredPrice * 100 - 100 >= LeastRisePercent;
}

}  // namespace

Records<Stock> StockCategories::StableIncome(Records<Stock> stocks) {
    std::ranges::stable_sort(stocks, std::greater(), &Stock::DividendPercent);
    const auto owned = std::ranges::stable_partition(stocks, [](const auto& stock) { return !stock->IsFullyOwned(); });
    if (owned.begin() - stocks.begin() >= LeastBuyable) stocks.erase(owned.begin(), owned.end());
    stocks.resize(std::min(stocks.size(), MostStable));
    return stocks;
}

void StockCategories::DrawGrowthPotential(const Records<Stock>& stocks, UtcTime drawTime) {
    for (const auto& stock : stocks)
        stock->GrowthPotentialPercent = 0;
    RandomGenerator generator = GeneratorOf(drawTime);
    for (const auto& stock : Choose(stocks, IsCheap, MostCheap, generator)) {
        stock->GrowthPotentialPercent =
            TradedAsset::PercentOf(stock->DeclaredPrice * CheapGoal - stock->CurrentPrice, stock->CurrentPrice);
    }
    for (const auto& stock : Choose(stocks, HasRisen, MostRisen, generator))
        stock->GrowthPotentialPercent = generator.Double(LeastHearsayPercent, MostHearsayPercent);
}

Records<Stock> StockCategories::GrowthPotential(Records<Stock> stocks, UtcTime drawTime) {
    std::erase_if(stocks, [](const auto& stock) { return stock->GrowthPotentialPercent == 0; });
    GeneratorOf(drawTime).Shuffle(stocks);
    return stocks;
}

}  // namespace Korvane::Tessivar::Game
