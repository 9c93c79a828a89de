/*
 * Tests the framework beneath the businesses with a small one of its own, Depot, which earns by
 * the hour, can be upgraded and gives lessons. Depot stores its rows in the tables of the fleets.
 * The tests check how income is divided where a wait ends, how a failed operation is undone in
 * memory, database and balance, and what happens to rewards and child rows when a period or the
 * business is over. Changes to the row go through Change(), Buy() or Collect(), which report by
 * their result whether they took effect.
 */
#include "business/framework/UpgradingBusiness.h"
#include "save/Connection.h"
#include "tests/support/EconomyTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using namespace Korvane::Tessivar::DataBase;

namespace {

// Of the fields declared here only Profit gets a column in Describe(). Hours, Lessons and
// LessonEnd live in memory alone and would not survive a reload.
struct DepotRow : BusinessRow {
    double Profit = 100;
    double Hours = 0;
    int Lessons = 0;
    UtcTime LessonEnd;

    TimeSpan UpgradeDuration() const { return TimeSpan::FromHours(2.5); }
};
void Describe(Columns<DepotRow>& columns) {
    DescribeBusiness(columns, "TAXI_TRANSPORTATION_TABLE");
    DescribeBooster(columns);
    DescribeUpgrade(columns);
    columns("PROFIT", &DepotRow::Profit);
}

// A child row that belongs to a depot through OwnerId. Its Id stays 0 until it is inserted.
struct VanRow {
    int Id = 0;
    int OwnerId = 0;
};
void Describe(Columns<VanRow>& columns) {
    columns.Table("TAXI_TRANSPORTATION_CARS_TABLE");
    columns.Key("ID", &VanRow::Id);
    columns("OWNER_ID", &VanRow::OwnerId);
}

/// An upgrade doubles its profit. Lessons of an hour follow each other, and each adds 10.
class Depot : public UpgradingBusiness<DepotRow> {
public:
    Depot()
        : UpgradingBusiness(
              {.type = BusinessType::Shop, .hasBooster = true, .childTables = {"TAXI_TRANSPORTATION_CARS_TABLE"}}, {},
              "Depot") {}
    using UpgradingBusiness::BeginUpgrade, UpgradingBusiness::Buy, UpgradingBusiness::Change,
        UpgradingBusiness::Collect;

    bool Teach(int lessons) {
        return Change([&](DepotRow& row) {
            row.Lessons = lessons;
            row.LessonEnd = Clock::UtcNow().AddHours(1);
        });
    }

    // Runs while lessons are left. Completing one moves LessonEnd on, so the same wait goes on
    // with the next lesson until the count reaches 0.
    Wait lesson{Waits(),
                {.period = [this] { return Period::Until(Row().Lessons > 0, Row().LessonEnd, TimeSpan::FromHours(1)); },
                 .complete = [this] { return Change(EndLesson); },
                 .move = [this](Period to) { return Change([to](DepotRow& row) { row.LessonEnd = to.end; }); }}};

private:
    static void EndLesson(DepotRow& row) {
        --row.Lessons;
        // Counts from the planned end and not from the present time, so no gap arises when a
        // lesson is completed late.
        row.LessonEnd = row.LessonEnd.AddHours(1);
        row.Profit += 10;
    }
    // Gives each depot one van, so that closing it has a child row to delete.
    bool OnOpening() override { return SavedRow<VanRow>({.OwnerId = Row().Id}).Insert(); }
    double HourlyProfit() const override { return Row().Profit; }
    void CompleteUpgrade(DepotRow& row) override { row.Profit *= 2; }
    // Hours adds up real time, while the income comes from the interval, which applies the
    // boosters. This is how a test can tell the two apart.
    double Earn(DepotRow& row, const IncomeInterval& part) override {
        row.Hours += part.Hours();
        return part.Earned(row.Profit);
    }
};

class BusinessOfTest : public EconomyTest {
public:
    BusinessOfTest() {
        Start();
        Economy().SetBalance(1000);
        depot = OpenDepot();
        // Settles the income up to now, so that the first interval of a test starts here.
        Economy().AddIncome(false);
    }

    static std::shared_ptr<Depot> OpenDepot() {
        const auto opened = std::make_shared<Depot>();
        // EXPECT and not ASSERT, because a fatal assertion can't be used in a function that
        // returns a value.
        EXPECT_TRUE(Economy().AddBusiness(opened, opened->Info()));
        return opened;
    }

    std::shared_ptr<Depot> depot;
};

TEST_F(BusinessOfTest, SplitsTheIntervalAtEveryWaitInTheOrderOfTime) {
    ASSERT_TRUE(depot->BeginUpgrade(0));
    ASSERT_TRUE(depot->Teach(3));
    // Lessons end after 1, 2 and 3 hours and the upgrade after 2.5. The profit goes from 100 to
    // 110 and 120, doubles to 240 and ends at 250: 100 + 110 + 60 + 120 + 250 = 640. If the
    // upgrade came after all the lessons, the last hour would bring 260.
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(4)), 100 + 110 + 120 / 2 + 240 / 2 + 250, 1e-6);
    EXPECT_FALSE(depot->Waits().IsAnyRunning());
}

TEST_F(BusinessOfTest, BoostersAndTaxLeaveLossesAndRealHoursAlone) {
    ASSERT_TRUE(depot->StartBoosterTimer());
    // The booster makes 200 of the 100, of which 190 remain after tax.
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(1), true), 190, 1e-4);
    ASSERT_TRUE(depot->Change([](DepotRow& row) { row.Profit = -100; }));
    // A loss is neither doubled nor taxed: two hours at -100 cost exactly 200.
    EXPECT_EQ(depot->GetIncome(true), -100);
    EXPECT_NEAR(EarnedAfter(TimeSpan::FromHours(2), true), -200, 1e-6);
    // One hour and two hours make 3, although the first was paid double.
    EXPECT_NEAR(depot->Row().Hours, 3, 1e-9);
}

TEST_F(BusinessOfTest, OperationThatFailsTakesEverythingBack) {
    bool isDiskFull = false;
    // Throws at the COMMIT, after all steps of the operation have succeeded, which is the latest
    // moment at which it can fail.
    const auto disk = Connection::Executing().Subscribe([&](std::string_view sql) {
        if (isDiskFull && sql == "COMMIT") throw std::runtime_error("the disk is full");
    });
    int announced = 0;
    const auto listener = depot->OnBusinessInfoChanged.Subscribe([&] { ++announced; });
    const double balance = Economy().Balance;
    SavedRow<VanRow> van({});
    // Nests a Collect() in a Buy() and leaves the outcome to the last step. When it succeeds, the
    // profit is 1 + 1 = 2 and the balance falls by 10 - 5 = 5.
    const auto buy = [&](const std::function<bool()>& last) {
        return depot->Buy(10, [&](DepotRow& row) {
            row.Profit = 1;
            return van.Insert() && depot->Collect(5, [](DepotRow& inner) { inner.Profit += 1; }) && last();
        });
    };

    EXPECT_FALSE(buy([] { return false; }));
    ExpectLog("out of order");
    EXPECT_FALSE(buy([]() -> bool { throw std::runtime_error("out of order"); }));
    ExpectLog("the disk is full");
    // The assignment yields true, so the operation itself succeeds and only its COMMIT fails.
    EXPECT_FALSE(buy([&] { return isDiskFull = true; }));
    isDiskFull = false;
    EXPECT_EQ(depot->Row().Profit, 100);
    EXPECT_EQ(SavedRow<DepotRow>::Read().at(0).Profit, 100);
    // The id must return to 0 as well, since the same object is inserted again below.
    EXPECT_EQ(van->Id, 0);
    EXPECT_EQ(Economy().Balance, balance);
    EXPECT_EQ(announced, 0);

    EXPECT_TRUE(buy([] { return true; }));
    EXPECT_EQ(SavedRow<DepotRow>::Read().at(0).Profit, 2);
    // The van from the opening and the one just bought; the three failed attempts left none.
    EXPECT_EQ(SavedRow<VanRow>::Read().size(), 2u);
    EXPECT_NEAR(Economy().Balance, balance - 5, 1e-9);
    EXPECT_GT(announced, 0);
    // Both listeners refer to local variables, and the event of the connection outlives this test.
    Connection::Executing().Unsubscribe(disk);
    depot->OnBusinessInfoChanged.Unsubscribe(listener);
}

TEST_F(BusinessOfTest, LateRewardSkipsOnlyThePeriodThatItWasFor) {
    ASSERT_TRUE(depot->Teach(3));
    // The reward belongs to the lesson running now. It is called only after that lesson has ended
    // by itself, and must not shorten the next.
    const auto reward = depot->lesson.Skip();
    Clock::Advance(TimeSpan::FromMinutes(15));
    EXPECT_DOUBLE_EQ(depot->lesson.Progress(), 0.25);
    Clock::Advance(TimeSpan::FromMinutes(45));
    // The tick completes the lesson whose hour is over, which leaves two.
    Economy().OnGlobalTick.Raise();
    EXPECT_FALSE(reward());
    EXPECT_EQ(depot->Row().Lessons, 2);
    EXPECT_TRUE(depot->lesson.Skip()());

    const auto last = depot->lesson.Skip();
    // The exchange gives up the test's own pointer to the depot, so the reward below is called
    // when the test no longer holds it.
    ASSERT_TRUE(Economy().CloseBusiness(std::exchange(depot, nullptr)));
    EXPECT_FALSE(last());
}

TEST_F(BusinessOfTest, ClosingDeletesItsOwnChildRows) {
    const auto other = OpenDepot();
    ASSERT_TRUE(Economy().CloseBusiness(depot));
    const auto vans = SavedRow<VanRow>::Read();
    ASSERT_EQ(vans.size(), 1u);
    // Both depots had a van in the same table, and only the one of the closed depot is gone.
    EXPECT_EQ(vans[0].OwnerId, other->Row().Id);
    EXPECT_FALSE(depot->Teach(1));
}

}  // namespace
