/*
 * Checks the reports on returning players and the queue in front of TikTok. The first half sets
 * the clock, runs a new RetentionController and compares the events it sent, with the install date
 * and the last return carried between starts in the preferences. The second half tracks milestones
 * and advert revenue before, during and after the start of the SDK, to see what waits, what is
 * lost and what is sent once. The last test does the same for the uninstall token.
 */
#include "engine/storage/Preferences.h"
#include "online/retention/AppsFlyerAndroidUninstallTokenBridge.h"
#include "online/retention/RetentionController.h"
#include "online/retention/TikTokBusinessService.h"
#include "platform/analytics/TikTokClient.h"
#include "platform/consent/ConsentManager.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using namespace Korvane::Services;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class RetentionTest : public ServicesTest {
public:
    RetentionTest() { Platform::ConsentManager::GiveAnswer(true); }

    /// The events of a start on that day after the install.
    std::vector<std::string> StartOnDay(int day, int hour = 12) {
        // Day 0 is 5 January 2026, so day 10 is the 15th. Calls must go forward in time, or the
        // install date would lie in the future and be replaced.
        Clock::Set(UtcTime(2026, 1, 5, hour).AddDays(day));
        // Calls pile up over all starts of a test, so those made earlier are counted here and cut
        // off below.
        const std::size_t before = Calls("firebase", "event").size();
        RetentionController retention;
        retention.Init().Forget();
        EXPECT_EQ(retention.Day(), day);
        std::vector<std::string> events = Calls("firebase", "event");
        events.erase(events.begin(), events.begin() + static_cast<std::ptrdiff_t>(before));
        EXPECT_EQ(retention.NeedSend(), !events.empty());
        return events;
    }
    static std::string Event(int day) {
        return R"({"call":"event","name":"d)" + std::to_string(day) + R"(_retention"})";
    }
};

TEST_F(RetentionTest, ReportsTheLargestMilestoneSinceTheLastStart) {
    EXPECT_THAT(StartOnDay(0), IsEmpty());
    EXPECT_EQ(Preferences::GetString("InstallDate"), "01/05/2026 12:00:00");
    EXPECT_THAT(StartOnDay(0, 20), IsEmpty());
    // Ten days have passed the milestone of day 7 but not that of day 14. A second start on the
    // same day has nothing new to report.
    EXPECT_THAT(StartOnDay(10), ElementsAre(Event(7)));
    EXPECT_THAT(StartOnDay(10, 13), IsEmpty());
    EXPECT_THAT(StartOnDay(14), ElementsAre(Event(14)));
    // One event only, for the largest milestone reached; those passed since day 14 are not sent
    // after it.
    EXPECT_THAT(StartOnDay(200), ElementsAre(Event(180)));
}

TEST_F(RetentionTest, AnInstallDateInTheFutureBecomesNow) {
    EXPECT_THAT(StartOnDay(0), IsEmpty());
    // A year back, so the stored install date now lies ahead and would give a negative day.
    Clock::Set(UtcTime(2025, 1, 5));
    RetentionController retention;
    retention.Init().Forget();
    EXPECT_EQ(retention.Day(), 0);
    EXPECT_EQ(Preferences::GetString("InstallDate"), "01/05/2025 00:00:00");
}

TEST_F(RetentionTest, AnInstallWithoutALastReturnCountsAsDayZero) {
    // Only the install date is stored, as if no return had ever been noted. The day is still
    // counted as 5, but the event sent is that of day 0.
    Preferences::SetString("InstallDate", "12/31/2025 08:00:00");
    RetentionController retention;
    retention.Init().Forget();
    EXPECT_EQ(retention.Day(), 5);
    EXPECT_THAT(Calls("firebase", "event"), ElementsAre(Event(0)));
}

TEST_F(RetentionTest, TikTokGetsWhatWaited) {
    TikTokBusinessService::TrackMilestone("fortune_1m");
    TikTokBusinessService::TrackAdRevenue({.revenue = 0.25, .networkName = "Network"});
    // The revenue of 0.25 is lost here, while the milestone has been stored. Tracking the
    // milestone again must not queue it twice.
    Restart();
    TikTokBusinessService::TrackMilestone("fortune_1m");
    TikTokBusinessService::TrackAdRevenue({.revenue = 0.5, .networkName = "Network"});
    TikTokBusinessService::Initialize();
    // The second call must not start the SDK again; the list below has a single start.
    TikTokBusinessService::Initialize();
    Settle();
    // Advert revenue does not outlive the run, milestones do and are sent once.
    EXPECT_THAT(Calls("tiktok"), ElementsAre(HasSubstr("consent"), HasSubstr("start"), HasSubstr(R"("revenue":0.5)"),
                                             HasSubstr("fortune_1m")));
    EXPECT_FALSE(Preferences::HasKey("tiktok_pending_milestones"));
}

// Who could not be asked in his first session had reached them for nobody.
TEST_F(RetentionTest, TikTokGetsMilestonesOnceThePlayerHasAnswered) {
    Preferences::DeleteKey("data_consent");
    for (const char* name : {"fortune_1m", "fortune_2m"}) {
        TikTokBusinessService::Initialize();
        Settle();
        TikTokBusinessService::TrackMilestone(name);
        // The first milestone has to wait through a restart, the second only in the running game.
        // The name is made a string so that the text is compared and not the pointer.
        if (name == std::string("fortune_1m")) Restart();
    }
    EXPECT_THAT(Calls("tiktok", "event"), IsEmpty());
    Platform::ConsentManager::GiveAnswer(true);
    // Nothing more is needed after the answer: both go out at once, in the order they were
    // reached.
    EXPECT_THAT(Calls("tiktok", "event"), ElementsAre(HasSubstr("fortune_1m"), HasSubstr("fortune_2m")));
}

TEST_F(RetentionTest, AFailedTikTokStartKeepsMilestonesOnly) {
    Platform::TikTokClient::SetBehaviour(Platform::Behaviour::Fail);
    ExpectLog("[tik_tok] SDK initialisation failed: code=40001, message=no connection");
    TikTokBusinessService::Initialize();
    // Revenue is tracked once before the failure is known and once after it; neither is sent.
    TikTokBusinessService::TrackAdRevenue({.revenue = 0.25});
    Settle();
    TikTokBusinessService::TrackAdRevenue({.revenue = 0.25});
    TikTokBusinessService::TrackMilestone("fortune_1m");
    EXPECT_THAT(Calls("tiktok"), ElementsAre(HasSubstr("consent"), HasSubstr("start")));
    // The milestone stays in the preferences, where a later start of the SDK can find it.
    EXPECT_EQ(Preferences::GetString("tiktok_pending_milestones"), "fortune_1m");
}

TEST_F(RetentionTest, TheUninstallTokenIsRegisteredOnceAndNeverLogged) {
    AppsFlyerAndroidUninstallTokenBridge::SetUp();
    Settle();
    // The token is held back until the SDK reports that it has started.
    EXPECT_THAT(Calls("appsflyer"), IsEmpty());
    AppsFlyerAndroidUninstallTokenBridge::NotifyAppsFlyerSdkStarted();
    // A token that comes after the first one is registered does not lead to a second registration.
    AppsFlyerAndroidUninstallTokenBridge::SetFcmToken("a-later-token");
    EXPECT_EQ(Calls("appsflyer", "uninstall_token").size(), 1u);
    EXPECT_THAT(Messages(), testing::Not(testing::Contains(HasSubstr("-token"))));
}
