/*
 * Checks that owning a first business schedules a series of reminders, and that neither the series
 * nor the permission request is repeated needlessly. OpenBusiness() adds the business to the
 * balance counter, and the tests read the outcome from the notification centre.
 */
#include "business/shop_factory/ShopBusiness.h"
#include "core/BalanceCounter.h"
#include "platform/notifications/NotificationCenter.h"
#include "shell/texts/LocalizationManager.h"
#include "tests/support/GameTest.h"

using namespace Engine;
using namespace Korvane::Tessivar::Game;
using Korvane::Localization::Localize;
using Platform::NotificationCenter;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class RemindersTest : public GameTest {
protected:
    // A Japanese device, so a title left in the default language would not match.
    RemindersTest() : GameTest(1080, 2400, "ja-JP") {}

    void OpenBusiness() {
        const auto business = std::make_shared<ShopBusiness>(ShopBusiness::NewRow(0));
        ASSERT_TRUE(BalanceCounter::Instance->AddBusiness(business, business->Info()));
        Wait(1);
    }
};

TEST_F(RemindersTest, TheFirstBusinessSchedulesAMonthOfThemByDayAndInThePlayersLanguage) {
    EXPECT_THAT(NotificationCenter::Scheduled(), IsEmpty());
    NotificationCenter::SetBehaviour(Platform::Behaviour::Fail);
    Clock::Advance(TimeSpan::FromHours(13.5));
    OpenBusiness();
    const auto series = NotificationCenter::Scheduled();
    EXPECT_EQ(series.at(0).title, Localize("reminder_till"));
    EXPECT_EQ(series.at(0).fireTime, LocalTime(2026, 1, 6, 12, 30));
    // Entries 0 and 7 lie 29 days apart, which gives the series its month.
    EXPECT_EQ(series.at(7).fireTime, LocalTime(2026, 2, 4, 19));
}

TEST_F(RemindersTest, PermissionIsAskedOnceInARunAndTheSeriesMadeOnceForAnInstall) {
    OpenBusiness();
    OpenBusiness();
    EXPECT_THAT(Calls("notifications", "requestPermission"), SizeIs(1));
    const LocalTime first = NotificationCenter::Scheduled().at(0).fireTime;
    Reopen(TimeSpan::FromDays(2));
    OpenBusiness();
    // The calls of both runs are counted together: one from each. The series stays as it was,
    // since its first time has not moved by the two days.
    EXPECT_THAT(Calls("notifications", "requestPermission"), SizeIs(2));
    EXPECT_EQ(NotificationCenter::Scheduled().at(0).fireTime, first);
}

}  // namespace
