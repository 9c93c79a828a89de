/*
 * Works out how many days have passed since the install and reports the milestone that this start
 * has reached. Init reads the stored install date, or stores the present time as a new one, and
 * lets CheckForRetention compare the previous start with today. Afterwards it stores this start
 * for the next comparison.
 */
#include "online/retention/RetentionController.h"

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "platform/analytics/FirebaseClient.h"

namespace Korvane::Services {
namespace {

constexpr std::string_view InstallDateKey = "InstallDate";
constexpr std::string_view LastReturnDateKey = "LastReturnDate";
constexpr int DaysToSend[] = {1, 2, 3, 4, 5, 6, 7, 14, 30, 60, 90, 180};

void SendRetention(int day) {
    const std::string event = FormatInvariant("d{0}_retention", day);
    Platform::FirebaseClient::LogEvent(event);
    Log::Info(event);
}

}  // namespace

Task<> RetentionController::Init() {
    const LocalTime now = Clock::Now();
    const auto stored = ParseTime(Preferences::GetString(InstallDateKey));
    // The device's clock can have been ahead at the install.
    if (stored && UtcTime(stored->Ticks()) <= Clock::UtcNow()) {
        Log::Info(FormatInvariant("[Retention]Date now: {0}", now));
        // The date is stored in UTC and the last return in local time, so it is converted before
        // the two are subtracted.
        const LocalTime installed = Clock::ToLocal(UtcTime(stored->Ticks()));
        _day = (now - installed).Days();
        CheckForRetention(installed, _day);
    } else {
        // A missing, unreadable or future date is replaced, and counting begins anew with _day at
        // 0.
        Preferences::SetString(InstallDateKey, FormatTime(Clock::UtcNow(), {}, Culture::Invariant()));
    }
    // Must follow CheckForRetention, which needs the date of the previous start: with today's date
    // in its place no milestone would lie between the two.
    Preferences::SetString(LastReturnDateKey, FormatTime(now, {}, Culture::Invariant()));
    return Task<>::Completed();
}

void RetentionController::CheckForRetention(LocalTime installed, int daysFromInstall) {
    Log::Info(FormatInvariant("[Retention]daysFromInstall: {0}", daysFromInstall));
    const auto lastReturn = ParseTime(Preferences::GetString(LastReturnDateKey));
    if (!lastReturn) return SendRetention(0);
    Log::Info(FormatInvariant("[Retention]lastReturnDate: {0}", *lastReturn));
    Log::Info(FormatInvariant("[Retention]Install Date: {0}", installed));

    const int lastDay = (*lastReturn - installed).Days();
    int milestone = 0;
    for (const int day : DaysToSend) {
        // The list ascends, so the last match is the largest: with the last return on day 2 and
        // today day 8, days 3 to 7 match and only 7 is reported.
        if (lastDay < day && day <= daysFromInstall) milestone = day;
    }
    if (milestone == 0) return;
    _needSend = true;
    SendRetention(milestone);
}

}  // namespace Korvane::Services
