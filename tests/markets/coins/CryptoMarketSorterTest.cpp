/*
 * Builds coins from table rows and checks the order in which the sorter returns them for each
 * choice. A coin's id is its place in the input, so an expected list of ids reads directly as a
 * permutation.
 */
#include "markets/coins/CryptoMarketSorter.h"
#include "markets/coins/Cryptocurrency.h"
#include "tests/support/SaveTest.h"

using namespace Korvane::Tessivar::Game;
using testing::ElementsAre;

namespace {

class CryptoMarketSorterTest : public SaveTest {
protected:
    /// The places of the coins after sorting. Each is declared at 100 and has that history, newest first.
    static std::vector<int> Sorted(const std::vector<const char*>& histories, CoinOrder order) {
        Records<TradedAsset> coins;
        for (const char* history : histories) {
            CryptoDataTable row;
            row.Id = static_cast<int>(coins.size());
            // The single lot gives the first coin the smallest capitalization, 120 against 100,000
            // and 90,000, although its price is the highest; the two measures cannot be confused.
            row.LotsCount = row.Id == 0 ? 1 : 1000;
            row.DeclaredPrice = 100;
            row.LastPrices = history;
            coins.push_back(std::make_shared<Cryptocurrency>(row));
        }
        std::vector<int> ids;
        for (const auto& coin : SortCoins(coins, order))
            ids.push_back(coin->Id);
        return ids;
    }
};

TEST_F(CryptoMarketSorterTest, EachOrderHasItsMeasure) {
    using enum CoinOrder;
    // Gains are taken from the history: the second coin rose by 25 % from 80, the first by about 9
    // % from 110. Measured against the declared 100, the first would lead.
    const std::vector<const char*> coins{"120;110", "100;80", "90;150;85"};
    const std::pair<CoinOrder, std::vector<int>> cases[] = {
        {None, {0, 1, 2}},      {Gainers, {1, 0, 2}},      {Losers, {2, 0, 1}},     {HighestCap, {1, 2, 0}},
        {LowestCap, {0, 2, 1}}, {HighestPrice, {0, 1, 2}}, {LowestPrice, {2, 1, 0}}};
    for (const auto& [order, expected] : cases)
        EXPECT_EQ(Sorted(coins, order), expected) << static_cast<int>(order);
}

TEST_F(CryptoMarketSorterTest, HotCoinsAreTheFiveDeepestDiscountsOnceThereAreSix) {
    // At 101 the first coin is no discount, which leaves five, so the whole list comes back
    // sorted. At exactly 100 it counts as the sixth, and only the five deepest are returned.
    EXPECT_THAT(Sorted({"101", "99", "98", "97", "96", "95"}, CoinOrder::Hot), ElementsAre(5, 4, 3, 2, 1, 0));
    EXPECT_THAT(Sorted({"100", "99", "98", "97", "96", "95"}, CoinOrder::Hot), ElementsAre(5, 4, 3, 2, 1));
}

}  // namespace
