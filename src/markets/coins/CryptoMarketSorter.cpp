/*
 * Returns the coins in the order of a chosen toggle and leaves the list it was given unchanged.
 * Hot, Gainers and Losers rank by a price ratio and may shorten the list, while the capitalization
 * and price orders keep every coin.
 */
#include "markets/coins/CryptoMarketSorter.h"

#include "markets/screens/MarketOrders.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr std::size_t MostHot = 5;
constexpr std::size_t MostMovers = 10;

Records<TradedAsset> First(std::size_t count, Records<TradedAsset> coins) {
    // The smaller size is taken because resizing past the end would append empty entries.
    coins.resize(std::min(count, coins.size()));
    return coins;
}

double OfDeclared(const TradedAsset& coin) {
    return coin.CurrentPrice / coin.DeclaredPrice;
}

double OfLow(const TradedAsset& coin) {
    // At a price of 120 with a low of 80 this gives 1.5. A coin without history gets 0 and so
    // ranks last among the gainers.
    return coin.LastPriceStack.empty() ? 0 : coin.CurrentPrice / std::ranges::min(coin.LastPriceStack);
}

double OfHigh(const TradedAsset& coin) {
    return coin.LastPriceStack.empty() ? 0 : coin.CurrentPrice / std::ranges::max(coin.LastPriceStack);
}

Records<TradedAsset> GetHot(const Records<TradedAsset>& coins) {
    const Records<TradedAsset> sorted = Ascending(coins, OfDeclared);
    // Index 5 is the sixth coin, and the size test must come first to make it valid. With the
    // sixth at 0.97 the list is cut to five; at 1.02 the whole list returns.
    const bool hasMoreDiscounts = sorted.size() > MostHot && OfDeclared(*sorted[MostHot]) <= 1;
    return hasMoreDiscounts ? First(MostHot, sorted) : sorted;
}

}  // namespace

Records<TradedAsset> SortCoins(const Records<TradedAsset>& coins, CoinOrder order) {
    switch (order) {
        case CoinOrder::Hot:
            return GetHot(coins);
        case CoinOrder::Gainers:
            return First(MostMovers, Descending(coins, OfLow));
        case CoinOrder::Losers:
            return First(MostMovers, Ascending(coins, OfHigh));
        case CoinOrder::HighestCap:
            return Descending(coins, &TradedAsset::Capitalization);
        case CoinOrder::LowestCap:
            return Ascending(coins, &TradedAsset::Capitalization);
        case CoinOrder::HighestPrice:
            return Descending(coins, &TradedAsset::CurrentPrice);
        case CoinOrder::LowestPrice:
            return Ascending(coins, &TradedAsset::CurrentPrice);
        case CoinOrder::None:
            break;
    }
    return coins;
}

}  // namespace Korvane::Tessivar::Game
