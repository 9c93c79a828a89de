#include <cmath>

#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::AllOf, testing::Each, testing::ElementsAre, testing::Field, testing::IsEmpty, testing::Pointee,
    testing::SizeIs;
using enum TransactionMode;

namespace {

class MarketTest : public MarketsTest {
protected:
    MarketTest() { Economy().SetBalance(1000); }

    static Market::Asset StockAt(double price) { return At(Stocks(), price); }
    static Market::Asset CoinAt(double price) { return At(Coins(), price); }
    static Market::Asset At(const Market& market, double price) {
        market.Assets().front()->CurrentPrice = price;
        return market.Assets().front();
    }
};

TEST_F(MarketTest, ASaleCountsItsProfitAndValuesTheRestAtTodaysPrice) {
    std::vector<double> profits;
    std::vector<std::int64_t> lots;
    Stocks().OnOwnedStocksSold.Subscribe([&](double profit) { profits.push_back(profit); });
    Stocks().Stocks().front()->OnStockOwnedValueChanged.Subscribe([&](std::int64_t each) { lots.push_back(each); });
    ASSERT_TRUE(Stocks().Buy(StockAt(100), 10));
    ASSERT_TRUE(Stocks().Sell(StockAt(150), 4));
    EXPECT_THAT(profits, ElementsAre(200));
    EXPECT_THAT(lots, ElementsAre(10, -4));
    EXPECT_EQ(Economy().GetFortune(), 1500);
    EXPECT_EQ(Events("stock_bought") + Events("first_shares_bought") + Events("stock_sell"), 3);

    Reopen();
    EXPECT_NEAR(Economy().Balance, 600, 0.01) << "but for the dividend of the start";
    EXPECT_EQ(Economy().TotalTradingIncome, 200);
    ASSERT_THAT(Stocks().Owned(), SizeIs(1));
    EXPECT_EQ(Stocks().Owned().front()->SoldLotsCount, 6);
    EXPECT_EQ(Stocks().Owned().front()->MoneySpentOnIt, 900);
    EXPECT_TRUE(Stocks().Sell(Stocks().Owned().front(), 6));
    EXPECT_THAT(Stocks().Owned(), IsEmpty());
}

TEST_F(MarketTest, NobodySeesTheLotsBesideTheirPrice) {
    std::vector<double> fortunes;
    const auto note = [&] { fortunes.push_back(Economy().GetFortune()); };
    Economy().OnBalanceChanged.Subscribe(note);
    for (Market* market : std::initializer_list<Market*>{&Stocks(), &Coins()}) {
        market->OnOwnedChanged.Subscribe(note);
        market->Buy(At(*market, 100), 5);
        market->Sell(At(*market, 100), 5);
    }
    EXPECT_THAT(fortunes, AllOf(SizeIs(8), Each(1000)));
}

TEST_F(MarketTest, WhatIsNotPossibleChangesNothing) {
    ASSERT_TRUE(Stocks().Buy(StockAt(100), 2));
    for (const double quantity : {0.0, -1.0, 1.5, 9.0, std::nan(""), HUGE_VAL}) {
        EXPECT_FALSE(Stocks().Buy(StockAt(100), quantity)) << quantity;
        EXPECT_FALSE(Stocks().Sell(StockAt(100), quantity)) << quantity;
    }
    EXPECT_FALSE(Stocks().Buy(StockAt(0.001), StockAt(0.001)->LotsCount - 1)) << "two are sold already";
    EXPECT_FALSE(Stocks().Buy(CoinAt(1), 1));
    EXPECT_FALSE(Coins().Buy(CoinAt(0.37), 2.7026));
    EXPECT_FALSE(Coins().Buy(CoinAt(0.37), 3.00001));
    Stocks().SetStatus(BusinessStatus::Stopped);
    EXPECT_FALSE(Stocks().Buy(StockAt(100), 1));
    EXPECT_EQ(Economy().Balance, 800);
    EXPECT_TRUE(Stocks().Sell(StockAt(100), 2));
}

TEST_F(MarketTest, ATradeThatIsNotSavedDidNotHappen) {
    ASSERT_TRUE(Coins().Buy(CoinAt(100), 2));
    AllowLog("refused");
    Database().ExecuteCommand(
        "CREATE TEMP TRIGGER refuse BEFORE UPDATE OF BALANCE ON PLAYER_TABLE BEGIN SELECT RAISE(ABORT, 'refused'); "
        "END");
    EXPECT_FALSE(Coins().Sell(CoinAt(150), 2));
    EXPECT_FALSE(Stocks().Buy(StockAt(100), 1));
    for (const char* when : {"at once", "after a restart"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(Economy().Balance, 800);
        EXPECT_EQ(Economy().TotalCryptoTradingIncome, 0);
        EXPECT_THAT(Stocks().Owned(), IsEmpty());
        EXPECT_THAT(Coins().Owned(), ElementsAre(Pointee(AllOf(Field(&TradedAsset::SoldLotsCount, 2),
                                                               Field(&TradedAsset::MoneySpentOnIt, 200)))));
        Reopen();
    }
}

TEST_F(MarketTest, TheLimitsFollowPriceAndBalance) {
    EXPECT_EQ(Coins().MinQuantity(*CoinAt(30000), Buy), 0.0001);
    EXPECT_EQ(Coins().MinQuantity(*CoinAt(0.37), Buy), 2.7027);
    EXPECT_EQ(Coins().MaxQuantity(*CoinAt(3), Buy), 333.3333);
    EXPECT_EQ(Stocks().MinQuantity(*StockAt(0.1), Buy), 1);
    EXPECT_EQ(Stocks().MaxQuantity(*StockAt(300), Buy), 3);
    EXPECT_EQ(Stocks().MaxQuantity(*StockAt(0.001), Buy), StockAt(1)->LotsCount);
    Economy().SetBalance(-5);
    EXPECT_EQ(Stocks().MaxQuantity(*StockAt(300), Buy), 0);
}

TEST_F(MarketTest, TheMaximumCanAlwaysBeTraded) {
    for (int cents = 101; cents < 400; ++cents) {
        const Market::Asset coin = CoinAt(cents / 100.0);
        Economy().SetBalance(cents * 0.7);
        ASSERT_TRUE(Coins().Buy(coin, Coins().MaxQuantity(*coin, Buy))) << cents;
        // What is left is worth less than the smallest trade.
        ASSERT_TRUE(Coins().Sell(coin, std::round(coin->SoldLotsCount * 1e4 - 1003) / 1e4)) << cents;
        ASSERT_EQ(Coins().MaxQuantity(*coin, Sell), 0.1003);
        ASSERT_TRUE(Coins().Sell(coin, 0.1003));
        ASSERT_THAT(Coins().Owned(), IsEmpty());
    }
}

TEST_F(MarketTest, AWipeTakesTheHoldingsAndKeepsThePrices) {
    const double price = Stocks().Stocks().front()->CurrentPrice;
    ASSERT_TRUE(Stocks().Buy(Stocks().Stocks().front(), 1));
    ASSERT_TRUE(Coins().Buy(CoinAt(100), 1));
    ASSERT_TRUE(Economy().ClearAllData(false));
    EXPECT_EQ(Economy().GetFortune(), 0);
    EXPECT_NEAR(Stocks().Stocks().front()->CurrentPrice, price, 0.0001);
    EXPECT_TRUE(Stocks().Initialized());
}

TEST_F(MarketTest, DamagedRowsCostOnlyThemselves) {
    const std::size_t count = Stocks().Stocks().size();
    for (const char* damage :
         {"UPDATE STOCKS_TABLE SET LAST_PRICES = 'a;b', SOLD_LOTS_COUNT = -3 WHERE ID = 1",
          "UPDATE STOCKS_TABLE SET DECLARED_PRICE = 0 WHERE ID = 2",
          "UPDATE CRYPTO_TABLE SET TITLE = 'Gone', SHORT_TITLE = '?', LAST_PRICES = NULL WHERE ID = 1",
          "UPDATE PLAYER_TABLE SET STOCKS_TAX_SYSTEM_TYPE = 7"}) {
        ASSERT_EQ(Database().ExecuteCommand(damage), 1);
    }
    ExpectLog("has no price");
    Reopen();
    EXPECT_THAT(Stocks().Stocks(), SizeIs(count - 1));
    EXPECT_THAT(Stocks().Stocks().front()->LastPriceStack, SizeIs(130));
    EXPECT_EQ(Stocks().Stocks().front()->SoldLotsCount, 0);
    EXPECT_TRUE(Coins().Buy(CoinAt(100), 1));
}

}  // namespace
