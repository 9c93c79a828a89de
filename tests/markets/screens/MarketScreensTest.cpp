/*
 * Plays through the investment screens as a player would, by tapping element paths and typing
 * quantities, and compares the texts shown with the state of the managers. The fixture sets round
 * prices and a balance of 1,000, from which the expected amounts follow. Changes made directly to
 * managers reach the screen only with the next frame, hence the Step or Wait before most checks.
 */
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LineChart.h"
#include "engine/ui/List.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/stocks/StockManager.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using namespace Korvane::Services;
using testing::HasSubstr, testing::IsSupersetOf, testing::SizeIs;

namespace {

class MarketScreensTest : public GameTest {
protected:
    // The stock and the coin are already fetched when this body runs, as members are initialized
    // first. At these prices 1,000 buys three shares, leaving 100, or 333.3333 coins.
    MarketScreensTest() {
        // The prices stand still for the rest of the minute.
        while (Clock::Now().Second() != 5)
            Step(0.5);
        NoInterstitials();
        Economy().SetBalance(1000);
        stock->CurrentPrice = 300;
        coin->CurrentPrice = 3;
    }

    static StockManager& Stocks() { return Economy().GetStockManager(); }
    static CryptocurrencyManager& Coins() { return Economy().GetCryptoManager(); }

    template <class T>
    T& Part(std::string_view id) {
        return *Reveal(id).Get<T>();
    }
    bool CanTrade() { return Part<Button>("form/trade").IsInteractable(); }
    // The field is emptied first, because typing adds to what is there.
    void Enter(std::string_view quantity) {
        Part<InputField>("form/quantity").SetText("");
        Type("form/quantity", quantity);
    }

    const std::shared_ptr<Stock> stock = Stocks().Stocks().front();
    const std::shared_ptr<Cryptocurrency> coin = Coins().Cryptocurrencies().front();
};

TEST_F(MarketScreensTest, SharesAreBoughtAndSoldAndEachTradeLeadsBackToTheOverview) {
    Go({"investments", "openStockMarket", "items[0]"});
    EXPECT_EQ(Text("capitalization/value"), "$ 18,600,000.00");
    Go({"buy"});
    EXPECT_FALSE(CanTrade());
    Go({"form/max"});
    EXPECT_EQ(Text("form/total"), "$ 900.00");
    Go({"form/trade"});
    EXPECT_EQ(Economy().Balance, 100);
    EXPECT_EQ(Text("stocks/worth"), "$ 900.00");
    // The yield is for one hour: 900 at 6 % in three hours is 54, a third of which is 18.
    EXPECT_EQ(Text("stocks/yield"), "$ 18.00");

    stock->CurrentPrice = 360;
    Go({"openMyStocks"});
    EXPECT_EQ(Text("items[0]/subText"), "× 3");
    // The percentage is the gain's share of the present worth, 180 of 1,080, and not of the 900
    // paid.
    EXPECT_EQ(Text("items[0]/difference/text"), "+ 16.67%");
    Go({"items[0]"});
    EXPECT_EQ(Text("OwnedStockInfoWindow/worth/value"), "$ 1,080.00");
    EXPECT_EQ(Text("OwnedStockInfoWindow/difference/text"), "+ $ 180.00 (16.67%)");
    Go({"sell"});
    // Only three shares are owned, so four cannot be sold.
    Enter("4");
    EXPECT_FALSE(CanTrade());
    Go({"form/max", "form/trade", "openMyStocks"});
    EXPECT_EQ(Economy().Balance, 1180);
    EXPECT_EQ(Text("empty/title"), "No shares yet");
    EXPECT_THAT(Messages(), IsSupersetOf({HasSubstr("InterstitialStockBuy"), HasSubstr("InterstitialStockSell")}));
}

TEST_F(MarketScreensTest, ASecondTapNeitherTradesNorClosesAnything) {
    Go({"investments", "stableIncome/buy"});
    Enter("1");
    // The reference lets the second click reach the same button at once, before a frame has passed
    // or the sheet has closed.
    Button& trade = Part<Button>("form/trade");
    trade.Click();
    trade.Click();
    Wait(0.6);
    EXPECT_EQ(stock->SoldLotsCount, 1);
    EXPECT_TRUE(IsShown("openStockMarket"));
}

TEST_F(MarketScreensTest, TheSheetFollowsBalancePriceAndSuspension) {
    Go({"investments", "stableIncome/buy"});
    Enter("0");
    EXPECT_EQ(Part<InputField>("form/quantity").Text(), "");
    Enter("4");
    // Four shares cost 1,200, more than the 1,000 at hand; the button must wake when the balance
    // reaches exactly that.
    EXPECT_FALSE(CanTrade());
    Economy().SetBalance(1200);
    Step();
    EXPECT_TRUE(CanTrade());
    stock->UpdatePrice();
    Step();
    // The step is random, so the expected total is computed from the price it led to.
    EXPECT_EQ(Text("form/total"), StringFormatter::GetCurrencyFormatString(4 * stock->CurrentPrice));
    Stocks().SetStatus(BusinessStatus::Stopped);
    Step();
    EXPECT_FALSE(IsShown("form/trade"));
    EXPECT_TRUE(IsShown("form/suspended"));
}

// "Max", then "Buy", led to the store when the price had risen in between.
TEST_F(MarketScreensTest, WhatMaxGaveSinksWithTheMoneyUntilThePlayerTypes) {
    // Sets the balance, lets one frame pass and reads the quantity that the sheet then shows.
    const auto quantityAt = [this](double balance) {
        Economy().SetBalance(balance);
        Step();
        return Part<InputField>("form/quantity").Text();
    };
    Go({"investments", "stableIncome/buy", "form/max"});
    EXPECT_EQ(quantityAt(899), "2");
    EXPECT_TRUE(CanTrade());
    // 299 does not pay for one share, so the field empties, yet the maximum stays in force and
    // returns as 3 with the next 1,000.
    EXPECT_EQ(quantityAt(299), "");
    EXPECT_EQ(quantityAt(1000), "3");
    Enter("3");
    // A typed quantity is the player's own: it stays at 3 although 899 no longer covers it, and
    // the button is disabled instead.
    EXPECT_EQ(quantityAt(899), "3");
    EXPECT_FALSE(CanTrade());

    Go({"form/max", "form/trade"});
    // With this balance a maximum carried over from the last purchase would show 3, so an empty
    // field proves that it was dropped.
    Economy().SetBalance(1000);
    Go({"stableIncome/buy"});
    EXPECT_EQ(Part<InputField>("form/quantity").Text(), "") << "the next purchase begins anew";
}

TEST_F(MarketScreensTest, CoinsAreTradedWithFourDecimals) {
    Go({"investments", "cryptoTab", "openCryptoMarket", "items[0]", "buy"});
    EXPECT_EQ(Text("form/limits"), "Min: 0.3333; Max: 333.3333");
    // A comma works as the decimal sign, and a fifth decimal is dropped, not rounded. Quantities
    // outside the limits stay in the field, but cannot be traded.
    const struct {
        const char* typed;
        const char* kept;
        bool canTrade;
    } cases[] = {{"1,5", "1,5", true}, {"01", "", false},     {"1.23456", "1.2345", true},
                 {".", ".", false},    {"0.3", "0.3", false}, {"334", "334", false}};
    for (const auto& each : cases) {
        Enter(each.typed);
        EXPECT_EQ(Part<InputField>("form/quantity").Text(), each.kept) << each.typed;
        EXPECT_EQ(CanTrade(), each.canTrade) << each.typed;
    }
    Go({"form/max", "form/trade"});
    EXPECT_EQ(Text("items[0]/subText"), "333.33 BTC");

    // A debt keeps nobody from selling.
    coin->CurrentPrice = 4;
    Economy().SetBalance(-5);
    Step();
    // One dollar more on 333.3333 coins is a quarter of their present worth of 1,333.33.
    EXPECT_EQ(Text("coins/difference/text"), "+ $ 333.33 (25.00%)");
    Go({"items[0]"});
    EXPECT_EQ(Text("OwnedCryptoInfoWindow/difference/text"), "+ $ 333.33 (25.00%)");
    Go({"sell", "form/max", "form/trade"});
    EXPECT_NEAR(Economy().Balance, 4 * 333.3333 - 5, 0.001);
    EXPECT_TRUE(IsShown("coins/empty"));
    EXPECT_THAT(Messages(), IsSupersetOf({HasSubstr("InterstitialCryptoBuy"), HasSubstr("InterstitialCryptoSell")}));
}

TEST_F(MarketScreensTest, AnOrderStaysAndOnlyAnotherOneOrAnotherListStartsAtTheTop) {
    // By far the highest price puts this stock first from the expensive end and last, at index 44,
    // from the cheap end.
    stock->CurrentPrice = 1e6;
    Go({"investments", "openStockMarket", "lowestDividend", "expensiveFirst"});
    EXPECT_EQ(Text("items[0]/title"), stock->Title);
    List& list = Part<List>("items");
    list.SetPosition({0, 500});
    // Tapping the order already chosen, leaving and coming back must all keep the place in the
    // list.
    Go({"expensiveFirst", "back", "openStockMarket"});
    EXPECT_EQ(list.Position().y, 500);
    Go({"cheapFirst"});
    EXPECT_EQ(list.Position().y, 0);
    EXPECT_EQ(Text("items[44]/title"), stock->Title);

    Go({"back", "stableIncome/open"});
    EXPECT_EQ(list.Position().y, 0);
    EXPECT_EQ(Text("items[0]/cost"), "6.00%");
    EXPECT_FALSE(IsShown("filters"));
}

TEST_F(MarketScreensTest, TheCoinsReturnToTheOrderOfTheMarket) {
    Go({"investments", "cryptoTab", "openCryptoMarket", "gainers"});
    EXPECT_EQ(Part<List>("items").ItemCount(), 10);
    // A second tap on the same filter switches it off and brings back all twenty coins, unlike the
    // stock order, which stays.
    Go({"gainers"});
    EXPECT_EQ(Part<List>("items").ItemCount(), 20);
    Go({"losers", "lowestPrice", "back", "openCryptoMarket"});
    EXPECT_EQ(Part<ScrollView>("filters").Position().x, 0);
    EXPECT_EQ(Text("items[0]/title"), coin->Title);
}

TEST_F(MarketScreensTest, WithoutAGrowingStockItsPreviewIsHidden) {
    // With every potential at zero the category is empty, so its preview has nothing to show.
    for (const auto& each : Stocks().Stocks())
        each->GrowthPotentialPercent = 0;
    Go({"investments"});
    EXPECT_FALSE(IsShown("growth"));
    // An hour later the category is drawn again; the further frame lets the screen show it.
    Step(3600);
    Step();
    EXPECT_EQ(Text("growth/name"), Stocks().GrowthPotentialStocks().front()->Title);
}

TEST_F(MarketScreensTest, ACategoryPreviewsWhatCanStillBeBought) {
    // Copied before the first purchase, because buying up a company changes which one the preview
    // shows.
    const Records<Stock> growing = Stocks().GrowthPotentialStocks();
    const auto own = [this](const std::shared_ptr<Stock>& company) {
        Economy().SetBalance(1e15);
        ASSERT_TRUE(Stocks().Buy(company, company->LotsCount));
        Step();
    };
    Go({"investments"});
    own(growing[0]);
    EXPECT_EQ(Text("growth/name"), growing[1]->Title);
    EXPECT_TRUE(CanTap("growth/buy"));
    for (std::size_t i = 1; i < growing.size(); ++i)
        own(growing[i]);
    // Once every company is wholly owned the preview returns to the first, but offers nothing to
    // buy.
    EXPECT_EQ(Text("growth/name"), growing[0]->Title);
    EXPECT_FALSE(CanTap("growth/buy"));
}

TEST_F(MarketScreensTest, TheChartEndsAtThePriceOfNowAndKeepsItsScaleWhileThatFits) {
    stock->LastPriceStack.assign(130, 300);
    Go({"investments", "openStockMarket", "items[0]"});
    const LineChart& chart = Part<LineChart>("graph");
    // The scale leaves 6 % around a flat history: 300 × 1.06 = 318 above and 300 / 1.06, about
    // 283, below.
    EXPECT_DOUBLE_EQ(chart.Highest(), 318);
    Wait(60);
    ASSERT_THAT(chart.Points(), SizeIs(130));
    EXPECT_NE(stock->CurrentPrice, 300);
    EXPECT_EQ(chart.Points().back().value, stock->CurrentPrice);
    EXPECT_EQ(chart.Points().back().time, stock->LastUpdateTime);
    // 130 points a minute apart span 129 minutes.
    EXPECT_EQ(chart.Points().front().time, stock->LastUpdateTime.AddMinutes(-129));
    EXPECT_DOUBLE_EQ(chart.Highest(), 318);

    stock->CurrentPrice = 400;
    stock->UpdatePrice();
    Step();
    // A price near 400 no longer fits under 318, so the upper end moves to it while the lower end
    // stays.
    EXPECT_DOUBLE_EQ(chart.Highest(), stock->CurrentPrice);
    EXPECT_DOUBLE_EQ(chart.Lowest(), 300 / 1.06);
}

TEST_F(MarketScreensTest, ALookAtAMarketEndsItsBadge) {
    Economy().SetBalance(1e6);
    Go({"investments"});
    EXPECT_TRUE(IsShown("stocksTab/notify/new"));
    Go({"openStockMarket", "back", "cryptoTab"});
    EXPECT_FALSE(IsShown("stocksTab/notify/new"));
    // The visit to the stocks ends their badge only; the coins keep theirs until their own market
    // is opened.
    EXPECT_TRUE(IsShown("cryptoTab/notify/new"));
    Go({"openCryptoMarket", "back"});
    EXPECT_FALSE(IsShown("cryptoTab/notify/new"));
}

TEST_F(MarketScreensTest, TheRemoteSwitchHidesTheCoins) {
    Preferences::SetInt("appstore", 0);
    Go({"investments"});
    EXPECT_FALSE(IsShown("cryptoTab"));
}

TEST_F(MarketScreensTest, AWipeClosesTheSheetAndEmptiesTheOverview) {
    ASSERT_TRUE(Stocks().Buy(stock, 2));
    Go({"investments", "openMyStocks", "items[0]", "sell"});
    // The wipe comes while the sheet is open on shares that it takes away; the wait gives the
    // sheet time to close.
    ASSERT_TRUE(Economy().ClearAllData(false));
    Wait(0.6);
    EXPECT_FALSE(IsShown("form"));
    EXPECT_EQ(Text("stocks/worth"), "$ 0.00");
}

}  // namespace
