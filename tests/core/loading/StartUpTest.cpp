/*
 * Drives the start of the game from an empty or prepared data folder to scene 1. Services start
 * one after another; a failing one such as haptics is passed over, while a failing database stops
 * the start in the Failed state until RetryStart succeeds. Files and replacement services must be
 * in place before Start or Create. Create leaves the stepping to the test, which can thus look at
 * a start that is only half done.
 */
#include <filesystem>

#include "core/loading/StartUp.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "save/GameData.h"
#include "shell/phone/HapticService.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class StartUpTest : public EconomyTest {
public:
    std::vector<std::string> StartedServices() const {
        std::vector<std::string> names;
        constexpr std::string_view Mark = "[Start] ";
        for (const std::string& message : Messages()) {
            if (message.starts_with(Mark)) names.push_back(message.substr(Mark.size()));
        }
        return names;
    }
};

TEST_F(StartUpTest, ServicesStartInTheirOrder) {
    Start();
    EXPECT_THAT(
        StartedServices(),
        testing::ElementsAre("LogService", "LocalizationManager", "DatabaseService", "PrefsService", "HapticService",
                             "FirebaseService", "DownloadService", "Facebook", "RemoteConfigService", "AdsService",
                             "RetentionController", "IAPManager", "CloudSaveService", "Saved game"));
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Running);
    EXPECT_TRUE(StartUp::Instance->WhenLoaded().IsCompleted());
    EXPECT_EQ(Events("first_start"), 1);
    EXPECT_EQ(Events("first_consent_accepted"), 1);
    EXPECT_EQ(GameData::LastLoginVersion.Get(), Device::Version());
}

TEST_F(StartUpTest, GameDoesWithoutAServiceThatFails) {
    struct BrokenHaptics : Services::HapticService {
        // Without co_await or co_return this is a plain function, so the exception leaves at the
        // call itself and not through a returned Task.
        Task<> Init() override { throw std::runtime_error("no vibrator"); }
    };
    Services::GameServices::Add<Services::HapticService>(std::make_shared<BrokenHaptics>());
    ExpectLog("HapticService failed: no vibrator");
    Start();
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Running);
}

// He was greeted with the release notes.
TEST_F(StartUpTest, WhoseFirstStartIsKilledWhileLoadingIsStillNew) {
    Create();
    // Stops as soon as the database is usable, while the start is still going on. The version of
    // the first login must have been stored by then.
    StepUntil([] {
        const auto* database = Services::GameServices::Get<Tessivar::DataBase::DatabaseService>();
        return database && database->IsAvailable();
    });
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetString("first_login_version"), Device::Version());
}

TEST_F(StartUpTest, DamagedSaveIsLeftAloneUntilARetryWorks) {
    const std::string damaged = "this is no save file, but the player's only one";
    WriteData("main.db", damaged);
    ExpectLog("DatabaseService failed");
    Create();
    StepUntil([] { return StartUp::Instance->State() == StartUpState::Failed; });
    ExpectLog("DatabaseService failed");
    StartUp::Instance->RetryStart();
    StepUntil([] { return StartUp::Instance->State() == StartUpState::Failed; });
    // Leaving the app and coming back must not write over the damaged file, which is compared byte
    // for byte below.
    FrameLoop::Pause(true);
    FrameLoop::Pause(false);
    EXPECT_EQ(ReadData("main.db"), damaged);
    EXPECT_FALSE(StartUp::Instance->WhenLoaded().IsCompleted());
    EXPECT_EQ(Scenes::Current(), -1);

    // Once the file is gone a retry can make a new save. The same StartUp object goes on, without
    // a restart of the app.
    std::filesystem::remove(Device::DataFolder() + "/main.db");
    StartUp::Instance->RetryStart();
    StepUntil([] { return Scenes::Current() == 1; });
    EXPECT_EQ(StartUp::Instance->State(), StartUpState::Running);
}

TEST_F(StartUpTest, StartMoneyIsGivenOnceAndKept) {
    WriteData("remote_config.json", R"({"appstore": 0, "disable_auto_retries": {"disable_auto_retries": []}})");
    Start();
    EXPECT_EQ(Economy().Balance, 10000);
    Kill();
    Start();
    // Giving the start money a second time would make 20,000.
    EXPECT_EQ(Economy().Balance, 10000);
}

TEST_F(StartUpTest, NewYearBeginsAndEnds) {
    WriteData("remote_config.json", R"({"new_year_edition": true, "new_year_dates": "12.05.2025;01.10.2026",
                                         "disable_auto_retries": {"disable_auto_retries": []}})");
    std::vector<bool> changes;
    const auto start = [&] {
        Create();
        // Subscribed between Create and the first steps, because the season is settled while the
        // game loads.
        StartUp::Instance->OnSeasonChanging.Subscribe([&](bool isNewYear) { changes.push_back(isNewYear); });
        StepUntil([] { return Scenes::Current() == 1; });
        Kill();
    };
    start();
    start();
    EXPECT_TRUE(GameData::NewYearActivated);
    Clock::Advance(TimeSpan::FromDays(5));
    start();
    EXPECT_FALSE(GameData::NewYearActivated);
    // Three starts give two events: the second start finds the edition already on and stays
    // silent.
    EXPECT_THAT(changes, testing::ElementsAre(true, false));
}

}  // namespace
