/*
 * Checks both sides of the protection against stray taps on the real game screens. One table lists
 * places where a tap brings something costly under the finger: the quick taps that follow must not
 * move money or tickets, but a later one must. The other table lists hurried sequences in which
 * the taps have to count. Each row prepares the player's possessions, walks to a screen by
 * pressing ids and then taps. Single tests cover waits that run out, windows that close and
 * buttons marked as harmless.
 */
#include "app/ScreenSearch.h"
#include "business/construction/ConstructionBusiness.h"
#include "business/fleet/FleetBusiness.h"
#include "business/framework/BusinessKind.h"
#include "business/it/ITBusiness.h"
#include "business/oil_gas/OilGasBusiness.h"
#include "business/shop_factory/ShopBusiness.h"
#include "clicker/ClickerHandler.h"
#include "core/settings/SettingsContainer.h"
#include "engine/input/Input.h"
#include "engine/input/StrayTap.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "markets/real_estate/RealEstate.h"
#include "possessions/Items.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

// One row of the first table. prepare sets up what the player owns, way holds the ids pressed in
// order to reach the screen, and first is the object whose tap changes what lies there.
struct CostlyDoubleTap {
    const char* name;
    void (*prepare)();
    std::vector<const char*> way;
    const char* first;
    /// What comes to lie under the finger.
    const char* second;
};

// Buys twelve buildings, so that the list reaches the row buildings[11]. The list is asked for
// anew each time, since the front entry has to be one still on sale. Helpers like this return void
// because ASSERT_TRUE requires it.
void OwnBuildings() {
    RealEstate& estate = BalanceCounter::Instance->GetRealEstate();
    for (int i = 0; i < 12; ++i)
        ASSERT_TRUE(estate.TryBuy(estate.SellingBuildings().front()));
}

void OwnIslandsAndYachts() {
    Items& items = Items::Instance();
    // Stops buying at twelve islands. Each island bought here gets one yacht of the first kind,
    // moored there, which fills the yacht list down to vehicles[11] and gives IslandAfterItsYacht
    // a yacht to sell.
    for (const auto& island : items.GetIslandInfos()) {
        if (items.GetIslandCount() < 12 && items.BuyIsland(island))
            items.BuyYacht(*Settings::yachtValuesContainer->Items.front(), false, false, island);
    }
}

void OwnOilUnderContract() {
    const auto company =
        std::dynamic_pointer_cast<OilGasBusiness>(BusinessKind::Open(BusinessType::OilGas, 0, "Shelf"));
    // The order matters: the wells are bought first and the upgrade starts last, and && stops at
    // the first step that fails.
    ASSERT_TRUE(company->BuyWells(WellsType::OilWells, 5) && company->BuyWells(WellsType::GasWells, 5) &&
                company->StartUpgrade());
}

void OwnShop() {
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Maple"));
}

void OwnClub() {
    ASSERT_TRUE(BusinessKind::Open(BusinessType::SportClub, 2, "Lions"));
}

// Rows with an empty prepare buy what they need on the way: Residence its mansion, ShowOnProfile
// its car. Where first and second are the same id, as in Improvement and NextMatch, the tap
// replaces the button with another of the same name.
const CostlyDoubleTap CostlyDoubleTaps[] = {
    {"Residence", [] {}, {"items", "residence", "mansions[0]", "foot/buy", "residence"}, "openSale", "foot/sell"},
    {"LowBuilding",
     OwnBuildings,
     {"investments", "realEstateTab", "openMyBuildings"},
     "buildings[11]/worth",
     "owned/sell"},
    {"Improvement",
     OwnBuildings,
     {"investments", "realEstateTab", "openMyBuildings", "buildings[0]"},
     "upgrades[]/buy",
     "upgrades[]/buy"},
    {"LowYacht", OwnIslandsAndYachts, {"items", "yachts/owned"}, "vehicles[11]/picture", "owned/sell"},
    {"IslandAfterItsYacht",
     OwnIslandsAndYachts,
     {"items", "islands", "IslandsView/owned/cell", "IslandPanel/yachts/cell"},
     "HarborPanel/owned/sell",
     "IslandPanel/owned/sell"},
    {"HarborChooser",
     OwnIslandsAndYachts,
     {"items", "yachts/shop", "vehicles[0]", "YachtShopPanel/harbor"},
     "harbors[12]",
     "offered/buy"},
    {"Wells",
     OwnOilUnderContract,
     {"businesses", "businessList[0]", "newWells", "gasWells", "maxValue"},
     "addNewWells/buyButton",
     "skip/rewardButton"},
    {"ShowOnProfile",
     [] {},
     {"items", "cars/owned", "openShop", "vehicles[0]", "offered/buy", "GarageWindow/vehicles[0]"},
     "owned/primary",
     "owned/sell"},
    {"ShopStage", OwnShop, {"businesses", "businessList[0]"}, "openNewPoints/buyButton", "skip/rewardButton"},
    {"NextMatch",
     OwnClub,
     {"businesses", "businessList[0]", "seeChampionshipsInfo", "league0", "takePart"},
     "skipMatch",
     "skipMatch"},
};

class CostlyTapTest : public BusinessScreenTest {
public:
    /// Whether a tap there moves money or tickets.
    static bool Costs(Point place) {
        // Both balances are compared before and right after the tap. A difference in either
        // direction counts, so a sale is noticed just like a purchase.
        const auto before = std::pair(Economy().Balance, Economy().TicketsBalance);
        Input::Tap(place);
        return before != std::pair(Economy().Balance, Economy().TicketsBalance);
    }
};

class SecondTapTest : public CostlyTapTest, public testing::WithParamInterface<CostlyDoubleTap> {};

// The second or the third of some quick taps sold or bought what the first had brought under the finger.
TEST_P(SecondTapTest, CostsNothing) {
    // The first balance is large enough for whatever prepare buys. It is set again afterwards, so
    // that the test itself starts from the same sum however much was spent.
    Economy().SetBalance(1e16);
    Economy().SetTicketBalance(3);
    GetParam().prepare();
    Economy().SetBalance(1e11);
    Wait(1);
    for (const char* id : GetParam().way)
        Press(id);

    const std::vector<SceneObject*> found = ScreenSearch::FindShown(GetParam().first);
    ASSERT_FALSE(found.empty());
    // An id such as "upgrades[]/buy" can match several objects; the last one found is used.
    SceneObject& first = *found.back();
    ScreenSearch::Reveal(first);
    Wait(1);
    // Where a quick finger comes down again.
    const Rect tapped = Rect::Around(first.GetBox().ScreenRect().Centre(), {240, 240});
    Input::Tap(tapped.Centre());
    Wait(0.25);
    Rect shared;
    // Takes the first object that overlaps the square. If none does, the assertion below fails, so
    // a layout change that makes a row pointless does not go unnoticed.
    for (SceneObject* second : ScreenSearch::FindShown(GetParam().second)) {
        if (shared.IsEmpty()) shared = tapped.Intersection(second->GetBox().ScreenRect());
    }
    ASSERT_FALSE(shared.IsEmpty());
    // Taps 2, 3 and 4 fall 0.25, 0.5 and 0.75 seconds after the first one.
    for (int tap = 2; tap < 5; ++tap) {
        EXPECT_FALSE(Costs(shared.Centre())) << "tap " << tap;
        Wait(0.25);
    }
    // Once the pause is over the same point has to cost something. Without this the refusals above
    // would prove little, as the place might simply do nothing.
    Wait(StrayTap::PauseSeconds);
    EXPECT_TRUE(Costs(shared.Centre())) << "a tap that is meant";
}

// The row's name becomes part of the test's name, so it has to be unique and made of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(Screens, SecondTapTest, testing::ValuesIn(CostlyDoubleTaps),
                         [](const auto& each) { return std::string(each.param.name); });

// The next stage was paid for by a tap on "Finish now".
TEST_F(CostlyTapTest, WhatComesWithTheEndOfAWaitMustHaveBeenSeen) {
    Economy().SetBalance(1e11);
    Economy().SetTicketBalance(3);
    OwnShop();
    for (const char* id : {"businesses", "businessList[0]", "openNewPoints/buyButton"})
        Press(id);
    const auto shop = std::dynamic_pointer_cast<StagedBusiness>(Economy().GetBusinessList().at(0));
    // The place is worked out anew on each call, since the layout changes when the upgrade ends.
    const auto middle = [this](const char* id) { return Reveal(id).GetBox().ScreenRect().Centre(); };
    // The clock jumps to four seconds before the end, and the rest is played in small steps so
    // that the screen follows. The loop stops with less than a second left, when a ticket would
    // buy almost nothing.
    Clock::Advance(shop->Upgrade().TimeLeft() - TimeSpan::FromSeconds(4));
    while (shop->Upgrade().TimeLeft() >= TimeSpan::FromSeconds(1))
        Wait(0.01);
    EXPECT_FALSE(Costs(middle("skip/rewardButton"))) << "a ticket for what is over";
    while (shop->IsUpdating())
        Wait(0.01);
    Wait(0.1);
    // The button for the next stage has been there for about 0.1 seconds, too short to have been
    // noticed. Five seconds later the same tap is accepted.
    EXPECT_FALSE(Costs(middle("openNewPoints/buyButton")));
    Wait(5);
    EXPECT_TRUE(Costs(middle("openNewPoints/buyButton")));
}

// The second of some quick taps on "Buy" met the tab below and led away.
TEST_F(CostlyTapTest, QuickTapsOnWhatClosesAWindowOpenNothing) {
    Economy().SetBalance(1e9);
    Wait(15);
    for (const char* id :
         {"investments", "openStockMarket", "StockMarketWindow/items[1]", "StockInfoWindow/buy", "max"})
        Press(id);
    // After the trade two taps, 0.25 seconds apart, land on the "earnings" tab. Had either been
    // taken, the investments page with openStockMarket would be gone.
    Play("drag trade 0 0 0; wait 0.25; drag earnings 0 0 0; wait 0.25; drag earnings 0 0 0; wait 1");
    EXPECT_TRUE(IsShown("openStockMarket"));
}

// "Sign in" lies where the arrow was.
TEST_F(CostlyTapTest, ADoubleTapOnTheArrowOfAPageOpensNothingBelowIt) {
    Wait(15);
    for (const char* id : {"profile", "richList"})
        Press(id);
    Play("drag ForbesListView/back 0 0 0; wait 0.3; drag signInChip 0 0 0; wait 1");
    EXPECT_FALSE(IsShown("ForbesListView"));
    EXPECT_FALSE(IsShown("AuthScreen"));
    // The chip does work when it is pressed later, so the earlier tap was held back and not aimed
    // at nothing.
    Press("signInChip");
    EXPECT_TRUE(IsShown("AuthScreen"));
}

// It takes taps that the player did not mean.
TEST_F(CostlyTapTest, WhatIsHarmlessButCostsSomethingIsToldToTheDeveloper) {
    Economy().SetBalance(5);
    Press("profile");
    Button& chip = *Reveal("signInChip").Get<Button>();
    ASSERT_TRUE(chip.IsHarmless());
    // The added handler spends the whole balance of 5, which contradicts the button's mark. The
    // tap is still carried out: the balance ends at 0 and the contradiction is only logged.
    chip.Clicked().Subscribe([] { Economy().SpendFromBalance(5); });
    ExpectLog("\"signInChip\" is marked as harmless, but it costs something");
    Press("signInChip");
    EXPECT_EQ(Economy().Balance, 0);
}

// ---- What must not be dropped

struct QuickTaps {
    const char* name;
    void (*prepare)();
    std::vector<const char*> way;
    /// For the driver: a drag that goes nowhere is a tap that waits for nothing.
    std::string taps;
    int times;
    bool (*isDone)(const GameTest& game);
};

void OwnHousesForSale() {
    const auto company = std::dynamic_pointer_cast<ConstructionBusiness>(
        BusinessKind::Open(BusinessType::Construction, 0, "Granite Works"));
    const ConstructionProjectValues& house = Settings::ConstructionBuildings->projects.front();
    // Resources for one house are added just before each start. Six houses match the six taps on
    // the sell button, after which the project list has to be empty.
    for (int i = 0; i < 6; ++i) {
        company->AddResources(house.Cost());
        ASSERT_TRUE(company->StartProject(house));
    }
    Clock::Advance(TimeSpan::FromHours(3));
}

void CompleteDailyTasks() {
    // The events are raised directly instead of playing through the tasks: earning by clicks,
    // upgrading the clicker and spending. The spending relies on the large balance that the test
    // sets before it calls this.
    ClickerHandler& clicker = *Economy().ClickerHandler;
    clicker.Clicked.Raise(1e9);
    clicker.ClickerUpgraded.Raise();
    Economy().SpendFromBalance(1e9);
    // A fortune would bring popups.
    Economy().SetBalance(0);
}

void OwnTaxis() {
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Taxi, 0, "Comet"));
}

void OwnITCompany() {
    const auto company =
        std::dynamic_pointer_cast<ITBusiness>(BusinessKind::Open(BusinessType::ITCompany, 0, "Lighthouse"));
    // Sets the stored flag that allows hiring for each kind of employee, under a key made of the
    // kind's name and the company's id.
    for (const auto& [position, name] : EnumNames(ITEmployeeCode()))
        Prefs().SetBoolValue(FormatInvariant("can_hire_{0}_{1}", name, company->Row().Id), true);
    Clock::Advance(TimeSpan::FromMinutes(5));
}

template <class Business>
const Business& Owned() {
    // A cast to a reference throws when the first business is of another kind, so the callers need
    // no null check.
    return dynamic_cast<const Business&>(*Economy().GetBusinessList().at(0));
}

// The pauses inside the scripts are as short as 0.1 seconds. Most rows tap something different
// after each change of screen; CoinLevels and FinishedBuildings repeat one button, and ten plays
// of the former must end at level 11. In ClosedWindowThenRow the taxis are opened first but are
// expected in row 1, with the shop in row 0.
const QuickTaps AllQuickTaps[] = {
    {"BackArrowThenTab",
     [] {},
     {"businesses", "merge"},
     "drag MergeBusinessWindow/back 0 0 0; wait 0.1; drag profile 0 0 0",
     1,
     [](const GameTest& game) { return game.IsShown("richList"); }},
    {"BackThroughTwoPages",
     [] {},
     {"businesses", "openBusiness", "Taxi"},
     "drag BusinessNameView/back 0 0 0; wait 0.2; drag CreateBusinessWindow/back 0 0 0; wait 1",
     1,
     [](const GameTest& game) { return !game.IsShown("CreateBusinessWindow"); }},
    {"BuyThenMax",
     [] {},
     {"investments", "openStockMarket", "StockMarketWindow/items[1]"},
     "drag StockInfoWindow/buy 0 0 0; wait 0.5; drag max 0 0 0",
     1,
     [](const GameTest& game) { return game.Text("StockBuySellWindow/total") != "$ 0.00"; }},
    {"OpenWhereTheKindWas",
     [] {},
     {"businesses", "openBusiness"},
     "drag CreateBusinessWindow/OilGas 0 0 0; wait 0.3; drag confirm 0 0 0; wait 0.2; drag confirm 0 0 0",
     1,
     [](const GameTest&) { return !Economy().GetBusinessList().empty(); }},
    {"CoinLevels",
     [] {},
     {"earnings"},
     "drag upgrade 0 0 0; wait 0.15",
     10,
     [](const GameTest&) { return Economy().ClickerHandler->CurrentLevel() == 11; }},
    {"FinishedBuildings",
     OwnHousesForSale,
     {"businesses", "businessList[0]"},
     "drag projectsList[0]/sellProjectButton 0 0 0; wait 0.15",
     6,
     [](const GameTest&) { return Owned<ConstructionBusiness>().GetProjects().empty(); }},
    {"CoinAfterAPopup",
     [] {
         // Starting from zero, a positive balance at the end shows that the tap on the coin
         // counted.
         Economy().SetBalance(0);
         Economy().SetTicketBalance(1);
     },
     {"earnings", "tickets"},
     "drag close 0 0 0; wait 0.1; drag clickArea 0 0 0",
     1,
     [](const GameTest&) { return Economy().Balance > 0; }},
    {"DailyRewards",
     CompleteDailyTasks,
     {"profile", "dailyTasks"},
     "drag task0/collect 0 0 0; wait 0.35; drag task1/collect 0 0 0; wait 0.35; drag task2/collect 0 0 0",
     1,
     [](const GameTest& game) {
         return game.IsShown("task0/collected") && game.IsShown("task1/collected") && game.IsShown("task2/collected");
     }},
    {"VehiclesOfOneKind",
     OwnTaxis,
     {"businesses", "businessList[0]", "buyNewCar"},
     "drag cars[0] 0 0 0; wait 0.5; drag panel/buy 0 0 0; wait 0.15",
     5,
     [](const GameTest&) { return Owned<FleetBusiness>().CarsCount() == 5; }},
    {"Candidates",
     OwnITCompany,
     {"businesses", "businessList[0]", "offersFromRecruiters", "refreshButton"},
     "drag offers[0]/show 0 0 0; wait 0.8; drag hireButton 0 0 0; wait 0.15",
     2,
     [](const GameTest&) { return Owned<ITBusiness>().Employees().size() == 5; }},
    {"TypedNumberThenBuy",
     [] {},
     {"investments", "openStockMarket", "StockMarketWindow/items[1]", "StockInfoWindow/buy"},
     "type quantity 5; drag trade 0 0 0; wait 1",
     1,
     [](const GameTest& game) { return !game.IsShown("StockBuySellWindow"); }},
    {"ClosedWindowThenRow",
     [] { OwnTaxis(), OwnShop(); },
     {"businesses", "businessList[0]"},
     "drag back 0 0 0; wait 0.15; drag businessList[1] 0 0 0; wait 1",
     1,
     [](const GameTest& game) { return game.IsShown("buyNewCar"); }},
};

class QuickTapTest : public BusinessScreenTest, public testing::WithParamInterface<QuickTaps> {};

// Lit buttons took none of the taps of somebody in a hurry.
TEST_P(QuickTapTest, Counts) {
    // Set before prepare, which may need money and may also lower the balance again on purpose.
    Economy().SetBalance(1e13);
    GetParam().prepare();
    // Toasts would cover the first rows.
    Wait(15);
    for (const char* id : GetParam().way)
        Press(id);
    for (int i = 0; i < GetParam().times; ++i)
        Play(GetParam().taps);
    EXPECT_TRUE(GetParam().isDone(*this));
}

INSTANTIATE_TEST_SUITE_P(Screens, QuickTapTest, testing::ValuesIn(AllQuickTaps),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
