/*
 * Checks how a struct is written to a table of the save and read back through its column
 * description. Car has one field for each kind of column under test, and Describe binds them to
 * names. The tests then damage stored texts, query in the middle of a read or change the time
 * zone, and compare what comes back.
 */
#include "engine/time/Clock.h"
#include "save/Connection.h"
#include "save/SavedRow.h"
#include "tests/support/SaveTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::DataBase;

namespace {

struct Car {
    int Id = 0;
    std::vector<double> Condition;
    // Not empty by default, so that falling back to the default can be told from reading an empty
    // list.
    std::vector<int> Repairs{1, 0};
    double Price = 0;
    UtcTime End;
};
void Describe(Columns<Car>& columns) {
    columns.Table("CAR_DEALERSHIP_OWNED_CARS");
    columns.Key("ID", &Car::Id);
    columns.List("CONDITION", &Car::Condition);
    columns.JsonList("REPAIRS_IN_PROCESS", &Car::Repairs);
    columns.Exact("PRICE", &Car::Price);
    // Also accepts a small number as the milliseconds left, e.g. 60000 for one minute.
    columns.LocalTicks("TIME_LEFT", &Car::End).OrTimeLeft();
}

using ColumnsTest = SaveTest;

TEST_F(ColumnsTest, ListsAreTextsAndADamagedOneReadsAsItsDefault) {
    Open();
    Database().Insert(Car{0, {0.1, 75}, {2, 3}, 1.0 / 3, {}});
    // The plain list is written with two decimals and commas, the other as JSON.
    EXPECT_EQ(
        Database().ExecuteScalar<std::string>("SELECT CONDITION || REPAIRS_IN_PROCESS FROM CAR_DEALERSHIP_OWNED_CARS"),
        "0.10,75.00[2,3]");
    Database().ExecuteCommand(
        "INSERT INTO CAR_DEALERSHIP_OWNED_CARS (CONDITION, REPAIRS_IN_PROCESS) VALUES ('', ''), ('1, 2', '[4,x]')");
    // Must be announced before the read that logs it. One bad element discards the whole list:
    // [4,x] gives the default and not {4}.
    ExpectLog("REPAIRS_IN_PROCESS");
    const auto cars = SavedRow<Car>::Read();
    ASSERT_EQ(cars.size(), 3u);
    EXPECT_EQ(cars[0].Condition, (std::vector{0.1, 75.0}));
    EXPECT_EQ(cars[0].Repairs, (std::vector{2, 3}));
    EXPECT_EQ(cars[0].Price, 1.0 / 3);
    EXPECT_TRUE(cars[1].Condition.empty());
    EXPECT_EQ(cars[1].Repairs, Car().Repairs);
    EXPECT_EQ(cars[2].Condition, (std::vector{1.0, 2.0}));
    EXPECT_EQ(cars[2].Repairs, Car().Repairs);
}

TEST_F(ColumnsTest, ARowIsReadToItsEndWhateverIsAskedMeanwhile) {
    Open();
    Database().Insert(Car{0, {0.1, 75}, {2, 3}, 12.5, {}});
    Connection connection(SavePath());
    Car car;
    // The callback supplies the target, so the columns are filled after it returns. Its 1100
    // differing queries run while the row is open and must not disturb it.
    connection.ReadRows("SELECT * FROM CAR_DEALERSHIP_OWNED_CARS", {}, Columns<Car>::Get(), [&] {
        for (int i = 0; i < 1100; ++i)
            EXPECT_EQ(connection.Read<int>("SELECT " + std::to_string(i)), i);
        return &car;
    });
    EXPECT_EQ(car.Price, 12.5);
}

TEST_F(ColumnsTest, TimeLeftCountsFromTheLastIncomeStepOnce) {
    Clock::SetTimeZone("Asia/Tokyo");
    Open();
    const UtcTime saved = Clock::UtcNow().AddHours(-5);
    Database().ExecuteCommand("INSERT INTO CAR_DEALERSHIP_OWNED_CARS (TIME_LEFT) VALUES (60000)");
    // The first read turns the time left into a fixed end, counted from the saved stamp. Moving
    // the stamp by five hours must then change nothing.
    for (const UtcTime paidUntil : {saved, Clock::UtcNow()}) {
        Database().ExecuteCommand("UPDATE PLAYER_TABLE SET SAVED_TIME_STAMP = ?", UnixMillis(paidUntil));
        EXPECT_EQ(SavedRow<Car>::Read().at(0).End, saved.AddMinutes(1));
    }
}

TEST_F(ColumnsTest, NeverStaysNeverInEveryForm) {
    Clock::SetTimeZone("America/Los_Angeles");
    Open();
    using enum TimeForm;
    for (const TimeForm form : {LocalTicks, UtcTicks, UnixMillis, LocalMillis}) {
        // The two extremes mean never, so no zone offset may shift them; the ordinary time shows
        // that the others do convert back.
        for (const UtcTime time : {UtcTime::MinValue(), UtcTime::MaxValue(), UtcTime(2026, 7, 1)})
            EXPECT_EQ(SavedTime::Read(SavedTime::Write(time, form), form), time);
    }
    EXPECT_EQ(SavedTime::Write(UtcTime::MaxValue(), LocalTicks), UtcTime::MaxTicks);
}

}  // namespace
