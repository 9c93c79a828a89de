/*
 * Plays the shop as a player would: each test drives the running game by element ids, answers the
 * test store, and then reads texts, balances and analytics events. The fixture starts the game and
 * waits until it settles, so a test begins with a ready store. Time is part of the input: waits,
 * clock jumps and reopened games decide whether a payment is pending, an offer is due or a removal
 * of adverts has run out. Store behaviours and saved values are set before the step that meets
 * them, since that step reads them.
 */
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "platform/adverts/TestAdverts.h"
#include "save/GameData.h"
#include "shell/developer/CheatPanel.h"
#include "shell/payment/BuySectionView.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScreenManager.h"
#include "tests/shop/ShopTest.h"

namespace Korvane::Tessivar::Game {
namespace {

using namespace Platform;
using testing::ElementsAre, testing::HasSubstr, testing::SizeIs;

class ShopScreensTest : public ShopTest {
protected:
    using ShopTest::ShopTest;

    // An empty string stands for no popup, so a test can compare one value for both "nothing was
    // said" and a particular title.
    std::string Status() const {
        return IsShown("PurchaseStatusPopupView") ? Text("PurchaseStatusPopupView/title") : "";
    }
};

TEST_F(ShopScreensTest, APackIsBoughtInTheShop) {
    Go({"shop"});
    EXPECT_EQ(Text("bundle/price"), "$1.99");
    EXPECT_EQ(Text("bundle/fakePrice"), "$3.99");
    EXPECT_EQ(Text("ticketPacks[]/amount"), "5 tickets");
    Go({"ticketPacks[]/buy", "pay"});
    EXPECT_EQ(Status(), "Thank you!");
    Go({"PurchaseStatusPopupView/close"});
    EXPECT_EQ(Text("currentTickets"), "5");
    // ElementsAre fixes the number and the order of the events as well as their text, so an extra
    // or repeated iap_ event fails here.
    EXPECT_THAT(Events("iap_"),
                ElementsAre(HasSubstr("iap_shop_opened"), HasSubstr("iap_shop_ap1_buy_button_click"),
                            HasSubstr("iap_ap1_buy"), HasSubstr(R"("inAppPurchasesNum":1,"ap1PurchaseNum":1)")));
    GoBack();
    EXPECT_FALSE(IsShown("IAPShopView"));
}

TEST_F(ShopScreensTest, EveryEndOfAPurchaseIsToldAndLetsTheScreenGo) {
    AllowLog("[IAP] Purchase");
    // Each case starts in the open shop and ends with the status the player should read; an empty
    // status means that the purchase ends without a popup.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[this] { Go({"moneyPacks[]/buy", "TestStoreSheet/close"}); }, ""},
        {[this] { Go({"moneyPacks[]/buy", "decline"}); }, "The purchase was not completed"},
        {[this] { Go({"ticketPacks[]/buy", "payLater"}); }, "Payment pending"},
        {[this] { Go({"ticketPacks[]/buy"}); }, "Payment pending"},
        {[this] {
             TestStore::SetBehaviour(StoreRequest::Purchase, Behaviour::Fail);
             Go({"moneyPacks[]/buy"});
         },
         "The purchase was not completed"},
        {[this] {
             TestStore::SetBehaviour(StoreRequest::Purchase, Behaviour::StaySilent);
             Go({"moneyPacks[]/buy"});
             GoBack();
             // The screen stays blocked while the store is silent: Back does not lift the
             // foreground, and the shop's own back button cannot be tapped.
             EXPECT_TRUE(IsShown("IAPShopView/foreground"));
             EXPECT_ANY_THROW(Tap("IAPShopView/back"));
             // The pack ordered with payLater in an earlier case is paid during these 61 seconds.
             // The silent purchase needs longer: it is pending after 61 + 122 = 183 seconds.
             Wait(61);
             EXPECT_EQ(Status(), "Thank you!") << "for what was paid later";
             Wait(122);
         },
         "Payment pending"}};
    for (const auto& [purchase, status] : cases) {
        Go({"shop"});
        purchase();
        EXPECT_EQ(Status(), status);
        // The popup takes one Back for itself. Without a popup that Back would already leave the
        // shop, and the one below would go too far.
        if (*status) GoBack();
        EXPECT_FALSE(IsShown("foreground"));
        GoBack();
        // An assertion that ends the test, because the next case has to open the shop afresh.
        ASSERT_FALSE(IsShown("IAPShopView"));
    }
    // No money pack was paid for. Two ticket orders were placed, but the tickets amount to one
    // pack of 5.
    EXPECT_EQ(Economy().Balance, 0);
    EXPECT_EQ(Economy().TicketsBalance, 5) << "paid later";
}

TEST_F(ShopScreensTest, WithoutTheStoreThePlayerIsToldAndNotHeld) {
    Go({"shop"});
    // The connection goes after the shop is open, so this covers the purchase; the second half
    // opens the shop while already offline and gets the error in its place.
    SetOnline(false);
    Go({"moneyPacks[]/buy"});
    EXPECT_EQ(Text("ErrorWindowHandler/header"), "No internet connection");
    GoBack();
    GoBack();
    EXPECT_FALSE(IsShown("noAds"));
    Go({"shop"});
    EXPECT_TRUE(IsShown("ErrorWindowHandler"));
    EXPECT_FALSE(IsShown("IAPShopView"));
}

TEST_F(ShopScreensTest, AMissingProductCostsOnlyItself) {
    ExpectLog("Store disconnected");
    // The product is withdrawn before the connection drops, so it is gone by the time the store is
    // connected again. The Settle in between lets the game notice the loss.
    TestStore::Withdraw("softCurrenciesSmall");
    TestStore::Disconnect();
    Settle();
    Reconnect();
    Go({"shop"});
    EXPECT_EQ(Text("moneyPacks[]/price"), "Unavailable");
    EXPECT_FALSE(Reveal("moneyPacks[]/buy").Get<Button>()->IsInteractable());
    EXPECT_EQ(Text("ticketPacks[]/price"), "$0.99");
}

TEST_F(ShopScreensTest, TheBundlePopupSellsWhatItWasOpenedWith) {
    Go({"shop", "details"});
    EXPECT_EQ(Text("timeLeft"), "1 day 23 hours left");
    // The steps add up to 23.5 + 1 + 24.5 = 49 hours, more than the two days that were not quite
    // left at the start. The first pair is spelled out to give the list its type.
    for (const auto& [hours, left] :
         {std::pair(23.5, "1 day left"), {1, "23 hours left"}, {24.5, "Less than an hour left"}}) {
        Step(hours * 3600);
        Wait(2);
        EXPECT_EQ(Text("timeLeft"), left);
    }
    // The shop has moved on to another bundle while the popup is still open, which is what makes
    // the purchase below a test of the popup's own bundle.
    ASSERT_EQ(Shop().Bundles().CurrentBundle(), 4);
    Go({"PurchaseBundlePopupView/buy", "pay"});
    EXPECT_FALSE(IsShown("PurchaseBundlePopupView"));
    EXPECT_EQ(Economy().Balance, 5'500'000);
    EXPECT_THAT(Events("bundle_small_forced_buy"), SizeIs(1));
    EXPECT_THAT(Events("iap_small_bundle_buy"), SizeIs(1)) << "not again by the shop behind it";

    // The bundle just bought is among those the cheat hands out, hence the expected message. With
    // the bundles owned, their section goes and the money packs stay.
    ExpectLog("Bundle 1 already owned.");
    CheatPanel::GiveBundleRewards();
    GoBack();
    EXPECT_FALSE(IsShown("bundle"));
    EXPECT_TRUE(IsShown("moneyPacks[]"));
}

TEST_F(ShopScreensTest, ANewPlayerIsOfferedNoAdsAtTheFifthInterstitialAndEveryThirdAfterIt) {
    std::vector<int> offers;
    for (int advert = 1; advert <= 11; ++advert) {
        // The restart falls between two offers to show that the count is kept. If it began again
        // at advert 7, the fifth would be advert 11 and the offer at 8 would be missing.
        if (advert == 7) Reopen();
        Settle();
        Ads().OnInterstitialShowed.Raise();
        if (!IsShown("PurchaseNoAdsPopupView")) continue;
        offers.push_back(advert);
        // Back does not close the popup this early, and its close button is still hidden; it can
        // be tapped after the further wait.
        Wait(1);
        GoBack();
        EXPECT_FALSE(IsShown("PurchaseNoAdsPopupView/close"));
        Wait(2);
        Go({"PurchaseNoAdsPopupView/close"});
    }
    EXPECT_THAT(offers, ElementsAre(5, 8, 11));
}

TEST_F(ShopScreensTest, AnOldPlayerIsLeftAloneOnTheDayOfTheInstall) {
    // This value makes the player an old one for the offer; it is set before the first advert is
    // counted.
    GameData::ShowPurchasePopupStatus = 0;
    const auto isOfferedAfter = [this](int adverts) {
        for (int i = 0; i < adverts; ++i)
            Ads().OnInterstitialShowed.Raise();
        return IsShown("PurchaseNoAdsPopupView");
    };
    // Nine adverts would have brought a new player offers at 5 and 8. Two days later the third
    // advert brings one.
    EXPECT_FALSE(isOfferedAfter(9));
    Reopen(TimeSpan::FromDays(2));
    Settle();
    EXPECT_FALSE(isOfferedAfter(2));
    EXPECT_TRUE(isOfferedAfter(1));
}

TEST_F(ShopScreensTest, TheButtonForNoAdsGoesWhileTheyAreRemoved) {
    Go({"noAds", "sevenDays/buy", "pay", "PurchaseStatusPopupView/close"});
    EXPECT_FALSE(IsShown("noAds"));
    EXPECT_THAT(Events("noads_7_buy"),
                ElementsAre(HasSubstr(R"("Source":"self","inAppPurchasesNum":1,"noAds7PurchaseNum":0)")));
    // Eight days outlast the seven that were bought, so the button is due again.
    Reopen(TimeSpan::FromDays(8));
    Settle();
    EXPECT_TRUE(IsShown("noAds"));

    // Written before the game reopens, so that the new start finds it.
    WriteData("remote_config.json", R"({"ad_disabled": true})");
    Reopen();
    Settle();
    EXPECT_FALSE(IsShown("noAds")) << "there is nothing to remove";
}

TEST_F(ShopScreensTest, TheRemovalOfAdvertsIsNotSoldTwiceToWhoPaysSlowly) {
    // The wait of 183 seconds outlasts the purchase, so the store must be free again whatever the
    // answer was. An empty answer leaves the store's question open, to be answered later.
    const auto buySlowly = [this](std::string_view product, const char* answer) {
        Go({"noAds", std::string(product) + "/buy"});
        if (*answer) Go({answer});
        Wait(183);
        EXPECT_FALSE(Store().IsPurchaseRunning());
        return Status();
    };
    EXPECT_EQ(buySlowly("sevenDays", ""), "Payment pending");
    GoBack();
    // A payment without its confirmation separates two moments: the offer closes on payment, while
    // the thanks and the event wait for the confirmation.
    TestStore::SetBehaviour(StoreRequest::Confirm, Behaviour::StaySilent);
    Go({"pay"});
    EXPECT_FALSE(IsShown("PurchaseNoAdsPopupView")) << "already before the confirmation";
    EXPECT_EQ(Status(), "");
    EXPECT_THAT(Events("noads_7_buy"), SizeIs(0));

    TestStore::SetBehaviour(StoreRequest::Confirm, Behaviour::Answer);
    // The unconfirmed purchase is taken up again after the reconnect, and its event still names
    // the source of the original order.
    TestStore::Disconnect();
    AllowLog("Store disconnected");
    Settle();
    Reconnect();
    EXPECT_EQ(Status(), "Thank you!");
    EXPECT_THAT(Events("noads_7_buy"), ElementsAre(HasSubstr(R"("Source":"self")")));
    GoBack();

    // The seven days have to run out first, or the button that leads to the lifetime offer would
    // be hidden.
    Reopen(TimeSpan::FromDays(8));
    Settle();
    EXPECT_EQ(buySlowly("lifetime", "payLater"), "Thank you!");
    EXPECT_FALSE(IsShown("PurchaseNoAdsPopupView"));
    EXPECT_THAT(Events("noads_lifetime_buy"), SizeIs(1));
}

TEST_F(ShopScreensTest, WhoComesBackFromTheStoreSeesNoAdvert) {
    // Certain fill and display take chance out of the test, so a missing advert can be put down to
    // the visit to the store.
    MediationClient::SetScript({.averagePrice = 1e6, .noFill = 0, .displayFailure = 0});
    Preferences::SetInt("ad_wake_up_enabled", 1);
    Wait(60);
    // The clock moves while the game is paused, so the game finds four minutes gone when it
    // resumes.
    const auto leaveAndReturn = [this] {
        FrameLoop::Pause(true);
        Clock::Advance(TimeSpan::FromMinutes(4));
        FrameLoop::Pause(false);
        Wait(0.5);
        return TestAdverts::Open() != nullptr;
    };
    Go({"shop", "ticketPacks[]/buy"});
    EXPECT_FALSE(leaveAndReturn());
    EXPECT_FALSE(IsShown("PurchaseStatusPopupView")) << "he is still deciding";
    Go({"pay"});
    EXPECT_FALSE(leaveAndReturn());
    Go({"PurchaseStatusPopupView/close"});
    // The counterpart to the two checks above: the same absence does bring an advert once the
    // purchase is over, so the setup was able to show one.
    EXPECT_TRUE(leaveAndReturn());
}

TEST_F(ShopScreensTest, AButtonThatLacksOnlyMoneyLeadsToThePackThatCoversIt) {
    SceneObject& screen = Layouts::OpenText(R"(<screen><use template="buy_button" id="dear" text="Buy"/></screen>)",
                                            *ScreenManager::Instance->Object().Find("windows"));
    screen.SetActive(true);
    auto& button = *screen.GetInChildren<BuyButtonView>();
    int bought = 0;
    // Money is short by 25000 - 5000 = 20000, but the offer is also impossible for another reason,
    // so a top-up would not help and no plus is shown.
    BuyOffer offer{.price = 25000, .isPossible = false, .buy = [&] { ++bought; }, .offersTopUp = true};
    Economy().SetBalance(5000);
    button.SetOffer(offer);
    EXPECT_FALSE(IsShown("dear/plus"));

    offer.isPossible = true;
    button.SetOffer(offer);
    // With money as the one obstacle left, the plus still depends on a store that can be reached.
    SetOnline(false);
    Settle();
    EXPECT_FALSE(IsShown("dear/plus"));
    SetOnline(true);
    Reconnect();

    Go({"dear/plus"});
    EXPECT_EQ(Text("chosen/price"), "Buy for $4.99");
    EXPECT_FALSE(CanTap("options[]/buy")) << "the small pack would leave the button as grey as before";
    Go({"chosen/buy", "pay", "PurchaseStatusPopupView/close"});
    // Events matches the beginning of a name, so this counts two different endings as well as two
    // equal names.
    EXPECT_THAT(Events("soft_currency_fast_refill_mp2_buy"), SizeIs(2));
    // Topping up does not buy the item itself; that takes the player's own tap on the button.
    EXPECT_EQ(bought, 0);
    Tap("dear");
    EXPECT_EQ(bought, 1);
}

TEST_F(ShopScreensTest, NothingIsSoldThatDoesNotCoverWhatIsMissing) {
    // The balance is empty, so the whole price is missing. The largest pack covers exactly its own
    // amount, and one hundredth more is already out of reach.
    const double largest = Shop().Offers().MoneyOffer(3);
    BuyOffer offer{.price = largest, .buy = [] {}, .offersTopUp = true};
    EXPECT_TRUE(offer.CanBeToppedUp());
    offer.price += 0.01;
    EXPECT_FALSE(offer.CanBeToppedUp());
}

// Every greyed buy button led to the store.
TEST_F(ShopScreensTest, OnlySomeScreensLeadAPennilessPlayerToTheStore) {
    Preferences::SetString("iap_offer_save", "1130000000000.00");
    Reopen();
    Settle();
    Economy().SetBalance(0);
    std::vector<std::string> leading;
    // Each screen is opened alone and closed again before the next, so a plus is credited to the
    // screen that shows it. The order of the screens does not matter to the matcher.
    for (const std::string& name : Layouts::Screens()) {
        ScreenManager::Instance->Open(name);
        Wait(0.7);
        if (IsShown(name + "/plus")) leading.push_back(name);
        BackButtonHandler::Instance->BackAll();
        Wait(0.7);
    }
    EXPECT_THAT(leading, testing::UnorderedElementsAre("CarBuyView", "FactoryBusinessView", "RetroCarProfileView",
                                                       "ShopBusinessView", "SuperBusinessView", "TaxProfileWindow"));
}

TEST_F(ShopScreensTest, TheTicketsOfTheTopRowLeadToTheirPacks) {
    Economy().SetTicketBalance(1);
    Wait(0.1);
    Go({"tickets"});
    EXPECT_EQ(Text("chosen/amount"), "5 tickets");
    Go({"options[]/buy", "pay"});
    // The test buys another option than the chosen one: 1 ticket + 25 from that pack = 26, where
    // the chosen pack would have given 6.
    EXPECT_EQ(Economy().TicketsBalance, 26);
    EXPECT_FALSE(IsShown("CurrencyPurchasePopupView"));
}

class JapaneseShopTest : public ShopScreensTest {
protected:
    // The locale goes in through the constructor because the base class starts the game there.
    JapaneseShopTest() : ShopScreensTest("ja-JP") {}
};

TEST_F(JapaneseShopTest, PricesAreInThePlayersCurrency) {
    Go({"shop"});
    EXPECT_EQ(Text("bundle/price"), "￥320");
    // The old price keeps the ratio of the dollar prices: 320 × 3.99 / 1.99 = 641.6, rounded to
    // 642, not simply twice 320.
    EXPECT_EQ(Text("bundle/fakePrice"), "￥642");
}

}  // namespace
}  // namespace Korvane::Tessivar::Game
