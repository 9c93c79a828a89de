#include "app/ScreenSearch.h"
#include "business/construction/ConstructionBusiness.h"
#include "business/framework/BusinessKind.h"
#include "business/oil_gas/OilGasBusiness.h"
#include "business/shop_factory/ShopBusiness.h"
#include "core/settings/SettingsContainer.h"
#include "engine/input/Input.h"
#include "engine/input/StrayTap.h"
#include "engine/ui/Box.h"
#include "markets/real_estate/RealEstate.h"
#include "possessions/Items.h"
#include "tests/business/BusinessScreenTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

struct CostlyDoubleTap {
    const char* name;
    void (*prepare)();
    std::vector<const char*> way;
    const char* first;
    /// What comes to lie under the finger.
    const char* second;
};

void OwnBuildings() {
    RealEstate& estate = BalanceCounter::Instance->GetRealEstate();
    for (int i = 0; i < 12; ++i)
        ASSERT_TRUE(estate.TryBuy(estate.SellingBuildings().front()));
}

void OwnIslandsAndYachts() {
    Items& items = Items::Instance();
    for (const auto& island : items.GetIslandInfos()) {
        if (items.GetIslandCount() < 12 && items.BuyIsland(island))
            items.BuyYacht(*Settings::yachtValuesContainer->Items.front(), false, false, island);
    }
}

void OwnOilUnderContract() {
    const auto company =
        std::dynamic_pointer_cast<OilGasBusiness>(BusinessKind::Open(BusinessType::OilGas, 0, "Shelf"));
    ASSERT_TRUE(company->BuyWells(WellsType::OilWells, 5) && company->BuyWells(WellsType::GasWells, 5) &&
                company->StartUpgrade());
}

void OwnShop() {
    ASSERT_TRUE(BusinessKind::Open(BusinessType::Shop, 0, "Maple"));
}

void OwnClub() {
    ASSERT_TRUE(BusinessKind::Open(BusinessType::SportClub, 2, "Lions"));
}

void OwnHousesForSale() {
    const auto company = std::dynamic_pointer_cast<ConstructionBusiness>(
        BusinessKind::Open(BusinessType::Construction, 0, "Granite Works"));
    const ConstructionProjectValues& house = Settings::ConstructionBuildings->projects.front();
    for (int i = 0; i < 3; ++i) {
        company->AddResources(house.Cost());
        ASSERT_TRUE(company->StartProject(house));
    }
    Clock::Advance(TimeSpan::FromHours(3));
}

const CostlyDoubleTap CostlyDoubleTaps[] = {
    {"Residence", [] {}, {"items", "residence", "mansions[0]", "foot/buy", "residence"}, "openSale", "foot/sell"},
    {"LowBuilding", OwnBuildings, {"investments", "realEstateTab", "openMyBuildings"}, "buildings[11]", "owned/sell"},
    {"Improvement",
     OwnBuildings,
     {"investments", "realEstateTab", "openMyBuildings", "buildings[0]"},
     "upgrades[]/buy",
     "upgrades[]/buy"},
    {"LowYacht", OwnIslandsAndYachts, {"items", "yachts/owned"}, "vehicles[11]", "owned/sell"},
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
    {"CoinLevel", [] {}, {"earnings"}, "upgrade", "upgrade"},
    {"ShopStage", OwnShop, {"businesses", "businessList[0]"}, "openNewPoints/buyButton", "skip/rewardButton"},
    {"NextHouse",
     OwnHousesForSale,
     {"businesses", "businessList[0]"},
     "projectsList[0]/sellProjectButton",
     "projectsList[0]/sellProjectButton"},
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
        const auto before = std::pair(Economy().Balance, Economy().TicketsBalance);
        Input::Tap(place);
        return before != std::pair(Economy().Balance, Economy().TicketsBalance);
    }
};

class SecondTapTest : public CostlyTapTest, public testing::WithParamInterface<CostlyDoubleTap> {};

// The second or the third of some quick taps sold or bought what the first had brought under the finger.
TEST_P(SecondTapTest, CostsNothing) {
    Economy().SetBalance(1e16);
    Economy().SetTicketBalance(3);
    GetParam().prepare();
    Economy().SetBalance(1e11);
    Wait(1);
    for (const char* id : GetParam().way)
        Press(id);

    const std::vector<SceneObject*> found = ScreenSearch::FindShown(GetParam().first);
    ASSERT_FALSE(found.empty());
    SceneObject& first = *found.back();
    ScreenSearch::Reveal(first);
    Wait(1);
    const Rect tapped = first.GetBox().ScreenRect();
    Input::Tap(tapped.Centre());
    Wait(0.25);
    Rect shared;
    for (SceneObject* second : ScreenSearch::FindShown(GetParam().second)) {
        if (shared.IsEmpty()) shared = tapped.Intersection(second->GetBox().ScreenRect());
    }
    ASSERT_FALSE(shared.IsEmpty());
    for (int tap = 2; tap < 5; ++tap) {
        EXPECT_FALSE(Costs(shared.Centre())) << "tap " << tap;
        Wait(0.25);
    }
    Wait(StrayTap::PauseSeconds);
    EXPECT_TRUE(Costs(shared.Centre())) << "a tap that is meant";
}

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
    const auto middle = [this](const char* id) { return Reveal(id).GetBox().ScreenRect().Centre(); };
    Clock::Advance(shop->Upgrade().TimeLeft() - TimeSpan::FromSeconds(4));
    while (shop->Upgrade().TimeLeft() >= TimeSpan::FromSeconds(1))
        Wait(0.01);
    EXPECT_FALSE(Costs(middle("skip/rewardButton"))) << "a ticket for what is over";
    while (shop->IsUpdating())
        Wait(0.01);
    Wait(0.1);
    EXPECT_FALSE(Costs(middle("openNewPoints/buyButton")));
    Wait(5);
    EXPECT_TRUE(Costs(middle("openNewPoints/buyButton")));
}

}  // namespace
