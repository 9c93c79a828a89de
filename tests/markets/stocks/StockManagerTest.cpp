/*
 * Checks what dividends pay while the game is open and closed, how the growth and stable income
 * categories are chosen and kept, and when a company counts as bought. Tests of the manager run on
 * the saved market, while those of the categories use small lists built in memory, where price and
 * dividend are known for each company.
 */
#include "markets/stocks/StockCategories.h"
#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::AllOf, testing::Contains, testing::ElementsAre, testing::ElementsAreArray, testing::Field, testing::Ge,
    testing::Lt, testing::Pointee, testing::SizeIs, testing::UnorderedElementsAre;

namespace {

class StockManagerTest : public MarketsTest {
protected:
    /// Companies of ten lots declared at 100, at these prices. The dividend of each is its place in the list.
    static Records<Stock> At(const std::vector<double>& prices) {
        Records<Stock> stocks;
        for (const double price : prices) {
            StocksDataTable row;
            row.LotsCount = 10;
            row.DeclaredPrice = 100;
            row.DividendPercent = static_cast<double>(stocks.size());
            stocks.push_back(std::make_shared<Stock>(row));
            stocks.back()->CurrentPrice = price;
        }
        return stocks;
    }
    // Ids can be compared across a reopening, where the stock objects may differ.
    static std::vector<int> GrowingIds() {
        std::vector<int> ids;
        for (const auto& stock : Stocks().GrowthPotentialStocks())
            ids.push_back(stock->Id);
        return ids;
    }
    /// One share at 100 that pays 3 % in three hours, in a market that stands still.
    static void HoldOneShare() {
        // Written straight to the table, so the economy must reload before the share is seen.
        Database().ExecuteCommand(
            "UPDATE STOCKS_TABLE SET SOLD_LOTS_COUNT = 1, DIVIDEND_PERCENT = 3, LAST_PRICES = '100' WHERE ID = 1");
        Economy().ReloadInfo();
        Stock& stock = *Stocks().Stocks().front();
        // Undoes each price change at once. The subscription belongs to this stock object, so
        // prices move again after a reopening.
        stock.PriceChangeNotifier.Subscribe([&stock] { stock.CurrentPrice = 100; });
    }
};

TEST_F(StockManagerTest, ADayAwayPaysWhatADayOpenPaysAndNoAbsencePaysMore) {
    BalanceCounter::SetTaxSystemActiveState(true);
    HoldOneShare();
    // 3 % of 100 is 3 for three hours, thus 1 an hour.
    EXPECT_DOUBLE_EQ(Stocks().Profit(), 1);
    // The extra minute makes sure that the day is complete; it adds at most about 0.016, within
    // the tolerance. 24 hours less 5 % tax give 22.8.
    for (int second = 0; second < 24 * 3600 + 60; second += 4)
        Step(4);
    const double open = Economy().Balance;
    EXPECT_NEAR(open, 24 * 0.95, 0.02);

    // Prices move while the game is closed: what counts is the one that they come to.
    for (const int hours : {24, 30}) {
        const double before = Economy().Balance;
        Reopen(TimeSpan::FromHours(hours));
        EXPECT_NEAR(Economy().Balance - before, open * Stocks().Stocks().front()->CurrentPrice / 100, 0.04);
    }
    EXPECT_NEAR(Economy().TotalDividendsIncome, Economy().Balance, 0.01);
}

TEST_F(StockManagerTest, AStoppedMarketPaysNoTaxedDividend) {
    HoldOneShare();
    Stocks().SetStatus(BusinessStatus::Stopped);
    EXPECT_EQ(Stocks().GetIncome(true), 0);
    // Stopping the market touches only the taxed figure; the plain one still shows what the share
    // yields.
    EXPECT_DOUBLE_EQ(Stocks().GetIncome(false), 1);
}

TEST_F(StockManagerTest, TheGrowthCategoryOutlivesARestartForAnHour) {
    const std::vector<int> drawn = GrowingIds();
    const UtcTime drawTime = Stocks().CategoryUpdateTime();
    ASSERT_THAT(drawn, SizeIs(Ge(11)));
    // The draw time is kept in UTC, so another time zone must not make the category look older or
    // newer.
    Clock::SetTimeZone("Asia/Tokyo");
    Reopen(TimeSpan::FromMinutes(59));
    EXPECT_EQ(GrowingIds(), drawn);
    EXPECT_EQ(Stocks().CategoryUpdateTime(), drawTime);

    int draws = 0;
    Stocks().OnCategoryUpdated.Subscribe([&] { ++draws; });
    // Four minutes on top of the 59 pass the hour once, so exactly one draw is due.
    for (int second = 0; second < 240; ++second)
        Step(1);
    EXPECT_EQ(draws, 1);
    const std::vector<int> next = GrowingIds();
    EXPECT_NE(next, drawn);
    Reopen();
    EXPECT_EQ(GrowingIds(), next) << "those that left the category have left it in the file too";
    Reopen(TimeSpan::FromMinutes(61));
    EXPECT_NE(GrowingIds(), next);
}

TEST_F(StockManagerTest, CheapStocksAndThoseThatRoseFarHaveAPotential) {
    // 80 is below the declared price and 111 has risen by 11 %, so both qualify; 100 and 110.99
    // fall in between.
    const Records<Stock> few = At({80, 100, 110.99, 111});
    StockCategories::DrawGrowthPotential(few, Clock::UtcNow());
    EXPECT_THAT(StockCategories::GrowthPotential(few, Clock::UtcNow()), UnorderedElementsAre(few[0], few[3]));
    EXPECT_DOUBLE_EQ(few[0]->GrowthPotentialPercent, 50);
    EXPECT_THAT(few[3]->GrowthPotentialPercent, AllOf(Ge(11), Lt(25)));

    // Twelve cheap companies and five that rose all qualify, but only fifteen are taken: eleven
    // cheap ones and four of the others.
    std::vector<double> prices(12, 90);
    prices.resize(17, 115);
    const Records<Stock> many = At(prices);
    StockCategories::DrawGrowthPotential(many, Clock::UtcNow());
    const Records<Stock> growing = StockCategories::GrowthPotential(many, Clock::UtcNow());
    EXPECT_THAT(growing, AllOf(SizeIs(15), Contains(Pointee(Field(&Stock::CurrentPrice, 90))).Times(11)));
}

TEST_F(StockManagerTest, StableIncomeListsTheBestDividendsThatCanBeBought) {
    const Records<Stock> many = At(std::vector<double>(20, 100));
    many[19]->SoldLotsCount = 10;
    const Records<Stock> best = StockCategories::StableIncome(many);
    // Dividends equal the index, so the fifteen best that are still for sale run from 18 down to
    // 4; company 19 is sold out.
    EXPECT_THAT(best, ElementsAreArray(many.rbegin() + 1, many.rbegin() + 16));

    const Records<Stock> few = At({100, 100, 100, 100});
    few[3]->SoldLotsCount = 10;
    EXPECT_THAT(StockCategories::StableIncome(few), ElementsAre(few[2], few[1], few[0]));
    few[2]->SoldLotsCount = 10;
    // With only two left to buy, the sold-out ones fill the end of the list, again by dividend.
    // With three left they were not needed.
    EXPECT_THAT(StockCategories::StableIncome(few), ElementsAre(few[1], few[0], few[3], few[2]));
}

TEST_F(StockManagerTest, TheLastLotBuysTheCompany) {
    Economy().SetBalance(1e9);
    const auto stock = Stocks().Stocks().front();
    ASSERT_TRUE(Stocks().Buy(stock, stock->LotsCount - 1));
    // The sum is zero only if both are: one lot short, the company is neither owned nor reported.
    EXPECT_EQ(Stocks().GetOwnedCompanies() + Events("stock_market_company_bought"), 0);
    ASSERT_TRUE(Stocks().Buy(stock, 1));
    EXPECT_EQ(Stocks().GetOwnedCompanies(), 1);
    EXPECT_EQ(Events("stock_market_company_bought"), 1);
}

}  // namespace
