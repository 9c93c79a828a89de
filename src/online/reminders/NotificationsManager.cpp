/*
 * Schedules a series of local reminders from a configuration file. Init asks for permission,
 * registers the channel and, unless the stored flag says that it was done before, sends the series
 * to the notification centre. The flag in the preferences holds across runs, while _initStarted
 * only stops repeated calls on the same object.
 */
#include "online/reminders/NotificationsManager.h"

#include "core/config/Fields.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "platform/notifications/NotificationCenter.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using Platform::NotificationCenter;

namespace {

constexpr const char* FirstNotify = "firstNotify";
constexpr const char* ChannelId = "notificationChannelID";
constexpr int FirstHour = 9;
constexpr int LastHour = 20;

// Reports each entry outside the permitted hours but changes none. The last hour counts in full:
// 20:59 passes, 21:00 is reported.
void CheckHours(NotificationsData& data, const Place& place, ConfigReport& report) {
    for (const NotificationData& entry : data.notificationsData) {
        if (entry.hours < FirstHour || entry.hours > LastHour || entry.minutes < 0 || entry.minutes > 59)
            report.Add(place, "has " + entry.title + " at a time that is not between 9:00 and 20:59");
    }
}

Platform::Notification NotificationOf(const NotificationData& entry, LocalTime fireTime) {
    // The texts are localised here, at scheduling, so a later change of language doesn't reach
    // reminders already sent to the centre.
    return {Localize(entry.title), Localize(entry.body), fireTime, "icon_0", true};
}

void ScheduleSeries() {
    const std::vector<NotificationData>& series = Settings::NotificationsData->notificationsData;
    const LocalTime now = Clock::Now();
    for (int id = 0; const NotificationData& entry : series) {
        // Counts from the start of today, not from the present moment: scheduled on 3 May at
        // 17:00, an entry with 1 day, 9 hours and 30 minutes fires on 4 May at 9:30.
        const LocalTime time = now.Date().AddDays(entry.daysSinceInstall) + TimeSpan(entry.hours, entry.minutes, 0);
        // The position in the list serves as the id, so that the reminders of one series differ
        // from each other.
        NotificationCenter::Send(NotificationOf(entry, time), ChannelId, id++);
        Log::Info(FormatInvariant("{0} {1}", Localize(entry.title), time));
    }
#ifndef NDEBUG
    // A developer sees one without waiting for a day.
    if (!series.empty()) {
        NotificationCenter::Send(NotificationOf(series.front(), now), ChannelId);
        Log::Info(" " + Localize(series.front().title));
    }
#endif
    // Set only after the loop: if sending throws, the flag stays unset and a later run schedules
    // the series again.
    Preferences::SetInt(FirstNotify, 1);
    Preferences::Save();
}

}  // namespace

void Describe(Fields<NotificationData>& fields) {
    fields("title", &NotificationData::title).Required().Key();
    fields("body", &NotificationData::body).Required().Key();
    // On the first day the time may have passed, and it would come at once, perhaps at night.
    fields("daysSinceInstall", &NotificationData::daysSinceInstall).AboveZero();
    fields("hours", &NotificationData::hours).Required();
    fields("minutes", &NotificationData::minutes);
}

void Describe(Fields<NotificationsData>& fields) {
    fields("notificationsData", &NotificationsData::notificationsData);
}

const ConfigFile<NotificationsData> Settings::NotificationsData("NotificationsData", CheckHours);

Task<> NotificationsManager::Init() {
    // The flag is raised before anything else, so a second call returns at once, even while the
    // permission is still being asked for.
    if (std::exchange(_initStarted, true)) co_return;
    // The answer is not awaited: the channel and the series are set up whatever the player
    // decides.
    NotificationCenter::RequestPermission().Forget();
    NotificationCenter::RegisterChannel({ChannelId, "main", "mainNotifications", true});
    if (Preferences::GetInt(FirstNotify) == 0) ScheduleSeries();
}

}  // namespace Korvane::Tessivar::Game
