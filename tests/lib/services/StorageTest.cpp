#include <filesystem>

#include "lib/services/session/StatsService.h"
#include "lib/services/storage/Storage.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using namespace Velloria;
using namespace Velloria::Storage;
using Session::StatsInfo;
using Session::StatsService;

class StorageTest : public ServicesTest {};

TEST_F(StorageTest, KeepsAValueBetweenRuns) {
    const auto storage = StorageFactory::Create("New/folder/value", 30);
    EXPECT_EQ(storage->Load(), 30);
    storage->Save(7);
    EXPECT_EQ(ReadData("New/folder/value.json"), "7");
    EXPECT_EQ(StorageFactory::Create("New/folder/value.json", 30)->Load(), 7);

    storage->Clear();
    EXPECT_EQ(storage->Load(), 30);
    EXPECT_EQ(StorageFactory::Create("New/folder/value", 31)->Load(), 31);
}

TEST_F(StorageTest, TakesTheDefaultForADamagedFile) {
    for (const char* content : {"", "  ", "null", "{\"", "[1]"}) {
        WriteData("value.json", content);
        EXPECT_EQ(StorageFactory::Create("value", 30)->Load(), 30) << content;
    }
}

TEST_F(StorageTest, KeepsTheValueInMemoryWhenTheDiskRefuses) {
    WriteData("file", "in the way of a folder");
    const auto storage = StorageFactory::Create("file/value", 30);
    ExpectLog("file/value.json");
    storage->Save(7);
    EXPECT_EQ(storage->Load(), 7);
}

TEST_F(StorageTest, CountsSessionsAndDaysByTheLocalCalendar) {
    // East of Greenwich the universal date of an install soon after midnight is the day before.
    Clock::SetTimeZone("Europe/Berlin");
    Clock::Set(UtcTime(2026, 1, 5, 23, 30));
    const auto first = Session::StatsServiceFactory::Create();
    EXPECT_EQ(Session::StatsServiceFactory::Create(), first);
    EXPECT_EQ(first->DaysSinceInstall(), 0);
    EXPECT_EQ(first->SessionId().size(), 36u);
    Step(90);
    EXPECT_EQ(first->SessionDuration(), TimeSpan::FromSeconds(90));
    EXPECT_EQ(ReadData("Stats/stats.json"), R"({"InstallDate":"2026-01-05T23:30:00Z","SessionNumber":1})");

    Restart();
    const auto second = Session::StatsServiceFactory::Create();
    EXPECT_EQ(second->DaysSinceInstall(), 0);
    EXPECT_NE(second->SessionId(), first->SessionId());
    EXPECT_EQ(ReadData("Stats/stats.json"), R"({"InstallDate":"2026-01-05T23:30:00Z","SessionNumber":2})");
    Clock::Set(UtcTime(2026, 1, 6, 23, 0));
    EXPECT_EQ(second->DaysSinceInstall(), 1);
}

TEST_F(StorageTest, WhoInstallsWithAClockThatIsAheadStartsOnDayZero) {
    Clock::Set(UtcTime(2027, 6, 1));
    const auto first = Session::StatsServiceFactory::Create();
    Clock::Set(UtcTime(2026, 6, 1));
    EXPECT_EQ(first->DaysSinceInstall(), 0);
    Restart();
    const auto second = Session::StatsServiceFactory::Create();
    Clock::Set(UtcTime(2026, 6, 3));
    EXPECT_EQ(second->DaysSinceInstall(), 2);
}
