// The device sleeps, or its clock is set, while the game stays open.
#include "business/airline/AirlinesBusiness.h"
#include "business/bank/BankBusiness.h"
#include "business/construction/ConstructionBusiness.h"
#include "business/dealer/CarDealerBusiness.h"
#include "business/framework/Booster.h"
#include "business/framework/BusinessKind.h"
#include "business/it/ITBusiness.h"
#include "business/it/ITProjectsContainer.h"
#include "business/shop_factory/ShopBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "business/super/SuperBusiness.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "engine/time/Clock.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/taxes/TaxesManager.h"
#include "residence/Residence.h"
#include "save/GameData.h"
#include "tests/business/clothing/ClothingBrands.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class ClockChangeTest : public EconomyTest {
public:
    ClockChangeTest() {
        Start();
        Economy().SetBalance(1e6);
        shop = BusinessKind::Open(BusinessType::Shop, 0, "Maple & Co.");
        plainIncome = shop->GetIncome(false);
        Economy().AddIncome(false);
    }

    /// What the next frame pays after the clock has jumped.
    double EarnedBy(double hours) {
        const double before = Economy().Balance;
        Clock::Set(Clock::UtcNow() + TimeSpan::FromHours(hours));
        Step(1);
        return Economy().Balance - before;
    }

    /// The object of this run; founded when the player has none.
    template <class Business>
    static Business& The(BusinessType type) {
        for (const auto& business : Economy().GetBusinessList()) {
            if (business->GetBusinessType() == type) return dynamic_cast<Business&>(*business);
        }
        return dynamic_cast<Business&>(*BusinessKind::Get(type).Found(0, "Early", 0));
    }

    std::shared_ptr<IBusiness> shop;
    double plainIncome = 0;
};

// The tick switched the booster off first, and its hours were paid without it.
TEST_F(ClockChangeTest, BoosterThatEndedDuringASleepIsPaid) {
    ASSERT_TRUE(shop->SetIsBoosterActive(true));
    const Booster booster = Booster::OfBusiness({});
    EXPECT_NEAR(EarnedBy(10) / plainIncome, 10 + booster.share * booster.duration.TotalHours(), 0.01);
    EXPECT_FALSE(shop->IsBoosterActive());
}

TEST_F(ClockChangeTest, RunningBoostersPayWhatTheyShowAfterTheClockWentBack) {
    ASSERT_TRUE(shop->SetIsBoosterActive(true));
    ASSERT_TRUE(Economy().StartBooster());
    EXPECT_NEAR(EarnedBy(-48), 0, 0.01);
    const double shown = shop->GetIncome(false);
    EXPECT_GT(shown, 2 * plainIncome);
    EXPECT_LE(shop->GetBoosterRemainingTime(), Booster::OfBusiness({}).duration);
    EXPECT_LE(Economy().GetBoosterRemainingTime(), Booster::OfAll().duration);
    EXPECT_NEAR(EarnedBy(1) / shown, 1, 0.01);
}

TEST_F(ClockChangeTest, EndedBoosterStaysEndedAfterTheClockWentBack) {
    ASSERT_TRUE(Economy().StartBooster());
    EarnedBy(5);
    EarnedBy(-5);
    EXPECT_EQ(shop->GetIncome(false), plainIncome);
    const double before = Economy().Balance;
    Kill();
    Clock::Advance(TimeSpan::FromHours(6));
    Start();
    EXPECT_NEAR((Economy().Balance - before) / plainIncome, 6, 0.01);
}

// A wrong year was corrected, and an upgrade of five minutes showed 8760 hours. Some waits began anew after a day.
TEST_F(ClockChangeTest, EverythingHasAsMuchLeftAsBeforeTheClockWentBack) {
    using enum BusinessType;
    using Korvane::Tessivar::Game::CarDealership::Department;
    const auto it = [] { return &The<ITBusiness>(ITCompany); };
    const auto builder = [] { return &The<ConstructionBusiness>(Construction); };
    const auto dealer = [] { return &The<CarDealerBusiness>(CarDealership); };
    const auto club = [] { return &The<FootballBusiness>(SportClub); };
    const auto brand = [] { return &The<ClothingBrandBusiness>(ClothingBrand); };
    const auto bank = [] { return &The<BankBusiness>(Bank); };
    const auto until = [](UtcTime end) { return end - Clock::UtcNow(); };

    Economy().SetBalance(1e14);
    BalanceCounter::SetTaxSystemActiveState(true);
    builder();
    Database().ExecuteCommand("UPDATE BUILDING_COMPANIES_TABLE SET MAX_OPENED_BUILDING_ID = 5");
    Database().ExecuteCommand("UPDATE REAL_ESTATE_TABLE SET IS_OWNED = 1, PRICE = 20000000 WHERE ID = 1");
    Economy().ReloadInfo();
    ASSERT_TRUE(LaunchPerfectCollection(*OwnClothingBrand()));
    ASSERT_TRUE(The<ShopBusiness>(Shop).StartUpgrade());
    ASSERT_TRUE(it()->BeginRaisingOffice(1));
    ASSERT_TRUE(it()->AccelerateProject(Settings::ITProjectsContainer->itProjects.front()));
    ASSERT_TRUE(it()->StartProject(Settings::ITProjectsContainer->itProjects.front(), it()->Employees()));
    const auto& house = Settings::ConstructionBuildings->projects.front();
    ASSERT_TRUE(builder()->RefillAndBuild(house, [&] { return builder()->StartProject(house); }));
    ASSERT_TRUE(builder()->SpeedUpProject(builder()->GetProjects().at(0)));
    ASSERT_TRUE(builder()->RerollUniqueProject() && builder()->StartUniqueProject());
    ASSERT_TRUE(builder()->RefillAndBuild(builder()->UniqueProject().Stage(0),
                                          [&] { return builder()->StartUniqueProjectStage(); }));
    ASSERT_TRUE(builder()->BoostUniqueProjectStage());
    ASSERT_TRUE(dealer()->StartRaising(Department::Service, 0) && dealer()->RefreshUsedCarMarket());
    ASSERT_TRUE(std::ranges::any_of(UsedCarMarket::Cards(dealer()->Market().UsedCars()),
                                    [&](const auto& card) { return dealer()->BuyCar(card); }));
    ASSERT_TRUE(dealer()->OwnedCars().at(0)->TryStartSelling());
    ASSERT_TRUE(club()->StartChampionship(club()->Data().GetChampionship(0)));
    ASSERT_TRUE(club()->ConcludeContract(*club()->Data().AdContracts.at(0)));
    ASSERT_TRUE(Economy().BuySlot(Settings::additionalSlotsContainer->Slots().front()));
    ASSERT_TRUE(Residence::Buy(Settings::ResidenceContainer->ResidencesInfo.front()));
    ASSERT_TRUE(Residence::Owned()->ResidenceStaff().Expand(ExpandType::Small));
    ASSERT_TRUE(bank()->StartUpgrade());
    ASSERT_TRUE(Economy().StartBooster());
    GameData::SetAllTaxesPaidDateTime(Clock::UtcNow());

    struct Countdown {
        const char* name;
        std::function<TimeSpan()> left;
        TimeSpan length = left();
    };
    const Countdown countdowns[] = {
        {"upgrade", [] { return The<ShopBusiness>(Shop).GetRemainingTime(); }},
        {"office", [&] { return it()->GetRemainingTime(); }},
        {"IT project", [&] { return it()->ActiveProjects().at(0)->Work().TimeLeft(); }},
        {"building", [&] { return builder()->GetProjects().at(0)->TimeLeft(); }},
        {"unique deadline", [&] { return until(builder()->UniqueProject().StatusEndTime); }},
        {"unique stage", [&] { return until(builder()->UniqueProject().EndStageTime); }},
        {"reroll", [&] { return until(builder()->UniqueProject().RerollEndTime); }},
        {"service", [&] { return dealer()->Expansion(Department::Service).TimeLeft(); }},
        {"used cars", [&] { return until(dealer()->Row().CarMarketUpdateTime.AddHours(1)); }},
        {"car sale", [&] { return dealer()->OwnedCars().at(0)->Sale().TimeLeft(); }},
        {"match", [&] { return club()->Match().TimeLeft(); }},
        {"contract", [&] { return until(club()->Row().RunningContracts.at(0).ExpireTime); }},
        {"collection", [&] { return until(brand()->GetCollections().at(0).EndTime); }},
        {"next offer", [&] { return brand()->GetSlotRemainingTime(1); }},
        {"maintenance", [] { return The<AirlinesBusiness>(Airlines).GetRemainingTime(); }},
        {"payday", [&] { return until(bank()->Row().LastIncomeTime + BanksDataTable::Period); }},
        {"booster of all", [] { return Economy().GetBoosterRemainingTime(); }},
        {"staff", [] { return Residence::Owned()->ResidenceStaff().Expansion().TimeLeft(); }},
        {"business slot", [] { return Economy().GetSlotsUpgradingRemainingTime(); }},
        {"tax of a business", [&] { return brand()->PaymentTimeLeft(); }},
        {"tax of an investment", [] { return Economy().GetRealEstate().PaymentTimeLeft(); }},
        {"paying all taxes", [] { return Economy().GetTaxesManager().TimeUntilPayAll(); }}};

    double waited = 0;
    for (const auto& [hours, isOpen] : {std::pair(-24, false), {-8760, false}, {-30, true}}) {
        SCOPED_TRACE(hours);
        Step(20);
        if (!isOpen) Kill();
        Clock::Set(Clock::UtcNow() + TimeSpan::FromHours(hours));
        if (!isOpen) Start();
        Step(1);
        waited += 21;
        for (const Countdown& each : countdowns)
            EXPECT_NEAR((each.length - each.left()).TotalSeconds(), waited, 3) << each.name;
    }
}

TEST_F(ClockChangeTest, WhatWasReadyStaysReadyAfterTheClockWentBack) {
    const auto builder = [] { return &The<ConstructionBusiness>(BusinessType::Construction); };
    builder();
    Database().ExecuteCommand("UPDATE BUILDING_COMPANIES_TABLE SET MAX_OPENED_BUILDING_ID = 5");
    Economy().ReloadInfo();
    ASSERT_TRUE(builder()->RerollUniqueProject());
    GameData::SetAllTaxesPaidDateTime(Clock::UtcNow());
    for (const double hours : {5, -6}) {
        EarnedBy(hours);
        EXPECT_TRUE(builder()->UniqueProject().CanReroll()) << hours;
        EXPECT_TRUE(Economy().GetTaxesManager().IsEnoughTimeToPayAllTaxes()) << hours;
    }
}

// What it had stopped stayed stopped until the next start, and its penalty stayed owed for good.
TEST_F(ClockChangeTest, WhatAClockAheadHasStoppedEarnsAgainWhenItIsRight) {
    Economy().SetBalance(1e12);
    BalanceCounter::SetTaxSystemActiveState(true);
    OwnClothingBrand();
    Database().ExecuteCommand("UPDATE REAL_ESTATE_TABLE SET IS_OWNED = 1, PRICE = 20000000 WHERE ID = 1");
    Economy().ReloadInfo();
    for (const bool isClosed : {false, true}) {
        for (const auto& [hours, status] : {std::pair(240, BusinessStatus::Stopped), {-240, BusinessStatus::Active}}) {
            if (isClosed) Kill();
            Clock::Set(Clock::UtcNow() + TimeSpan::FromHours(hours));
            if (isClosed) Start();
            Step(1);
            Step(1);
            EXPECT_EQ(The<ClothingBrandBusiness>(BusinessType::ClothingBrand).Status(), status) << hours;
            EXPECT_EQ(Economy().GetRealEstate().Status(), status) << hours;
            EXPECT_EQ(Economy().GetRealEstate().Penalty() > 0, status == BusinessStatus::Stopped) << hours;
        }
    }
}

// The clock was set back between two runs, and the stage took its full length again.
TEST_F(ClockChangeTest, PaidSpeedUpOutlivesAClockThatWentBackWhileTheGameWasClosed) {
    const auto hotels = [] { return &The<SuperBusiness>(BusinessType::HotelIndustry); };
    Economy().SetBalance(1e12);
    ASSERT_TRUE(hotels()->StartUpgrade());
    EarnedBy(2);
    ASSERT_TRUE(hotels()->BoostExpandTime());
    for (const double hours : {-3, -8760}) {
        const TimeSpan left = hotels()->GetRemainingTime();
        Kill();
        Clock::Set(Clock::UtcNow() + TimeSpan::FromHours(hours));
        Start();
        Step(1);
        EXPECT_NEAR(hotels()->GetRemainingTime().TotalSeconds(), left.TotalSeconds(), 20) << hours;
    }
}

}  // namespace
