#include "engine/storage/Preferences.h"
#include "markets/real_estate/RealEstate.h"
#include "possessions/Items.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "tests/shop/ShopTest.h"
#include "tests/support/FullDisk.h"

namespace Korvane::Tessivar::Game {
namespace {

using namespace Platform;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::Not, testing::Pointee, testing::Property,
    testing::SizeIs, testing::WithParamInterface, testing::Range;

class PurchasesTest : public ShopTest {
protected:
    /// The packs are as large as they get, and don't grow with what is bought.
    void HaveLargestPacks() {
        Preferences::SetString("iap_offer_save", "1130000000000.00");
        Reopen();
        Settle();
    }

    static std::size_t ThingsOwned() {
        const Items& items = Items::Instance();
        return items.GetOwnedCars().size() + items.GetOwnedAircrafts().size() + items.GetAllYachts().size() +
               static_cast<std::size_t>(items.GetIslandCount()) + Economy().GetRealEstate().OwnedBuildings().size();
    }

    /// Lets `buy` order each product and bring the game through whatever follows. Then it is there, once.
    void ExpectEachProductOnce(const std::function<void(std::string_view)>& buy) {
        HaveLargestPacks();
        for (const ShopProduct& product : ShopProduct::All()) {
            SCOPED_TRACE(product.key);
            const Goods goods = Shop().GoodsOf(product);
            const double money = Economy().Balance - Economy().TotalRentIncome;
            const int tickets = Economy().TicketsBalance;
            std::size_t things = ThingsOwned();

            buy(product.key);

            EXPECT_NEAR(Economy().Balance - Economy().TotalRentIncome - money, goods.money, 0.1);
            EXPECT_EQ(Economy().TicketsBalance - tickets, goods.tickets);
            if (product.type == ProductTypes::Bundle) {
                const BundleValueInfo& info = BundleInfo(product.number);
                things += info.carIDs.size() + info.aircraftIDs.size() + info.yachtIDs.size() + info.islandIDs.size() +
                          info.realEstateIDs.size();
                EXPECT_TRUE(Shop().Bundles().IsOwned(product.number));
            }
            EXPECT_EQ(ThingsOwned(), things);
            EXPECT_TRUE(Ads().PurchasedNoAds());
            EXPECT_EQ(Ads().IsLifetimeNoAds(), product.key != ShopProduct::NoAdsSevenDaysId);
            EXPECT_THAT(ReadData("services/store_orders.json"), Not(HasSubstr(R"("confirmed": false)")));
        }
        EXPECT_EQ(Shop().Bundles().CurrentBundle(), BundleRotation::None);
    }

    std::optional<RestorePurchasesResult> Restore() {
        const auto result = std::make_shared<std::optional<RestorePurchasesResult>>();
        Store().Restore([result](RestorePurchasesResult answer) { *result = answer; });
        Settle();
        return *result;
    }
};

/// The frames after the payment: none, up to the grant, up to the store's confirmation, up to the news of it.
class KilledPurchasesTest : public PurchasesTest, public WithParamInterface<int> {};

TEST_P(KilledPurchasesTest, EveryProductArrivesOnce) {
    ExpectEachProductOnce([this](std::string_view key) {
        const auto deliveries = [this] {
            return std::ranges::count(Messages(), "Start processing purchase (pending)");
        };
        const auto before = deliveries();
        Order(key);
        for (int frame = 0; frame < GetParam(); ++frame)
            Step();
        EXPECT_EQ(deliveries() - before, GetParam() >= 1 ? 1 : 0);
        EXPECT_EQ(ReadData("services/store_orders.json").find(R"("confirmed": false)") == std::string::npos,
                  GetParam() >= 2);
        EXPECT_EQ(Store().IsPurchaseRunning(), GetParam() < 3);
        KillAndReopen();
        Settle();
    });
}

INSTANTIATE_TEST_SUITE_P(Frames, KilledPurchasesTest, Range(0, 4));

TEST_F(PurchasesTest, EveryProductArrivesOnceWhenTheNetworkGoesBeforeItsConfirmation) {
    ExpectEachProductOnce([this](std::string_view key) {
        Order(key);
        Step();
        SetOnline(false);
        Reconnect();
        EXPECT_FALSE(Store().IsPurchaseRunning());
        SetOnline(true);
        Reconnect();
    });
    EXPECT_EQ(GameData::InAppPurchasesNum, 14);
}

TEST_F(PurchasesTest, EveryProductArrivesOnceAfterARefusalAndDaysOfWaiting) {
    AllowLog("PaymentDeclined");
    ExpectEachProductOnce([this](std::string_view key) {
        Order(key, PaymentAnswer::Declined);
        Settle();
        Order(key, PaymentAnswer::PayLater, TimeSpan::FromDays(3));
        Settle();
        EXPECT_FALSE(Store().IsPurchaseRunning());
        KillAndReopen(TimeSpan::FromDays(4));
        Settle();
    });
}

TEST_F(PurchasesTest, ALateOrderBringsWhatWasShownOrTodaysAmountWhicheverIsLarger) {
    Order("Bundle1", PaymentAnswer::PayLater, TimeSpan::FromDays(3));
    Settle();
    Order("softCurrenciesSmall", PaymentAnswer::PayLater, TimeSpan::FromDays(3));
    Settle();
    Preferences::SetString("iap_offer_save", "100000.00");
    Reopen(TimeSpan::FromHours(50));
    Settle();
    ASSERT_FALSE(BundleRotation::IsFirstOffer());
    EXPECT_EQ(Economy().Balance, 0);
    Step(24 * 3600);
    Settle();
    EXPECT_EQ(Economy().Balance, 5'500'000 + 100'000);
    EXPECT_EQ(Text("PurchaseStatusPopupView/title"), "Thank you!");
    EXPECT_THAT(Events("iap_small_bundle_buy"), SizeIs(1));
    EXPECT_THAT(Events("iap_mp1_buy"), SizeIs(1));
}

TEST_F(PurchasesTest, ASecondDeliveryDoesNotLengthenTheSevenDays) {
    TestStore::SetBehaviour(StoreRequest::Confirm, Behaviour::StaySilent);
    Buy("noAdsSevenDays");
    const UtcTime end = Ads().NoPurchasedAdsEndTime();
    KillAndReopen(TimeSpan::FromDays(2));
    Settle();
    EXPECT_EQ(Ads().NoPurchasedAdsEndTime(), end);
    EXPECT_THAT(Events("inapp_purchased"), ElementsAre(HasSubstr(R"("inAppPurchasesNum":0)")));
}

TEST_F(PurchasesTest, WhatTheDiskRefusesIsNotConfirmedAndComesLater) {
    AllowLog("");
    ExpectEachProductOnce([this](std::string_view key) {
        const auto state = [] {
            return std::tuple(Economy().TicketsBalance, ThingsOwned(), Ads().PurchasedNoAds(), Ads().IsLifetimeNoAds(),
                              Shop().Bundles().CurrentBundle(), BundleRotation::IsFirstOffer());
        };
        const auto before = state();
        Order(key);
        {
            const FullDisk full(0);
            Step();
        }
        Settle();
        EXPECT_EQ(state(), before);
        Step(61);
        Settle();
    });
}

TEST_F(PurchasesTest, ABundleComesWithoutAThingThatTheCataloguesLack) {
    ExpectLog("aircraft_nowhere");
    std::vector<std::string>& aircraft = Settings::BundleValuesContainer->Items[0]->aircraftIDs;
    aircraft.push_back("aircraft_nowhere");
    Buy("Bundle1");
    aircraft.pop_back();
    EXPECT_EQ(ThingsOwned(), 2u);
    EXPECT_TRUE(Shop().Bundles().IsOwned(1));
    const auto car = Items::Instance().GetOwnedCars().at(0);
    EXPECT_EQ(car->MotorType, "S+");
    EXPECT_THAT(Settings::carValuesContainer->Items, Not(Contains(car)));
}

TEST_F(PurchasesTest, ARestoreBringsBundlesAndTheLifetimeBackButNoPacks) {
    using enum RestorePurchasesResult;
    Buy("softCurrenciesBig");
    EXPECT_EQ(Restore(), NothingToRestore);
    Buy("Bundle1");
    Buy("noAdsLifetime");
    ASSERT_TRUE(Economy().ClearAllData(true));
    Ads().ResetPurchasedNoAds();
    ASSERT_EQ(ThingsOwned(), 0u);
    for (int again = 0; again < 2; ++again) {
        EXPECT_EQ(Restore(), Restored);
        EXPECT_EQ(Economy().Balance, 5'500'000);
        EXPECT_EQ(ThingsOwned(), 2u);
        EXPECT_TRUE(Ads().IsLifetimeNoAds());
    }
}

TEST_F(PurchasesTest, ARestoreDoesNotBringTheTicketsThatAWipeHasKept) {
    const auto ticketsAfterWipeAndRestore = [this](bool keepsTickets, int wipes = 1) {
        for (int i = 0; i < wipes; ++i)
            EXPECT_TRUE(Economy().ClearAllData(!keepsTickets));
        Reopen();
        Settle();
        Restore();
        EXPECT_EQ(Economy().Balance, 5'500'000);
        EXPECT_EQ(ThingsOwned(), 2u);
        return Economy().TicketsBalance;
    };
    Buy("Bundle1");
    Economy().SpendFromTicketsBalance(2, "test");
    EXPECT_EQ(ticketsAfterWipeAndRestore(true), 4);
    EXPECT_EQ(ticketsAfterWipeAndRestore(true, 2), 4);
    EXPECT_EQ(ticketsAfterWipeAndRestore(false), 6);
    EXPECT_EQ(ticketsAfterWipeAndRestore(true), 6);
}

TEST_F(PurchasesTest, ABundleBringsItsThingsIntoASaveThatLacksTheirRows) {
    auto& database = Database();
    database.ExecuteCommand("DELETE FROM REAL_ESTATE_TABLE WHERE NOT AVAILABLE_PURCHASE");
    database.ExecuteCommand("DELETE FROM ISLANDS_TABLE WHERE NOT CAN_BE_BOUGHT");
    Reopen();
    Settle();
    ExpectEachProductOnce([this](std::string_view key) { Buy(key); });
    Reopen();
    EXPECT_EQ(Items::Instance().GetIslandCount(), 1);
    EXPECT_THAT(Economy().GetRealEstate().OwnedBuildings(),
                ElementsAre(Pointee(Property(&RealEstateBuildingInfo::IsFullyImproved, true))));
}

TEST_F(PurchasesTest, OnlyTheCommitOfAGrantWaitsForTheDisk) {
    constexpr int Normal = 1;
    constexpr int Full = 2;
    const auto synchronous = [] { return Database().ExecuteScalar<int>("PRAGMA synchronous"); };
    std::vector<int> atGrants;
    const auto listener = Economy().OnTicketsBalanceChanged.Subscribe([&](int) { atGrants.push_back(synchronous()); });
    for (const char* key : {"AdTicketsBig", "Bundle1"}) {
        Buy(key);
        EXPECT_EQ(synchronous(), Normal);
    }
    Economy().OnTicketsBalanceChanged.Unsubscribe(listener);
    EXPECT_THAT(atGrants, ElementsAre(Full, Full));
}

TEST_F(PurchasesTest, APackThatArrivesDuringARestoreIsGranted) {
    Order("AdTicketsBig");
    EXPECT_TRUE(Store().Restore());
    EXPECT_FALSE(Store().Restore([](auto) { ADD_FAILURE(); }));
    Settle();
    EXPECT_EQ(Economy().TicketsBalance, 75);
}

TEST_F(PurchasesTest, BuyingABundleThatAWipeTookRestoresIt) {
    ExpectLog("DuplicateTransaction");
    Buy("Bundle4");
    ASSERT_TRUE(Economy().ClearAllData(true));
    Store().BuyProduct(Product("Bundle4"));
    Settle();
    EXPECT_EQ(ThingsOwned(), 3u);
    EXPECT_EQ(Text("PurchaseStatusPopupView/title"), "Already paid for");
}

TEST_F(PurchasesTest, ARestoreThatFailsTellsItsCallerAndNobodyElse) {
    using enum RestorePurchasesResult;
    AllowLog("Purchases fetch failed");
    TestStore::SetBehaviour(StoreRequest::FetchPurchases, Behaviour::Fail);
    EXPECT_EQ(Restore(), Failed);
    Store().Restore();
    Settle();

    TestStore::SetBehaviour(StoreRequest::FetchPurchases, Behaviour::StaySilent);
    std::optional<RestorePurchasesResult> late;
    Store().Restore([&](auto result) { late = result; });
    Step(31);
    EXPECT_EQ(late, Failed);

    SetOnline(false);
    EXPECT_EQ(Restore(), Offline);
    SetOnline(true);
    EXPECT_EQ(Restore(), NotReady);
    EXPECT_FALSE(IsShown("PurchaseStatusPopupView"));
}

TEST_F(PurchasesTest, TheStoreIsTriedUntilItIsThere) {
    SetOnline(false);
    AllowLog("");
    Reopen();
    Reconnect();
    EXPECT_FALSE(Store().IsInitialized());
    SetOnline(true);
    for (const StoreRequest request :
         {StoreRequest::Connect, StoreRequest::FetchProducts, StoreRequest::FetchPurchases}) {
        TestStore::SetBehaviour(request, Behaviour::Fail);
        Reconnect();
        EXPECT_FALSE(Store().IsInitialized());
        TestStore::SetBehaviour(request, Behaviour::Answer);
    }
    Reconnect();
    EXPECT_TRUE(Store().IsInitialized());
    EXPECT_THAT(Events("noads_entitlement_state"), SizeIs(2)) << "one for each run";
}

TEST_F(PurchasesTest, AStoreThatWasSilentOnceIsTriedAgain) {
    AllowLog("Store disconnected");
    for (const auto request : {StoreRequest::Connect, StoreRequest::FetchProducts, StoreRequest::FetchPurchases}) {
        TestStore::SetBehaviour(request, Behaviour::StaySilent);
        TestStore::Disconnect();
        Wait(10);
        TestStore::SetBehaviour(request, Behaviour::Answer);
        Wait(600);
        EXPECT_TRUE(Store().IsInitialized());
    }
}

// The order waited for the next start.
TEST_F(PurchasesTest, APaidOrderIsAskedForUntilTheStoreDeliversIt) {
    AllowLog("");
    for (const Behaviour behaviour : {Behaviour::Fail, Behaviour::StaySilent}) {
        const int tickets = Economy().TicketsBalance;
        Order("adTicketsSmall");
        {
            const FullDisk full(0);
            Step();
        }
        TestStore::SetBehaviour(StoreRequest::FetchPurchases, behaviour);
        Wait(70);
        EXPECT_EQ(Economy().TicketsBalance, tickets);
        TestStore::SetBehaviour(StoreRequest::FetchPurchases, Behaviour::Answer);
        Wait(70);
        EXPECT_GT(Economy().TicketsBalance, tickets);
    }
}

// The screen was held for three minutes, and the product could not be bought again before the next start.
TEST_F(PurchasesTest, ADeliveryThatTheStoreDidNotHearOfIsToldAgain) {
    TestStore::SetBehaviour(StoreRequest::Confirm, Behaviour::StaySilent);
    Buy("adTicketsSmall");
    EXPECT_EQ(Economy().TicketsBalance, 5);
    TestStore::SetBehaviour(StoreRequest::Confirm, Behaviour::Answer);
    Wait(100);
    EXPECT_EQ(Text("PurchaseStatusPopupView/title"), "Thank you!");
    EXPECT_EQ(Economy().TicketsBalance, 5);
}

TEST_F(PurchasesTest, AStoreThatConfirmsTwiceHasSoldOnce) {
    std::optional<Platform::Order> order;
    StoreClient::Notifications().orderPending.Subscribe([&](const Platform::Order& paid) { order = paid; });
    Buy("adTicketsSmall");
    StoreClient::Notifications().orderConfirmed.Raise(*order, std::nullopt);
    EXPECT_EQ(GameData::InAppPurchasesNum, 1);
}

TEST_F(PurchasesTest, TheRemovalOfAdvertsReportsItsStages) {
    Buy("noAdsLifetime");
    const auto stage = [](const std::string& name, int entitled) {
        return HasSubstr(R"("stage":")" + name + R"(","failureReason":"","entitlementAfter":)" +
                         std::to_string(entitled));
    };
    EXPECT_THAT(Events("noads_purchase_stage"),
                ElementsAre(stage("click", 0), stage("pending", 0), stage("granted", 1), stage("confirm_ok", 1)));
    EXPECT_THAT(Events("noAdsLifetime"),
                ElementsAre(HasSubstr("_remove_ads_pressed"), HasSubstr("_transaction_started"),
                            HasSubstr("_purchase_initiated")));
}

}  // namespace
}  // namespace Korvane::Tessivar::Game
