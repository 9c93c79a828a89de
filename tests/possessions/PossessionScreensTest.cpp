#include <gmock/gmock.h>

#include "core/GameServices.h"
#include "core/RemoteConfigService.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/real_estate/RealEstatePanel.h"
#include "possessions/islands/IslandScreens.h"
#include "possessions/vehicles/OwnedVehiclePanels.h"
#include "shell/texts/LocalizationManager.h"
#include "tests/possessions/PossessionsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using Korvane::Localization::LocalizationManager;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class PossessionScreensTest : public PossessionsTest {
public:
    PossessionScreensTest() {
        NoInterstitials();
        Go({"items"});
    }

    void SetBalance(double balance) {
        Economy().SetBalance(balance);
        Wait(0.1);
    }
};

TEST_F(PossessionScreensTest, ACarIsBoughtWithItsOptionsShownOnTheProfileAndSoldOnce) {
    SetBalance(5074);
    Go({"cars/owned", "openShop", "vehicles[0]", "engine/strongest"});
    EXPECT_EQ(Text("offered/amount"), "$ 3,915.00");
    Go({"equipment/better"});
    EXPECT_EQ(Text("offered/amount"), "$ 5,075.00");
    EXPECT_FALSE(CanTap("offered/buy"));
    SetBalance(5075);
    Button& buy = *Reveal("offered/buy").Get<Button>();
    SetBalance(2e4);
    buy.Click();
    buy.Click();
    Wait(0.5);
    EXPECT_EQ(Economy().Balance, 2e4 - 5075);
    EXPECT_EQ(Interstitials("InterstitialBuyCarToGarage"), 1);
    EXPECT_FALSE(IsShown("CarsShopWindow"));

    EXPECT_EQ(Text("GarageWindow/vehicles[0]/detail"), "S+ | Premium");
    Go({"vehicles[0]", "owned/primary"});
    EXPECT_FALSE(IsShown("owned/primary"));
    EXPECT_NE(items.GetPrimaryCar(), nullptr);
    EXPECT_EQ(Text("owned/amount"), "$ 3,400.25");
    Button& sell = *Reveal("owned/sell").Get<Button>();
    sell.Click();
    sell.Click();
    Wait(0.5);
    EXPECT_EQ(Economy().Balance, 2e4 - 5075 + 3400.25);
    EXPECT_FALSE(IsShown("GaragePanel"));
    EXPECT_TRUE(IsShown("GarageWindow/empty"));
}

TEST_F(PossessionScreensTest, TheOptionsOfOneAircraftDoNotStayForTheNext) {
    SetBalance(1e6);
    Go({"aircraft/shop", "vehicles[0]", "hireATeam", "design/better"});
    EXPECT_EQ(Text("offered/amount"), "$ 167,400.00");
    GoBack();
    Go({"vehicles[1]"});
    EXPECT_EQ(Text("offered/amount"), "$ 650,000.00");
    Go({"hireATeam", "offered/buy"});
    EXPECT_EQ(Economy().Balance, 1e6 - 715'000);
    EXPECT_EQ(Text("aircraft/count"), "1 owned");
}

TEST_F(PossessionScreensTest, TheGarageOpensWithTheDearestCarAndKeepsEqualOnesInTheirOrder) {
    SetBalance(1e6);
    items.BuyCar(Car(), "DF", "standart");
    items.BuyCar(Car(), "S+", "standart");
    items.AddCar(std::make_shared<CarInfo>(Car(), "BST", "luxe", Car().carPrice));
    const auto order = [this] {
        return Text("vehicles[0]/detail") + ", " + Text("vehicles[1]/detail") + ", " + Text("vehicles[2]/detail");
    };
    Go({"cars/owned", "cheapest"});
    EXPECT_EQ(order(), "DF | Standard, BST | Deluxe, S+ | Standard");
    GoBack();
    Go({"cars/owned"});
    EXPECT_EQ(order(), "S+ | Standard, DF | Standard, BST | Deluxe");
}

TEST_F(PossessionScreensTest, AYachtIsMovedAndSoldFromItsIslandAsFromTheHarbor) {
    SetBalance(1e8);
    Go({"islands", "forSale[0]", "offered/buy"});
    GoBack();
    for (int yacht = 0; yacht < 2; ++yacht)
        Go({"yachts/shop", "vehicles[0]", "YachtShopPanel/harbor", "harbors[1]", "offered/buy"});
    ASSERT_THAT(items.GetAllYachts(), SizeIs(2));

    Go({"islands", "IslandsView/owned/cell", "IslandPanel/yachts/cell", "HarborPanel/harbor", "harbors[0]"});
    EXPECT_EQ(Text("HarborPanel/harbor/name"), "Public harbour");
    GoBack();
    Go({"IslandPanel/yachts/cell", "HarborPanel/owned/sell"});
    EXPECT_FALSE(IsShown("HarborPanel"));
    EXPECT_FALSE(IsShown("IslandPanel/harbor"));
    ASSERT_THAT(items.GetAllYachts(), SizeIs(1));
    EXPECT_EQ(items.GetAllYachts()[0]->location, nullptr);

    EXPECT_THAT(Text("owned/deduction"), HasSubstr("8%"));
    Go({"owned/sell"});
    EXPECT_FALSE(IsShown("IslandPanel"));
    EXPECT_EQ(Economy().Balance, 1e8 - 0.08 * Island()->Price - 1.3 * Yacht().Price);
    EXPECT_EQ(Interstitials("InterstitialIslandBuy") + Interstitials("InterstitialIslandSell"), 2);
}

TEST_F(PossessionScreensTest, WhatIsNeverForSaleIsSoldOnlyToWhoConfirmsIt) {
    for (const char* car : {"car_tessarini_captain", "car_kestrel_sleigh", "car_hayasaki_tora_awd"})
        ASSERT_TRUE(items.GrantCar(car));
    ASSERT_TRUE(items.GrantAircraft("aircraft_merlin_8") && items.GrantYacht("yacht_winter_swan"));
    const auto gift = FindRecord(items.GetIslandInfos(), &IslandInfo::CanBeBought, false);
    ASSERT_TRUE(items.GrantIsland(gift->NameID));
    RealEstate& estate = Economy().GetRealEstate();
    for (const char* building : {"re_marina_lofts", "re_ice_hotel"})
        ASSERT_TRUE(estate.GrantImproved(building));
    const auto building = [&](const char* picture) {
        return FindRecord(estate.OwnedBuildings(), &RealEstateBuildingInfo::ImageName, picture);
    };
    // Opens the panel, then tells whether its sale was confirmed.
    const auto isAsked = [this](auto& panel, auto thing) {
        panel.Open(thing);
        Wait(0.7);
        const std::string name = panel.Object().Name();
        Go({name + "/owned/sell"});
        if (!IsShown("QuestionPopup")) return !IsShown(name) ? "no" : "neither sold nor asked";
        GoBack();
        if (!IsShown(name)) return "sold all the same";
        Go({name + "/owned/sell", "QuestionPopup/destroy"});
        return !IsShown(name) ? "yes" : "not sold";
    };
    auto& garage = ScreenOf<GaragePanel>();
    const Records<CarInfo> cars = items.GetOwnedCars();
    EXPECT_STREQ(isAsked(garage, cars[0]), "yes");
    EXPECT_STREQ(isAsked(garage, cars[1]), "no") << "the New Year brings it back";
    EXPECT_STREQ(isAsked(garage, cars[2]), "no");
    EXPECT_STREQ(isAsked(ScreenOf<HangarPanel>(), items.GetOwnedAircrafts().front()), "yes");
    EXPECT_STREQ(isAsked(ScreenOf<HarborPanel>(), items.GetAllYachts().front()), "yes");
    EXPECT_STREQ(isAsked(ScreenOf<IslandPanel>(), gift), "yes");
    EXPECT_STREQ(isAsked(ScreenOf<RealEstatePanel>(), building("re_marina_lofts")), "yes");
    EXPECT_STREQ(isAsked(ScreenOf<RealEstatePanel>(), building("re_ice_hotel")), "no");
    EXPECT_EQ(items.GetOwnedCars().size() + items.GetOwnedAircrafts().size() + items.GetAllYachts().size() +
                  estate.OwnedBuildings().size(),
              0);
    EXPECT_FALSE(gift->IsOwned);
}

TEST_F(PossessionScreensTest, APaintingShowsItselfToWhoCanPayAndMovesToTheWallWhenBought) {
    SetBalance(Painting()->price - 1);
    Go({"painting"});
    EXPECT_EQ(Text("forSale[0]/name"), "Locked");
    EXPECT_FALSE(IsShown("forSale[0]/image"));
    EXPECT_FALSE(IsShown("wall"));
    Go({"forSale[0]"});
    EXPECT_FALSE(CanTap("offered/buy"));
    SetBalance(Painting()->price);
    EXPECT_EQ(Text("CollectionItemPanel/name"), Painting()->GetName());
    Go({"offered/buy"});
    EXPECT_EQ(Text("wall/name"), Painting()->GetName());
    EXPECT_FALSE(Reveal("wall/image").Get<Image>()->GetPicture().IsEmpty());
    EXPECT_EQ(Text("forSale[0]/name"), "Locked");

    Go({"wall/cell"});
    EXPECT_EQ(Text("owned/amount"), "$ 946,000");
    GoBack();
    GoBack();
    EXPECT_EQ(Text("painting/count"), "1 of 40");
    Go({"stamp"});
    EXPECT_FALSE(IsShown("wall"));
}

TEST_F(PossessionScreensTest, ACompleteCollectionTakesTheWholeScreenUntilAPieceIsSold) {
    Database().ExecuteCommand("UPDATE COLLECTIONS_TABLE SET IS_OWNED = 1");
    Economy().ReloadInfo();
    Go({"painting"});
    EXPECT_FALSE(IsShown("forSale"));
    EXPECT_EQ(Text("complete[39]/name"), Painting(39)->GetName());
    Go({"complete[0]", "owned/sell"});
    EXPECT_FALSE(IsShown("complete"));
    EXPECT_TRUE(IsShown("forSale[0]"));

    // The narrowest place on a wall has room for every name.
    Label& name = *Reveal("wall/name").Get<Label>();
    for (const std::string& language : LocalizationManager::AllLanguages()) {
        LocalizationManager::SetLanguage(language);
        for (const ItemType type :
             {ItemType::coin, ItemType::painting, ItemType::jewelry, ItemType::stamp, ItemType::unique_item}) {
            for (const auto& item : items.GetItems(type)) {
                name.SetText(item->GetName());
                EXPECT_FALSE(name.IsCut()) << name.Text();
            }
        }
    }
}

TEST_F(PossessionScreensTest, TheProfileOfARetroCarClosesWithItsSale) {
    SetBalance(RetroCar()->Price());
    Go({"retroCars", "forSale[0]"});
    EXPECT_THAT(Text("RetroCarProfileView/description"), HasSubstr("double-park"));
    Go({"offered/buy", "wall/cell", "owned/sell"});
    EXPECT_FALSE(IsShown("RetroCarProfileView"));
    EXPECT_THAT(items.GetOwnedRetroCars(), IsEmpty());
    EXPECT_EQ(Economy().Balance, 103'200);
}

TEST_F(PossessionScreensTest, AnInsigniaIsReceivedAndPlacedAlsoAfterAWipe) {
    Go({"insignias", "insignias[The Owner]"});
    const std::string secret = Text("conditions");
    SetBalance(3e13);
    EXPECT_NE(Text("conditions"), secret);
    EXPECT_FALSE(CanTap("get"));
    SetBalance(0);
    EXPECT_EQ(Text("conditions"), secret);
    ASSERT_TRUE(items.AddCar(std::make_shared<CarInfo>(Car(), "DF", "standart", 5e15)));
    Wait(0.1);
    EXPECT_NE(Text("conditions"), secret) << "what can be received is no secret";
    EXPECT_TRUE(CanTap("get"));

    LoadedGame::Wipe(false);
    SetBalance(2e6);
    Go({"items"});
    EXPECT_TRUE(IsShown("insignias/badge/dot"));
    Go({"insignias", "insignias[First Million]", "get", "slot2"});
    EXPECT_EQ(Insignia(4)->Slot, 1);
    Go({"slot2"});
    EXPECT_EQ(Insignia(4)->Slot, InsigniaInfo::NoSlot);
}

TEST_F(PossessionScreensTest, AKindIsNewFromWhenItCanBePaidUntilItIsLookedAt) {
    Go({"stamp"});
    GoBack();
    EXPECT_FALSE(IsShown("stamp/badge/new"));
    SetBalance(38'000);
    Wait(1);
    EXPECT_TRUE(IsShown("stamp/badge/new"));
    EXPECT_TRUE(IsShown("items/badge/new"));
    Go({"stamp"});
    GoBack();
    EXPECT_FALSE(IsShown("stamp/badge/new"));
    EXPECT_FALSE(IsShown("items/badge/new"));
}

TEST_F(PossessionScreensTest, TheTabLeadsToTheNextThingToSaveForAndRevealsTheResidenceForGood) {
    for (const double share : {0.5, 1.0, 1.3}) {
        SetBalance(Car().carPrice * share);
        EXPECT_EQ(Text("goalName"), Car().carName) << share;
    }
    Go({"goal"});
    EXPECT_EQ(Text("CarsShopPanel/name"), Car().carName);
    GoBack();
    SetBalance(5e8 - 1);
    EXPECT_FALSE(IsShown("residence"));
    SetBalance(5e8);
    SetBalance(0);
    Reopen();
    Go({"items"});
    EXPECT_TRUE(IsShown("residence"));

    SetBalance(1e6);
    Items::Instance().BuyCar(Car(), "DF", "standart");
    SetBalance(Car().carPrice);
    EXPECT_EQ(Text("goalName"), "Sprotte 600") << "the other is in the garage";
}

TEST_F(PossessionScreensTest, AnNftIsBoughtWithCoinsAndItsPanelClosesWithItsSale) {
    const auto receive = [](double lots) {
        Economy().GetCryptoManager().ReceiveLots(Currency::ETH, lots, [] { return true; });
    };
    receive(37.5);
    Go({"nfts", "collections[0]", "forSale[0]"});
    EXPECT_EQ(Text("NFTPanel/price") + ", " + Text("holding"), "38 ETH, 37.50 ETH");
    EXPECT_FALSE(CanTap("buy"));
    EXPECT_EQ(Text("coinsHint"), "Ethereum is sold on the crypto market.");
    GoBack();
    receive(0.5);
    Go({"forSale[0]", "buy"});
    EXPECT_EQ(Text("NFTCollectionView/count"), "1 of 24");
    Go({"wall/cell", "owned/sell"});
    EXPECT_FALSE(IsShown("NFTPanel"));
    EXPECT_EQ(items.GetNFTItemCount(), 0);
    EXPECT_EQ(Interstitials("InterstitialNFTBuy") + Interstitials("InterstitialNFTSell"), 2);
}

TEST_F(PossessionScreensTest, TheRemoteSwitchHidesTheNfts) {
    EXPECT_EQ(Text("nfts/count"), "0 of 48");
    Preferences::SetInt("appstore", 0);
    Go({"earnings", "items"});
    EXPECT_FALSE(IsShown("nfts"));
}

}  // namespace
