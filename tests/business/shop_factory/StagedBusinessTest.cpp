/*
 * Checks the rules of shops and factories without their screens: income during absence, boosters,
 * upgrades, renaming, taxes, merger conditions and reading saved rows. A test opens a business,
 * moves the clock and lets the economy book the income, then compares the balance with a sum
 * worked out by hand from the hourly rate. Booking starts from the last booking, so many tests
 * book once before they measure. The save is part of it too: some tests restart the game, one
 * makes the commit fail.
 */
#include "business/framework/Booster.h"
#include "business/mergers/ConditionContainer.h"
#include "business/shop_factory/FactoryBusiness.h"
#include "business/shop_factory/ShopBusiness.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "save/Connection.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using Korvane::Tessivar::DataBase::Connection;

namespace {

// Hourly income of the smallest shop in its first stage.
constexpr double PerHour = 102.06;
// One stage more raises the income by 35 percent, to about 137.78 per hour.
constexpr double NextPerHour = PerHour * 1.35;

class StagedBusinessTest : public EconomyTest {
public:
    StagedBusinessTest() {
        Start();
        Economy().SetBalance(1e6);
    }

    // The class asked for picks the kind to open. The result is null if the opening was refused,
    // for example for lack of money.
    template <class Business = ShopBusiness>
    static std::shared_ptr<Business> Open(int size = 0) {
        const BusinessType type = std::is_same_v<Business, ShopBusiness> ? BusinessType::Shop : BusinessType::Factory;
        return std::dynamic_pointer_cast<Business>(BusinessKind::Open(type, size, "Maple & Co."));
    }
};

TEST_F(StagedBusinessTest, AbsenceIsPaidInParts) {
    // Expected sums count hours at each rate. An upgrade that ends within one hour pays 5 minutes
    // at 102.06 and 55 at 137.78, about 134.80. A booster in 10 hours makes 6 × 2 + 4 = 16 hours'
    // worth. With both, the 5 minutes before the new stage count double as 2/12 of an hour, and
    // the other 16 - 2/12 run at the new rate. After 30 days only the last 24 hours are paid, all
    // of them at the new rate.
    struct Case {
        const char* name;
        bool upgrades;
        bool hasBooster;
        TimeSpan away;
        double earned;
    };
    // The first stage takes 5 minutes, the booster doubles for 6 hours, and 24 hours are paid at most.
    const Case cases[] = {
        {"nothing happened", false, false, TimeSpan::FromHours(10), 10 * PerHour},
        {"an upgrade ended", true, false, TimeSpan::FromHours(1), PerHour / 12 + NextPerHour * 11 / 12},
        {"an upgrade goes on", true, false, TimeSpan::FromMinutes(3), PerHour / 20},
        {"an upgrade ended weeks ago", true, false, TimeSpan::FromDays(30), 24 * NextPerHour},
        {"the booster ended", false, true, TimeSpan::FromHours(10), 16 * PerHour},
        {"both", true, true, TimeSpan::FromHours(10), 2 * PerHour / 12 + NextPerHour * (16 - 2.0 / 12)},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        const auto shop = Open();
        if (each.upgrades) shop->OpenNewPoints();
        ASSERT_EQ(shop->IsUpdating(), each.upgrades);
        if (each.hasBooster) shop->StartBoosterTimer();
        EXPECT_NEAR(EarnedAfter(each.away), each.earned, 1e-6 * each.earned);
        EXPECT_NEAR(shop->GetAllTimeIncome(), each.earned, 1e-6 * each.earned);
        // The booster may be looked at only after a step. For absences up to 6 hours the check
        // below holds anyway.
        Step(1);
        EXPECT_FALSE(shop->IsBoosterActive() && each.away > TimeSpan::FromHours(6));
        // Each case needs to be the only source of income, so its shop goes before the next is
        // opened.
        Economy().CloseBusiness(shop);
    }
}

// The wall clock was taken for the time: a night brought an hour more or less when summer time began or ended.
TEST_F(StagedBusinessTest, HoursCountAlsoWhenTheClockIsChanged) {
    Clock::SetTimeZone("Europe/Berlin");
    const auto shop = Open();
    // In Berlin the clocks change in the night after each of these evenings, at 1:00 UTC, so 10
    // hours from 20:00 UTC span the change.
    for (const UtcTime evening : {UtcTime(2027, 3, 27, 20), UtcTime(2027, 10, 30, 20)}) {
        SCOPED_TRACE(evening.Month());
        Clock::Set(evening);
        // Books everything up to the evening just set, so that the next measurement starts there
        // and not at the time before the clock was moved.
        Economy().AddIncome(false);
        EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10)), 10 * PerHour, 1e-3);
        Clock::Set(evening);
        Economy().AddIncome(false);
        EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(30)), 24 * PerHour, 1e-3);

        // The game stays open, and the hour from two to three comes twice in autumn.
        Clock::Set(evening);
        Economy().AddIncome(false);
        const double before = Economy().Balance;
        // Ten hours are booked in 600 single minutes, and a repeated or skipped local hour would
        // show as a whole hour's pay. The tolerance is one minute's income, about 1.70.
        for (int minute = 0; minute < 10 * 60; ++minute) {
            Clock::Advance(TimeSpan::FromMinutes(1));
            Economy().AddIncome(false);
        }
        EXPECT_NEAR(Economy().Balance - before, 10 * PerHour, PerHour / 60 + 1e-3);
    }
}

TEST_F(StagedBusinessTest, BoosterOfAllBusinessesCountsForItsHours) {
    const auto shop = Open();
    Economy().AddIncome(false);
    SettingsContainer::SetIsBoosterEnabled(true);
    Economy().SetBoosterStartTime();
    const double raise = Booster::OfAll().share;
    EXPECT_NEAR(shop->GetIncome(false), PerHour * (1 + raise), 1e-4);
    // The raise lasts 4 of the 10 hours, so its share is added four times: a share of 0.5 would
    // give 12 hours' worth.
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10)), PerHour * (10 + 4 * raise), 1e-3);
}

TEST_F(StagedBusinessTest, StageBringsWhatItPromisedUnderTheSameBoosters) {
    const auto shop = Open();
    ASSERT_TRUE(shop->StartBoosterTimer() && Economy().StartBooster());
    // The growth is read while both boosters run, and the new stage is measured under the same
    // two. A growth worked out from the bare income would fall short here.
    const double promised = shop->GetIncome(false) + shop->GetExpectedGrowth();
    ASSERT_TRUE(shop->OpenNewPoints() && shop->SkipExpandTime());
    EXPECT_NEAR(shop->GetIncome(false), promised, 0.01);
}

// The stage had risen in memory, and the same hours were paid again at its income.
TEST_F(StagedBusinessTest, StepThatWasNotSavedChangesNothing) {
    const auto shop = Open();
    ASSERT_TRUE(shop->OpenNewPoints());
    Economy().AddIncome(false);
    const double before = Economy().Balance;
    bool isDiskFull = true;
    // Throws at the COMMIT, after the other statements of the step have run, so that the whole
    // step has to be undone both in the save and in memory.
    const auto disk = Connection::Executing().Subscribe([&](std::string_view sql) {
        if (isDiskFull && sql == "COMMIT") throw std::runtime_error("the disk is full");
    });
    ExpectLog("the disk is full");
    Clock::Advance(TimeSpan::FromHours(1));
    Economy().AddIncome(false);
    EXPECT_EQ(shop->GetCurrentStage(), 1);
    EXPECT_EQ(Economy().Balance, before);
    EXPECT_EQ(Events("shop_new_stage_reached"), 0);

    isDiskFull = false;
    // No time has passed since the failed attempt, so the whole hour is still owed: 5 minutes at
    // the old rate and 55 at the new, paid once.
    Economy().AddIncome(false);
    EXPECT_EQ(shop->GetCurrentStage(), 2);
    EXPECT_NEAR(Economy().Balance - before, PerHour / 12 + NextPerHour * 11 / 12, 1e-4);
    EXPECT_EQ(Events("shop1_new_stage_reached"), 1);
    // The handler refers to a local variable and the connection's event outlives this test, so it
    // must be taken off before the function ends.
    Connection::Executing().Unsubscribe(disk);
}

TEST_F(StagedBusinessTest, WaitIsSkippedOnlyWhileItRuns) {
    const auto shop = Open();
    Economy().SetTicketBalance(2);
    shop->SkipExpandTimeForTickets();
    EXPECT_EQ(Economy().TicketsBalance, 2) << "nothing is being built";
    ASSERT_TRUE(shop->OpenNewPoints());
    // The first call finishes the stage and costs one of the two tickets; the second finds nothing
    // being built and costs none.
    shop->SkipExpandTimeForTickets();
    shop->SkipExpandTimeForTickets();
    EXPECT_EQ(Economy().TicketsBalance, 1);
    EXPECT_EQ(shop->GetCurrentStage(), 2);

    // An advert that was watched for a business which is closed by now.
    ASSERT_TRUE(shop->OpenNewPoints());
    // The shop is closed in the middle of its next upgrade. Neither the skip nor the booster may
    // touch it afterwards, and ten minutes of steps must not finish the stage either.
    Economy().CloseBusiness(shop);
    shop->SkipExpandTime();
    shop->StartBoosterTimer();
    Step(600);
    EXPECT_EQ(shop->GetCurrentStage(), 2);
    EXPECT_FALSE(shop->IsBoosterActive());
    EXPECT_EQ(Events("shop_new_stage_reached"), 1);
}

TEST_F(StagedBusinessTest, RenamingCostsAShareOfTheInvestment) {
    const auto shop = Open();
    const double price = 4899 * 0.05;
    // Five percent of 4899 is 244.95. One cent less is refused and the exact amount is enough,
    // which leaves 0.
    Economy().SetBalance(price - 0.01);
    EXPECT_FALSE(shop->ChangeName("Birch"));
    EXPECT_EQ(shop->GetName(), "Maple & Co.");
    Economy().SetBalance(price);
    // An empty name is refused even with the price at hand, and it must cost nothing, as the next
    // call needs the full amount.
    EXPECT_FALSE(shop->ChangeName(""));
    // Quotes and semicolons in a name must be stored as plain text and come back unchanged after
    // the restart.
    EXPECT_TRUE(shop->ChangeName("Robert'); DROP TABLE PLAYER_TABLE; --"));
    EXPECT_EQ(Economy().Balance, 0);
    Restart();
    Start();
    EXPECT_EQ(Economy().GetBusinessList().at(0)->GetName(), "Robert'); DROP TABLE PLAYER_TABLE; --");
}

TEST_F(StagedBusinessTest, ReadsOldAndDamagedRows) {
    // Writes a row of stage 3 in the midst of an upgrade, leaving open only the kind, the size and
    // the time column. It returns the row's id, which is used below to read the first one again.
    const auto insert = [](int type, int level, std::int64_t timeLeft) {
        return Database().ExecuteInsert(
            "INSERT INTO SHOPS_FACTORIES_TABLE (TITLE, TYPE, STAGE, LEVEL, CAPITALIZATION, IS_UPDATING, TIME_LEFT, "
            "BOOSTER_TIME_LEFT, IS_BOOSTER_ACTIVE, ALL_TIME_EARNINGS, LAST_TAX_UPDATE, INSURANCE_TYPE, OPEN_TIME) "
            "VALUES ('Old', ?, 3, ?, 7000, 1, ?, 0, 0, 12.5, ?, 1, ?)",
            type, level, timeLeft, Clock::UtcNow().Ticks(), Clock::UtcNow().Ticks());
    };
    // Old rows keep the remaining milliseconds in TIME_LEFT, newer ones a point in time in ticks.
    // The small number is how the two are told apart here.
    constexpr std::int64_t TenMinutes = 600'000;
    const std::optional<int> old = insert(0, 2, TenMinutes);
    insert(1, 2, Clock::UtcNow().Ticks());
    // No shop has size 9, so this row is not loaded, but it stays in the table.
    insert(0, 9, Clock::UtcNow().Ticks());
    ExpectLog("was left in the save file");
    Restart();
    Start();

    const auto businesses = Economy().GetBusinessList();
    ASSERT_EQ(businesses.size(), 2u);
    // A cast to a reference throws if the kind is wrong, so these lines also check which class
    // each row became.
    const auto& shop = dynamic_cast<const ShopBusiness&>(*businesses[0]);
    EXPECT_NEAR(shop.GetRemainingTime().TotalMinutes(), 10, 0.2);
    EXPECT_NEAR(shop.GetAllTimeIncome(), 12.5, 1);
    const auto& factory = dynamic_cast<const FactoryBusiness&>(*businesses[1]);
    EXPECT_EQ(factory.GetMaxStage(), 50) << "every size but the small one is large";
    // Three rows although two businesses were loaded: the unreadable one is kept. The sum of 3
    // shows that the insurance column, 1 in each row, survived the rewriting.
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT COUNT(*) FROM SHOPS_FACTORIES_TABLE"), 3);
    EXPECT_EQ(Database().ExecuteScalar<int>("SELECT SUM(INSURANCE_TYPE) FROM SHOPS_FACTORIES_TABLE"), 3);
    const auto start =
        Database().ExecuteScalar<std::int64_t>("SELECT TIME_LEFT FROM SHOPS_FACTORIES_TABLE WHERE ID = ?", *old);
    EXPECT_GT(start, 10'000'000'000'000) << "written anew";
}

TEST_F(StagedBusinessTest, MergersAskForStageProfitAndSize) {
    const auto stage = std::make_shared<StageConditionContainer>();
    stage->expectedStage = 5;
    const auto size = std::make_shared<BusinessSizeConditionContainer>();
    size->size = BusinessSize::Small;
    const auto profit = std::make_shared<ProfitConditionContainer>();
    profit->expectedProfit = 1020.6;
    const auto cars = std::make_shared<CityCarsConditionContainer>();

    const auto small = Open();
    const auto medium = Open(1);
    // Two finished upgrades lift the small shop from stage 1 to stage 3.
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(small->OpenNewPoints());
        small->SkipExpandTime();
    }
    // Stage 3 of 5 gives 0.6, and the size already met does not raise it; an average would give
    // 0.8. A wrong size makes the whole progress 0, however far the stage is.
    EXPECT_NEAR(small->GetConditionProgress({stage, size}).TotalProgress(), 0.6, 1e-9);
    EXPECT_EQ(small->GetConditionProgress({stage, size}).GetProgressText(), "3/5");
    EXPECT_EQ(medium->GetConditionProgress({stage, size}).TotalProgress(), 0);
    EXPECT_EQ(medium->GetConditionProgress({size}).TotalProgress(), 0);
    EXPECT_EQ(small->GetConditionProgress({size}).TotalProgress(), 1);
    // With no conditions there is nothing left to fulfil, so the progress is complete.
    EXPECT_EQ(small->GetConditionProgress({}).TotalProgress(), 1);
    EXPECT_TRUE(small->GetConditionProgress({profit}).IsMoneyCondition());
    EXPECT_TRUE(small->CheckForComplianceBusinessRequirements({size}));
    EXPECT_FALSE(small->CheckForComplianceBusinessRequirements({size, stage}));
    // A condition that does not belong to this kind of business is an error, not a progress of 0.
    EXPECT_THROW(small->GetConditionProgress({cars}), std::out_of_range);
}

TEST_F(StagedBusinessTest, TaxesOfBothRegimes) {
    const auto shop = Open();
    // The simplified regime takes 5 percent off the income at once, so no debt builds up.
    EXPECT_DOUBLE_EQ(shop->Tax()->CalculateIncomeTakingIntoAccountTax(1000), 950);
    EXPECT_EQ(shop->Tax()->GetTaxSystemName(), "Simplified");
    Economy().CloseBusiness(shop);

    const auto factory = Open<FactoryBusiness>(1);
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10), false), 130000, 0.01);
    EXPECT_EQ(factory->Tax()->GetTaxAmount(), 0) << "the step went without tax";
    // A factory is paid in full, and the tax grows beside it as a debt: 9 percent of 130,000 is
    // 11,700. Of the 72 hours to pay, 20 have gone by, which leaves 52.
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(10), true), 130000, 0.01);
    EXPECT_NEAR(factory->Tax()->GetTaxAmount(), 11700, 0.01);
    EXPECT_EQ(factory->Tax()->GetRemainingPaymentTimeText(), "52 h 00 min");

    // Switching taxes off hides amount and rate; the setting is put back because the deadline
    // below needs it.
    SettingsContainer::SetIncludingTaxSystem(false);
    EXPECT_EQ(factory->Tax()->GetTaxAmount(), 0);
    EXPECT_EQ(factory->Tax()->GetTaxPercent(), 0);
    SettingsContainer::SetIncludingTaxSystem(true);

    // 72 hours after the last payment the income ends, and with it the debt.
    Clock::Advance(TimeSpan::FromHours(42));
    Economy().AddIncome(true);
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(18), true), 13000 * 10, 1);
    EXPECT_TRUE(factory->IsTaxPaymentExpired());
    EXPECT_EQ(factory->TaxPaymentTimeLeftText(), "Tax overdue");
    EXPECT_EQ(factory->Tax()->GetRemainingPaymentTimeText(), "Tax overdue");
    factory->ResetTax();
    EXPECT_EQ(factory->Tax()->GetTaxAmount(), 0);
    EXPECT_FALSE(factory->IsTaxPaymentExpired());
}

}  // namespace
