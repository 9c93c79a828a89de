/*
 * Drives the shop screens as a player would, by taps, typed names and waits, and compares what the
 * windows show with what the economy holds. Most tests set a balance and tickets, open a shop
 * through the catalogue or directly through BusinessKind, and then look at texts, buttons, money
 * and the log. The waits are part of the checks, because windows open, close and refresh over
 * several frames. Some tests also change the save rows and reopen the game to see what is read
 * back.
 */
#include "business/framework/IStagedBusiness.h"
#include "business/screens/BusinessNameView.h"
#include "business/shop_factory/ShopBusiness.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "core/settings/SettingsContainer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Box.h"
#include "save/GameData.h"
#include "shell/windows/ScreenManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

// Clears away up to two windows with an accept button before each test, so that the first tap of
// the test reaches the screen below. Each is looked for first, as there may be none.
class BusinessScreensTest : public GameTest {
public:
    BusinessScreensTest() {
        if (IsShown("accept")) Tap("accept");
        Wait(1);
        if (IsShown("accept")) Tap("accept");
        Wait(1);
    }

    // Relies on the newest business standing at index 0. An empty list makes at() throw, and a
    // business without stages gives null.
    static std::shared_ptr<StagedBusiness> Newest() {
        return std::dynamic_pointer_cast<StagedBusiness>(Economy().GetBusinessList().at(0));
    }

    // Walks from the main screen through the catalogue to the smallest shop, with a second for
    // each window to arrive. There is no wait after the last tap, so a caller can look at the very
    // moment of confirming and must wait itself if it needs the new screen.
    void OpenShop(const std::string& name) {
        Tap("businesses");
        Wait(1);
        Tap("openBusiness");
        Wait(1);
        Tap("Shop");
        Wait(1);
        Tap("Shop1");
        Wait(1);
        Type("businessName", name);
        Tap("confirm");
    }
};

// An upgrade ended while the player typed, and the new name cost more than the window said.
TEST_F(BusinessScreensTest, RenamingChargesThePriceThatIsShown) {
    Economy().SetBalance(1e6);
    Economy().SetTicketBalance(1);
    BusinessKind::Open(BusinessType::Shop, 0, "Maple");
    Wait(1);
    ScreenManager::Instance->GetScreen<BusinessNameView>().Rename(Newest());
    Wait(1);
    // The price follows the investment, so finishing an upgrade with the window open has to change
    // it. The one ticket pays for that skip.
    const std::string first = Text("price");
    ASSERT_TRUE(Newest()->OpenNewPoints());
    Newest()->SkipExpandTimeForTickets();
    Type("businessName", "Birch");
    Wait(1);
    const std::string shown = Text("price");
    // Sums the money really spent from here on, after the upgrade was paid, so that only the
    // renaming is counted.
    double charged = 0;
    Economy().OnBalanceSpent.Subscribe([&](double amount) { charged += amount; });
    Tap("confirm");

    EXPECT_EQ(Newest()->GetName(), "Birch");
    EXPECT_NE(shown, first);
    EXPECT_EQ(shown, StringFormatter::GetCurrencyFormatString(charged));
}

// Follows one shop from purchase to sale. The three tickets are counted down: one for skipping the
// upgrade, one for the booster, and none for a skip while nothing is being built.
TEST_F(BusinessScreensTest, ShopFromTheCatalogueToItsEnd) {
    Economy().SetBalance(20000);
    Economy().SetTicketBalance(3);
    OpenShop("Maple & Co.");
    Wait(1);
    ASSERT_EQ(Economy().GetBusinessList().size(), 1u);
    // 20000 less 4899 leaves 15101. The tolerance of 1 takes in the income of the seconds waited,
    // about 3 cents each at 102.06 per hour.
    EXPECT_NEAR(Economy().Balance, 20000 - 4899, 1);
    EXPECT_EQ(Text("title"), "Maple & Co.") << "a new business opens its screen";
    EXPECT_EQ(Text("stage"), "Stage 1");

    Tap("buyButton");
    Wait(1);
    EXPECT_TRUE(Newest()->IsUpdating());
    Tap("rewardButton");
    Wait(1);
    EXPECT_EQ(Economy().TicketsBalance, 2);
    EXPECT_EQ(Text("stage"), "Stage 2");

    // A waiting advert must not pay for another business, nor a late tap for nothing.
    Newest()->SkipExpandTimeForTickets();
    EXPECT_EQ(Economy().TicketsBalance, 2);

    Tap("boosterButton");
    Wait(1);
    EXPECT_TRUE(Newest()->IsBoosterActive());
    EXPECT_EQ(Economy().TicketsBalance, 1);

    Tap("settings");
    Wait(1);
    // The shared pointer keeps the shop alive after it leaves the list, as its capitalization is
    // read once more below.
    const auto shop = Newest();
    Tap("closeBusiness");
    Wait(1);
    Back();
    EXPECT_EQ(Economy().GetBusinessList().size(), 1u) << "one stray tap ends no business";
    Tap("closeBusiness");
    Wait(1);
    const double before = Economy().Balance;
    Tap("yes");
    Wait(2);
    EXPECT_TRUE(Economy().GetBusinessList().empty());
    // Plain closing pays back 30 percent of what was invested, upgrade included, unlike closing
    // for a ticket, which returns it all.
    EXPECT_NEAR(Economy().Balance - before, shop->GetCapitalization() * 0.3, 0.1);
    EXPECT_FALSE(IsShown("closeBusiness")) << "its screens close";
    EXPECT_FALSE(IsShown("stage"));
    EXPECT_TRUE(IsShown("noCompanies"));
}

// One tap closed the business, and promised "all".
TEST_F(BusinessScreensTest, ClosingForATicketAsksFirstAndNamesTheAmount) {
    Economy().SetBalance(4899);
    Economy().SetTicketBalance(1);
    OpenShop("Maple & Co.");
    // The question is answered with no and then asked again. The ticket must still be there after
    // both, since asking alone costs nothing.
    for (const char* id : {"settings", "closeBusinessRewarded", "no", "closeBusinessRewarded"}) {
        Wait(1);
        Tap(id);
    }
    Wait(1);
    EXPECT_EQ(Economy().TicketsBalance, 1);
    EXPECT_EQ(Text("QuestionPopup/text"), "It will be gone for good. You get back $ 4,899.00.");
    // Read just before the confirming tap, with no wait in between, so the difference is the
    // refund of 4899 and hardly any income.
    const double before = Economy().Balance;
    Tap("destroy");
    EXPECT_TRUE(Economy().GetBusinessList().empty());
    EXPECT_EQ(Economy().TicketsBalance, 0);
    EXPECT_NEAR(Economy().Balance - before, 4899, 0.1);
}

TEST_F(BusinessScreensTest, RenamingNeedsANameAndItsPrice) {
    Economy().SetBalance(1e6);
    ScreenManager::Instance->GetScreen<BusinessNameView>().Rename(BusinessKind::Open(BusinessType::Shop, 0, "Maple"));
    Wait(1);
    const Button& confirm = *Reveal("confirm").Get<Button>();
    EXPECT_FALSE(confirm.IsInteractable());
    // A name of spaces alone counts as no name.
    Type("businessName", " ");
    EXPECT_FALSE(confirm.IsInteractable());
    Tap("randomName");
    EXPECT_TRUE(confirm.IsInteractable());
    // Renaming a shop of 4899 costs 5 percent, about 245, so a balance of 1 is too little. The
    // short wait gives the open window time to notice the change.
    Economy().SetBalance(1);
    Wait(0.1);
    EXPECT_FALSE(confirm.IsInteractable()) << "nor without its price";
}

TEST_F(BusinessScreensTest, TheNewestBusinessStandsFirstAlsoAfterARestart) {
    Economy().SetBalance(1e6);
    // The game is reopened before each shop, so Old and Middle come from the save while New is
    // added after the last loading. The order must hold for both sorts together.
    for (const char* name : {"Old", "Middle", "New"}) {
        Reopen();
        BusinessKind::Open(BusinessType::Shop, 0, name);
    }
    Open("BusinessesScreen");
    EXPECT_EQ(Text("businessList[0]/name") + Text("businessList[1]/name") + Text("businessList[2]/name"),
              "NewMiddleOld");
}

TEST_F(BusinessScreensTest, TheInterstitialComesWhenTheWindowHasGoneBack) {
    // Without a chance it is only noted in the log.
    NoInterstitials();
    // Checks the log twice: the placement must be absent right after the tap and present one
    // second later. It has to be called directly after the tap that closes the window, without a
    // wait, or the first check would come too late.
    const auto comesLater = [this](const std::string& placement) {
        const auto hasCome = [&] {
            return std::ranges::any_of(Messages(),
                                       [&](const std::string& line) { return line.find(placement) != line.npos; });
        };
        EXPECT_FALSE(hasCome()) << placement;
        Wait(1);
        EXPECT_TRUE(hasCome()) << placement;
    };
    Economy().SetBalance(4899);
    OpenShop("Maple & Co.");
    comesLater("InterstitialOpenNewBusiness");
    // The wait stands before each tap, not after it, so that nothing passes between yes and the
    // check that follows.
    for (const char* id : {"settings", "closeBusiness", "yes"}) {
        Wait(1);
        Tap(id);
    }
    comesLater("InterstitialCloseBusiness");
}

// "Buy tickets" took a line more than the balance, and the plots were set in other columns.
TEST_F(BusinessScreensTest, AShopsPlotsKeepTheirPlacesWhileItExpands) {
    Economy().SetBalance(20000);
    OpenShop("Maple & Co.");
    Wait(5);
    // The box is held by reference while its first size is copied, so the comparison at the end
    // sets the live layout against the old one.
    const Box& plots = Scenes::Find("ShopBusinessView")->Find("plots")->GetBox();
    const Size before = plots.GetSize();
    Tap("buyButton");
    Wait(1);
    ASSERT_TRUE(IsShown("buyTickets"));
    EXPECT_EQ(plots.GetSize(), before);
}

// The second tap of a double tap spent a ticket on the button that had taken the place of the first.
TEST_F(BusinessScreensTest, ButtonThatHasJustAppearedTakesNoTap) {
    Economy().SetBalance(20000);
    Economy().SetTicketBalance(3);
    OpenShop("Maple & Co.");
    Wait(1);
    Tap("buyButton");
    // The first tap comes 0.15 seconds after the purchase and must be ignored; the second, 0.75
    // seconds after it, must count. Both go to the screen position, as a finger would, whatever
    // the button's state.
    Wait(0.15);
    const Box& skip = Scenes::Find("ShopBusinessView")->Find("rewardButton")->GetBox();
    Input::Tap(skip.ScreenRect().Centre());
    EXPECT_EQ(Economy().TicketsBalance, 3);
    Wait(0.6);
    Input::Tap(skip.ScreenRect().Centre());
    EXPECT_EQ(Economy().TicketsBalance, 2);
}

TEST_F(BusinessScreensTest, NoScreenKeepsABusinessOfASaveThatWasReplaced) {
    Economy().SetBalance(20000);
    OpenShop("Maple & Co.");
    Wait(1);
    Tap("settings");
    Wait(1);
    // The save is emptied with two windows of the shop still open. Both must be gone at once,
    // before any frame has passed, as they show a business that is no longer in the list.
    Economy().ClearAllData(false);
    EXPECT_FALSE(IsShown("BusinessSettingsView") || IsShown("ShopBusinessView"));
    EXPECT_EQ(Text("limit"), "0/7");
    Wait(0.1);
    EXPECT_TRUE(IsShown("bottomPanel"));
}

// Fills the seven slots, buys an eighth and then damages its row. Opening beyond the limit gives
// null although the money would suffice.
TEST_F(BusinessScreensTest, SlotsAreSoldWhenAllAreTaken) {
    Economy().SetBalance(100'000'000);
    const int slots = Economy().SlotsLimit();
    for (int i = 0; i < slots; ++i)
        ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Shop " + std::to_string(i)));
    EXPECT_FALSE(BusinessKind::Open(BusinessType::Shop, 0, "One too many"));
    Wait(1);
    Open("BusinessesScreen");
    Wait(1);
    EXPECT_EQ(Text("limit"), "7/7");
    Tap("openBusiness");
    Wait(1);
    EXPECT_EQ(Text("slotName"), "Slot 8");
    Tap("buySlot");
    // Half an hour and two seconds pass before the bought slot is looked for.
    Wait(1800 + 2);
    EXPECT_EQ(Economy().SlotsLimit(), slots + 1);
    EXPECT_EQ(Text("slotName"), "Slot 9");

    // The row of the first is lost, that of the second is there.
    Database().ExecuteCommand("UPDATE BOUGHT_BUSINESS_SLOTS_TABLE SET COLUMN_SLOT_ID = 2");
    Reopen();
    Wait(1);
    Open("BuySlotsPopupView");
    Wait(1);
    EXPECT_EQ(Text("slotName"), "Slot 8");
}

TEST_F(BusinessScreensTest, EveryKindHasTheAdvertsOfItsBoosterAndOfItsStages) {
    using namespace Korvane::Services;
    const auto& placements = GameServices::Get<RemoteConfigService>()->Placements;
    // Goes over every registered kind, so a new one is checked as soon as it is registered. A type
    // named Shop with a booster needs the placement RewardedShopBoost.
    for (const auto& [type, kind] : BusinessKind::All()) {
        const auto business = kind.Found(0, "Maple", 0);
        // MinValue marks a kind that has no booster, and such a kind needs no placement for one.
        if (business->GetBoosterRemainingTime() != TimeSpan::MinValue()) {
            EXPECT_THAT(placements, testing::Contains("Rewarded" + NameOf(type) + "Boost"));
        }
        if (auto* staged = dynamic_cast<IStagedBusiness*>(business.get())) {
            EXPECT_THAT(placements, testing::Contains(staged->Upgrade().AdvertPlacement()));
        }
    }
}

TEST_F(BusinessScreensTest, TheListSaysWhyNoFurtherBusinessCanBeOpened) {
    // Ten bought slots on top of the seven make 17. The rows are written straight to the table and
    // count only after the reopening.
    for (int slot = 1; slot <= 10; ++slot)
        Database().ExecuteCommand("INSERT INTO BOUGHT_BUSINESS_SLOTS_TABLE VALUES (?, 1)", slot);
    Reopen();
    Economy().SetBalance(100'000'000);
    for (int i = Economy().SlotsLimit(); i > 0; --i)
        ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Shop " + std::to_string(i)));
    Wait(1);
    Open("BusinessesScreen");
    Wait(1);
    EXPECT_EQ(Text("limit"), "17/17");
    // With every slot bought and taken, the list must advise closing a business instead of
    // offering more slots.
    EXPECT_FALSE(Reveal("openBusiness").Get<Button>()->IsInteractable());
    EXPECT_TRUE(IsShown("closeOne"));
    EXPECT_FALSE(IsShown("moreSlotsButton"));
}

}  // namespace
