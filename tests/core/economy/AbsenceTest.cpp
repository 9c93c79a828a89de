// What a long absence pays, for every kind of income.
#include "business/bank/BankBusiness.h"
#include "business/fleet/FleetBusiness.h"
#include "business/sport/FootballBusiness.h"
#include "core/config/EnumNames.h"
#include "tests/business/clothing/ClothingBrands.h"
#include "tests/support/MarketsTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;

namespace {

class AbsenceTest : public MarketsTest {
public:
    struct Income {
        std::string name;
        std::function<void()> arrange;
    };

    template <class Business = IBusiness>
    static std::shared_ptr<Business> Found(BusinessType type, int variant = 0) {
        return std::dynamic_pointer_cast<Business>(BusinessKind::Get(type).Found(variant, "Away", 0));
    }
    static void Own(const std::string& sql) {
        ASSERT_EQ(Database().ExecuteCommand(sql), 1);
        Economy().ReloadInfo();
    }
    static void OwnHouse(int price) {
        Own(FormatInvariant("UPDATE REAL_ESTATE_TABLE SET IS_OWNED = 1, PRICE = {0} WHERE ID = 1", price));
    }
    static void OwnShares(int lots) {
        Own(
            FormatInvariant("UPDATE STOCKS_TABLE SET LOTS_COUNT = {0}, SOLD_LOTS_COUNT = {0}, DECLARED_PRICE = 100, "
                            "LAST_PRICES = '100' WHERE ID = 1",
                            lots));
    }
    static void SignContracts() {
        const auto club = Found<FootballBusiness>(BusinessType::SportClub);
        const FootballAdContract& extended = *club->Data().AdContracts.at(0);
        ASSERT_TRUE(club->ExtendContract(extended) && club->ConcludeContract(extended));
        ASSERT_TRUE(club->ConcludeContract(*club->Data().AdContracts.at(1)));
    }

    /// Each business as it opens, and whatever earns in a way of its own.
    static std::vector<Income> All() {
        using enum BusinessType;
        const auto buyCars = [](BusinessType type) {
            const auto fleet = Found<FleetBusiness>(type);
            ASSERT_TRUE(fleet->AddNewCars(fleet->Values().Cars.front(), 2));
        };
        std::vector<Income> incomes = {
            {"large factory", [] { Found(Factory, 1); }},
            {"growing bank", [] { ASSERT_TRUE(Found<BankBusiness>(Bank)->StartUpgrade()); }},
            {"taxis", [=] { buyCars(Taxi); }},
            {"lorries", [=] { buyCars(Transportation); }},
            {"advertising contracts", SignContracts},
            {"collection", [] { ASSERT_TRUE(LaunchPerfectCollection(*OwnClothingBrand())); }},
            {"rent, simple tax", [] { OwnHouse(1'000'000); }},
            {"rent, regular tax", [] { OwnHouse(20'000'000); }},
            {"dividends, simple tax", [] { OwnShares(1'000); }},
            {"dividends, regular tax", [] { OwnShares(1'000'000); }}};
        for (const auto& [type, kind] : BusinessKind::All())
            incomes.push_back({NameOf(type), [type = type] { Found(type); }});
        return incomes;
    }

    void Begin(const Income& income) {
        ASSERT_TRUE(Economy().ClearAllData(true));
        BalanceCounter::SetTaxSystemActiveState(true);
        Economy().SetBalance(1e9);
        // The budget of a collection is drawn.
        Random::Seed(1);
        income.arrange();
        Economy().SetBalance(0);
    }
    /// Dividends go by the price that the player finds: they count here as if it had not moved.
    static double Earned() {
        return Economy().Balance * (Stocks().Owned().empty() ? 1 : 100 / Stocks().Owned().front()->CurrentPrice);
    }
    /// Of a player who looks in every hour and does nothing, until all has stopped that ever stops.
    static double BestDay() {
        std::vector<double> balances{Earned()};
        double best = -INFINITY;
        for (int hour = 1; hour <= 96; ++hour) {
            Clock::Advance(TimeSpan::FromHours(1));
            Economy().AddIncome(true);
            Economy().AddStockIncome(true);
            Economy().OnGlobalTick.Raise();
            balances.push_back(Earned());
            if (hour >= 24) best = std::max(best, balances.back() - balances[balances.size() - 25]);
        }
        return best;
    }
};

// Only the last 24 hours were looked at, and what had stopped earning before them got nothing.
TEST_F(AbsenceTest, StayingAwayLongerPaysNoLessThanADayAndNoMoreThanTheBestDay) {
    // Without cars, contracts, buildings or sales, these have nothing that pays by the hour.
    const std::set<std::string> idle = {"Taxi", "Transportation", "SportClub", "Construction", "CarDealership"};
    for (const Income& income : All()) {
        SCOPED_TRACE(income.name);
        Begin(income);
        const double best = BestDay();
        const auto earnedAfter = [&](int days) {
            Begin(income);
            Reopen(TimeSpan::FromDays(days));
            return Earned();
        };
        const double oneDay = earnedAfter(1);
        EXPECT_EQ(oneDay == 0, idle.contains(income.name));
        // The seconds that a start takes.
        const double slack = std::abs(oneDay) * 1e-4;
        for (const int days : {2, 3, 4, 10}) {
            const double earned = earnedAfter(days);
            EXPECT_GE(earned, oneDay - slack) << days << " days";
            EXPECT_LE(earned, best + slack) << days << " days";
        }
    }
}

TEST_F(AbsenceTest, WhatStoppedIsPaidAndTaxedOnceAndNeverFromBeforeThePlayerLeft) {
    constexpr double Rent = 20'000'000 * 0.0158;
    Begin({"rent", [] { OwnHouse(20'000'000); }});
    Reopen(TimeSpan::FromHours(66));
    Reopen(TimeSpan::FromDays(5));
    Reopen(TimeSpan::FromDays(5));
    const double hours = 24 + 6 - 1.0 / 60;
    EXPECT_NEAR(Economy().Balance, Rent * hours, Rent / 3600);
    EXPECT_NEAR(Estate().AmountDue(), 0.09 * Economy().Balance + 0.36 * 20'000'000, 0.1);
    EXPECT_EQ(Estate().Status(), BusinessStatus::Stopped);
}

// The tick ended the booster and the contracts, and the step that came through later no longer knew of them.
TEST_F(AbsenceTest, StepThatWasRefusedPaysTheSameLater) {
    const Income mixed{"mixed", [] {
                           OwnHouse(20'000'000);
                           ASSERT_TRUE(Found(BusinessType::Shop)->SetIsBoosterActive(true));
                           ASSERT_TRUE(Found<BankBusiness>(BusinessType::Bank)->StartUpgrade());
                           SignContracts();
                       }};
    AllowLog("refused");
    for (const int hours : {7, 100}) {
        SCOPED_TRACE(hours);
        Begin(mixed);
        Reopen(TimeSpan::FromHours(hours) + TimeSpan::FromSeconds(4));
        const double due = Economy().Balance;

        Begin(mixed);
        Database().ExecuteCommand(
            "CREATE TRIGGER REFUSE BEFORE UPDATE OF SAVED_TIME_STAMP ON PLAYER_TABLE "
            "BEGIN SELECT RAISE(ABORT, 'refused'); END");
        Reopen(TimeSpan::FromHours(hours));
        for (int second = 0; second < 3; ++second)
            Step(1);
        EXPECT_EQ(Economy().Balance, 0);
        Database().ExecuteCommand("DROP TRIGGER REFUSE");
        Step(1);
        EXPECT_NEAR(Economy().Balance, due, 1);
        for (const auto& business : Economy().GetBusinessList())
            EXPECT_FALSE(business->IsBoosterActive()) << "the tick goes on";
    }
}

}  // namespace
