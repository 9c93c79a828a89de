#include <gmock/gmock.h>

#include "core/config/EnumNames.h"
#include "save/GameData.h"
#include "tests/possessions/PossessionsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

/// One way to buy one thing, and to sell it again.
struct Deal {
    std::string name;
    std::function<bool()> buy;
    std::function<bool()> sell;
    double price;
    /// The share of the price that its sale brings.
    double resale;
    std::string event;
};

class ItemsTest : public PossessionsTest {
public:
    /// Every kind with every option. What was bought last is sold first.
    std::vector<Deal> Deals() {
        std::vector<Deal> deals;
        deals.push_back({"island", [this] { return items.BuyIsland(Island()); },
                         [this] { return items.SellIsland(Island()); }, Island()->Price, 0.92, "island_bought"});
        const std::tuple<const char*, const char*, double> cars[] = {
            {"DF", "standart", 1},  {"BST", "standart", 1.15}, {"S+", "standart", 1.35},
            {"DF", "premium", 1.4}, {"BST", "premium", 1.55},  {"S+", "premium", 1.75}};
        for (const auto& [engine, equipment, factor] : cars) {
            deals.push_back({std::string(engine) + equipment,
                             [=, this] { return items.BuyCar(Car(), engine, equipment); },
                             [this] { return items.SellCar(items.GetOwnedCars().back()); }, Car().carPrice * factor,
                             0.67, "car_bought"});
        }
        const std::tuple<bool, bool, double, double> crews[] = {
            {false, false, 1, 1}, {true, false, 1.1, 1.15}, {false, true, 1.25, 1.3}, {true, true, 1.35, 1.45}};
        for (const auto& [team, luxury, inTheAir, atSea] : crews) {
            deals.push_back({"aircraft", [=, this] { return items.BuyAircraft(Aircraft(), team, luxury); },
                             [this] { return items.SellAircraft(items.GetOwnedAircrafts().back()); },
                             Aircraft().Price * inTheAir, 0.7, "aircraft_bought"});
            deals.push_back({"yacht",
                             [=, this] { return items.BuyYacht(Yacht(), team, luxury, team ? Island() : nullptr); },
                             [this] { return items.SellYacht(items.GetAllYachts().back()); }, Yacht().Price * atSea,
                             0.7, "yacht_bought"});
        }
        for (const auto& [type, name] : EnumNames(ItemType{})) {
            deals.push_back({name, [=, this] { return items.BuyCollectionItem(items.GetItems(type).front()); },
                             [=, this] { return items.SellCollectionItem(items.GetItems(type).front()); },
                             items.GetItems(type).front()->price, 0.86, "collection_" + std::string(name) + "_bought"});
        }
        deals.push_back({"retro car", [this] { return items.BuyRetroCar(RetroCar()); },
                         [this] { return items.SellRetroCar(RetroCar()); }, RetroCar()->Price(), 0.86,
                         "collection_retro_car_bought"});
        return deals;
    }

    static void ExpectWorth(double balance, double possessions) {
        EXPECT_NEAR(Economy().Balance, balance, 0.01);
        EXPECT_NEAR(Economy().GetFortune(), balance + possessions, 0.01);
    }
};

TEST_F(ItemsTest, NetWorthIsTheSumOfItsPartsAfterEveryPurchaseAndSaleAndEveryReopening) {
    double balance = 1e9;
    double possessions = 0;
    Economy().SetBalance(balance);
    const std::vector<Deal> deals = Deals();
    for (const Deal& deal : deals) {
        SCOPED_TRACE("buying " + deal.name);
        const long reported = Events(deal.event);
        ASSERT_TRUE(deal.buy());
        EXPECT_EQ(Events(deal.event), reported + 1);
        ExpectWorth(balance -= deal.price, possessions += deal.price);
        KillAndReopen();
        ExpectWorth(balance, possessions);
    }
    EXPECT_EQ(items.GetCollectionItemCount(), 6);
    EXPECT_EQ(items.GetIslandCount(), 1);
    const CarInfo& car = *items.GetOwnedCars().back();
    EXPECT_EQ(std::tie(car.carName, car.carImage, car.carPrice, car.MotorType, car.DesignType),
              std::tuple(Car().carName, Car().carImage, Car().carPrice, "S+", "premium"));
    const YachtInfo& yacht = *items.GetAllYachts().at(1);
    EXPECT_EQ(std::tie(yacht.Image, yacht.team, yacht.decor, yacht.location),
              std::tuple(Yacht().Image, "team", "standart", Island()));

    for (auto deal = deals.rbegin(); deal != deals.rend(); ++deal) {
        SCOPED_TRACE("selling " + deal->name);
        ASSERT_TRUE(deal->sell());
        ExpectWorth(balance += deal->price * deal->resale, possessions -= deal->price);
        Reopen();
        ExpectWorth(balance, possessions);
    }
    EXPECT_EQ(items.GetTotalPrice(), 0);
}

TEST_F(ItemsTest, ExactlyThePriceIsEnoughAndACentLessIsNot) {
    for (const Deal& deal : Deals()) {
        const double price = std::round(deal.price * 100) / 100;
        Economy().SetBalance(price - 0.01);
        EXPECT_FALSE(deal.buy()) << deal.name;
        Economy().SetBalance(price);
        EXPECT_TRUE(deal.buy()) << deal.name;
        EXPECT_EQ(Economy().Balance, 0) << deal.name;
    }
}

TEST_F(ItemsTest, NothingChangesHandsWhenTheCommitFails) {
    AllowLog("the disk is gone");
    Economy().SetBalance(1e9);
    for (const Deal& deal : Deals()) {
        SCOPED_TRACE(deal.name);
        const auto expectRefused = [&](const std::function<bool()>& trade) {
            const double balance = Economy().Balance;
            const double possessions = items.GetTotalPrice();
            const long reported = Events(deal.event);
            const FailingCommits failing;
            EXPECT_FALSE(trade());
            ExpectWorth(balance, possessions);
            EXPECT_EQ(Events(deal.event), reported);
        };
        expectRefused(deal.buy);
        ASSERT_TRUE(deal.buy());
        expectRefused(deal.sell);
    }
}

TEST_F(ItemsTest, WhatIsOwnedIsNotBoughtAgainAndWhatIsNotIsNotSold) {
    Economy().SetBalance(1e9);
    const auto once = [](const std::function<bool()>& trade) {
        EXPECT_TRUE(trade());
        const double balance = Economy().Balance;
        EXPECT_FALSE(trade());
        EXPECT_EQ(Economy().Balance, balance);
    };
    once([&] { return items.BuyIsland(Island()); });
    once([&] { return items.BuyRetroCar(RetroCar()); });
    once([&] { return items.BuyCollectionItem(Painting()); });
    once([&] { return items.SellIsland(Island()); });
    once([&] { return items.SellRetroCar(RetroCar()); });
    once([&] { return items.SellCollectionItem(Painting()); });
    items.BuyYacht(Yacht(), false, false, nullptr);
    once([&, yacht = items.GetAllYachts().back()] { return items.SellYacht(yacht); });
}

TEST_F(ItemsTest, OnlyWhatIsOnOfferCanBeBought) {
    Economy().SetBalance(1e15);
    const auto& cars = Settings::carValuesContainer->Items;
    const CarInfo& reward = *FindRecord(cars, &CarInfo::carImage, "car_solano_gt");
    const CarInfo& sleigh = *FindRecord(cars, &CarInfo::EventType, AssociatedEventType::NewYear);
    GameData::NewYearActivated = false;
    EXPECT_FALSE(items.BuyCar(sleigh, "DF", "standart"));
    GameData::NewYearActivated = true;
    EXPECT_FALSE(items.BuyCar(reward, "DF", "standart"));
    EXPECT_FALSE(items.BuyCar(Car(), "DF", "luxe"));
    EXPECT_FALSE(items.BuyIsland(FindRecord(items.GetIslandInfos(), &IslandInfo::CanBeBought, false)));
    EXPECT_FALSE(items.BuyYacht(Yacht(), false, false, Island())) << "at somebody else's island";
    ExpectWorth(1e15, 0);
    EXPECT_TRUE(items.BuyCar(sleigh, "DF", "standart"));
}

TEST_F(ItemsTest, TheYachtsOfASoldIslandMoveToThePublicHarbor) {
    Economy().SetBalance(1e11);
    items.BuyIsland(Island(0));
    items.BuyIsland(Island(2));
    for (const auto& harbor : {Island(0), Island(2), std::shared_ptr<IslandInfo>()})
        items.BuyYacht(Yacht(), false, false, harbor);
    EXPECT_FALSE(items.UpdateYachtHarbor(items.GetAllYachts()[2], Island(3)->Id));
    EXPECT_TRUE(items.UpdateYachtHarbor(items.GetAllYachts()[2], Island(0)->Id));
    const auto harbors = [this] {
        std::vector<int> ids;
        for (const auto& yacht : items.GetAllYachts())
            ids.push_back(yacht->LocationId());
        return ids;
    };
    items.SellIsland(Island(0));
    EXPECT_THAT(harbors(), ElementsAre(-1, Island(2)->Id, -1));
    items.BuyIsland(Island(0));
    Reopen();
    EXPECT_THAT(harbors(), ElementsAre(-1, Island(2)->Id, -1));
}

TEST_F(ItemsTest, GiftsAndLossesStandAndFallWithTheCommitThatTheyArePartOf) {
    Economy().SetBalance(1e4);
    items.BuyCar(Car(), "DF", "standart");
    const double balance = Economy().Balance;
    const auto old = items.GetOwnedCars().front();
    Subscriber listener;
    int changes = 0;
    items.OnItemsChanged.Subscribe(&listener, [&] { ++changes; });
    items.OnCarBought.Subscribe(&listener, [](const auto&) { ADD_FAILURE() << "a gift is no purchase"; });
    const auto bundle = [&] {
        return items.RemoveCar(old) && !items.RemoveCar(old) && items.GrantCar("car_solano_gt") &&
               items.GrantAircraft(Aircraft().Image) && items.GrantYacht(Yacht().Image) &&
               items.GrantIsland(Island()->NameID);
    };
    EXPECT_FALSE(Economy().Receive(100, [&] { return bundle() && false; }));
    EXPECT_THAT(items.GetOwnedCars(), ElementsAre(old));
    ExpectWorth(balance, Car().carPrice);
    EXPECT_EQ(changes, 0);

    EXPECT_TRUE(Economy().Receive(100, bundle));
    EXPECT_GT(changes, 0);
    EXPECT_TRUE(items.GrantIsland(Island()->NameID)) << "a bundle is not lost over an island that the player has";
    KillAndReopen();
    ASSERT_THAT(items.GetOwnedCars(), SizeIs(1));
    const CarInfo& car = *items.GetOwnedCars().front();
    EXPECT_EQ(car.MotorType + car.DesignType, "S+premium");
    EXPECT_EQ(items.GetAllYachts().at(0)->team + items.GetOwnedAircrafts().at(0)->decor, "teamlux");
    ExpectWorth(balance + 100, car.carPrice + Aircraft().Price + Yacht().Price + Island()->Price);
}

TEST_F(ItemsTest, ThePrimaryCarStaysUntilItIsSoldAndNoLaterCarInheritsItsPlace) {
    Economy().SetBalance(1e6);
    items.BuyCar(Car(), "DF", "standart");
    EXPECT_EQ(items.GetPrimaryCar(), nullptr);
    EXPECT_TRUE(items.SetPrimaryCar(items.GetOwnedCars().back()));
    Reopen();
    const auto primary = items.GetPrimaryCar();
    ASSERT_NE(primary, nullptr);
    items.SellCar(primary);
    items.BuyCar(Car(), "DF", "standart");
    EXPECT_EQ(items.GetPrimaryCar(), nullptr);
    EXPECT_FALSE(items.SetPrimaryCar(primary));
}

TEST_F(ItemsTest, TheLastPieceOfACollectionIsReportedEachTimeItIsBought) {
    Economy().SetBalance(1e17);
    for (const auto& painting : items.GetItems(ItemType::painting)) {
        EXPECT_EQ(Events("collection_painting_all_bought"), 0);
        items.BuyCollectionItem(painting);
    }
    items.SellCollectionItem(Painting());
    items.BuyCollectionItem(Painting());
    EXPECT_EQ(Events("collection_painting_all_bought"), 2);
    for (const auto& island : items.GetIslandInfos())
        items.BuyIsland(island);
    EXPECT_EQ(Events("islands_all_bought"), 1) << "the island of the bundle does not count";
    for (const auto& car : Settings::retroCarsContainer->Cars())
        items.BuyRetroCar(car);
    EXPECT_EQ(Events("collection_retro_car_all_bought"), 1);
}

TEST_F(ItemsTest, AReloadedSaveIsAnnouncedWithItsPossessionsAndRefusesTheOldRecords) {
    Economy().SetBalance(1e9);
    items.BuyCar(Car(), "DF", "standart");
    items.BuyIsland(Island());
    const auto car = items.GetOwnedCars().front();
    const auto island = Island();
    Database().ExecuteCommand("UPDATE OWNED_CARS_TABLE SET MONEY_SPENT_ON_IT = 7");
    std::vector<double> announced;
    Subscriber listener;
    Economy().OnBalanceChanged.Subscribe(&listener, [&] { announced.push_back(items.GetTotalPrice()); });
    LoadedGame::Reload();
    EXPECT_THAT(announced, testing::AllOf(testing::Not(IsEmpty()), testing::Each(island->Price + 7)));
    EXPECT_FALSE(items.SellCar(car));
    EXPECT_FALSE(items.SellIsland(island));
}

TEST_F(ItemsTest, AWipeLeavesNothingOwned) {
    Economy().SetBalance(1e9);
    for (const Deal& deal : Deals())
        deal.buy();
    items.ReceiveInsignia(Insignia(4));
    ASSERT_TRUE(items.SetInsigniaSlot(Insignia(4), 1));
    items.SetPrimaryCar(items.GetOwnedCars().front());
    ASSERT_TRUE(LoadedGame::Wipe(false));
    EXPECT_EQ(items.GetTotalPrice(), 0);
    EXPECT_EQ(std::pair(Insignia(4)->IsOwned, Insignia(4)->Slot), std::pair(false, -1));
    EXPECT_EQ(Economy().PrimaryCarID, -1);
}

TEST_F(ItemsTest, WhatTheCataloguesNoLongerKnowKeepsItsValueAndLosesItsPicture) {
    Economy().SetBalance(1e9);
    items.BuyCar(Car(), "DF", "standart");
    items.BuyYacht(Yacht(), false, false, nullptr);
    items.BuyCollectionItem(Painting());
    const double worth = items.GetTotalPrice();
    Database().ExecuteCommand("UPDATE OWNED_CARS_TABLE SET IMAGE_NAME = 'gone'");
    Database().ExecuteCommand("UPDATE OWNED_BOATS_TABLE SET TITLE = 'Gone', ISLAND_ID = 999");
    Database().ExecuteCommand("UPDATE COLLECTIONS_TABLE SET IMAGE_NAME = 'gone'");
    Database().ExecuteCommand("UPDATE INSIGNIA_TABLE SET IS_OWNED = 1, SLOT = 7");
    Reopen();
    EXPECT_EQ(items.GetTotalPrice(), worth);
    EXPECT_EQ(items.GetOwnedCars().at(0)->carImage + items.GetAllYachts().at(0)->Image + Painting()->ImageName, "");
    EXPECT_EQ(items.GetAllYachts().at(0)->location, nullptr);
    EXPECT_EQ(Insignia(4)->Slot, InsigniaInfo::NoSlot);
    for (const char* screen : {"GarageWindow", "HarborWindow", "CollectionItemsView", "ItemsScreen"})
        Open(screen);
}

}  // namespace
