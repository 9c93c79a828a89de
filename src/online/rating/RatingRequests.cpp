/*
 * Decides whether the player may be asked for a rating, and keeps what the decision rests on in
 * the preferences. OnCreated raises the number of starts, Count records a request and its time,
 * and SetRated ends the asking for good. IsDue only reads these values: whoever shows the request
 * must call Count afterwards, or the pause and the limit have no effect.
 */
#include "online/rating/RatingRequests.h"

#include <charconv>

#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/time/Pause.h"
#include "online/adverts/AdsService.h"

namespace Korvane::Tessivar::Scripts {
namespace {

constexpr const char* HasRating = "hasRating";
constexpr const char* SessionNumber = "sessionNumber";
constexpr const char* NumberOfRequests = "numberOfRequests";
constexpr const char* SavedRateTime = "savedRateTime";

constexpr int FirstSession = 3;
constexpr int MostRequests = 9;
/// Seconds
constexpr double PauseAfterAdvert = 30;

// Requests made so far choose the pause: 0 to 3 give 5 hours, 4 and 5 give 18, and 6 or more give
// 48.
TimeSpan PauseAfter(int requests) {
    return TimeSpan::FromHours(requests >= 6 ? 48 : requests >= 4 ? 18 : 5);
}

UtcTime LastRequest() {
    const std::string text = Preferences::GetString(SavedRateTime);
    std::int64_t millis = 0;
    const auto parsed = std::from_chars(text.data(), text.data() + text.size(), millis);
    // A text that is empty or doesn't start with a number gives the earliest time there is, as if
    // the last request were long past.
    return parsed.ec == std::errc() ? FromUnixMilliseconds(millis) : UtcTime::MinValue();
}

// Returns false so that IsDue can log the reason and leave in one statement.
bool Refuse(const std::string& reason) {
    Log::Info("[Rating] " + reason);
    return false;
}

}  // namespace

REGISTER_COMPONENT(RatingRequests);

void RatingRequests::OnCreated() {
    Preferences::SetInt(SessionNumber, Preferences::GetInt(SessionNumber) + 1);
}

RatingMode RatingRequests::Mode() {
    // The number is cast as it comes: 0 is WithoutStars, 1 WithStars and 2 Disabled.
    return static_cast<RatingMode>(Services::Remote::RatingMode.Get());
}

bool RatingRequests::IsDue() {
    if (Mode() == RatingMode::Disabled) return Refuse("rate screen disabled");
    if (Preferences::GetInt(HasRating) == 1) return Refuse("Already rated. Popup not showing");
    const int session = Preferences::GetInt(SessionNumber);
    if (session < FirstSession) return Refuse(FormatInvariant("Session  #{0}. Popup not showing", session));
    if (Clock::Time() < StartDelay)
        return Refuse(FormatInvariant("Time from app start {0}. Popup not showing", Clock::Time()));
    const auto* ads = Services::GameServices::Get<Services::AdsService>();
    // Without an advert service there is no advert to wait for, and the check is skipped.
    if (ads && ads->SecondsSinceAdvert() < PauseAfterAdvert)
        return Refuse("An advert has just ended. Popup not showing");
    const int requests = Preferences::GetInt(NumberOfRequests);
    if (requests >= MostRequests) return Refuse("Rate popup shown 9 times. Popup disabled");
    const UtcTime last = LastRequest();
    if (!IsPauseOver(last, PauseAfter(requests)))
        return Refuse(
            FormatInvariant("Time since last popup {0} hours, Popup not showing", (Clock::UtcNow() - last).Hours()));
    return true;
}

void RatingRequests::Count() {
    Preferences::SetInt(NumberOfRequests, Preferences::GetInt(NumberOfRequests) + 1);
    // Kept as text, because milliseconds since 1970 don't fit into a 32-bit integer. LastRequest
    // reads it back.
    Preferences::SetString(SavedRateTime, std::to_string(ToUnixMilliseconds(Clock::UtcNow())));
    Preferences::Save();
}

void RatingRequests::SetRated() {
    Preferences::SetInt(HasRating, 1);
    Preferences::Save();
}

}  // namespace Korvane::Tessivar::Scripts
