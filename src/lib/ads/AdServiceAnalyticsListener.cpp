/*
 * Turns the callbacks of one advert format into analytics events. Each callback picks an event
 * name and its parameters, and Send adds the format and passes them on. The time of the latest
 * request is the only state that changes: OnAdRequestSend stores it, and the loaded and failed
 * events measure from it.
 */
#include "lib/ads/AdServiceAnalyticsListener.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "lib/services/analytics/AnalyticsVocabulary.h"

namespace Velloria::Ads {

using Analytics::EventParameters;
using EventNames = Analytics::AnalyticsEventNames;

void AdServiceAnalyticsListener::OnAdRequestSend() {
    _lastLoadRequestTime = Clock::RealTime();
    Send(EventNames::ADRequestSent);
}
void AdServiceAnalyticsListener::OnAdLoaded() {
    Send(EventNames::ADLoaded, {{"load_time_ms", LoadTimeSinceLastRequest()}});
}
void AdServiceAnalyticsListener::OnAdFailedToLoad() {
    Send(EventNames::ADLoadFailed, {{"load_time_ms", LoadTimeSinceLastRequest()}});
}

void AdServiceAnalyticsListener::OnAdShowSuccess(const AdShowResult& result) {
    EventParameters parameters{{"placement", result.placementId}};
    if (!result.rewardedType.empty()) parameters.Set("rewarded_type", result.rewardedType);
    Send(EventNames::ADShow, std::move(parameters));
}
void AdServiceAnalyticsListener::OnAdShowFailed(const ShowFailure& failure) {
    Send(EventNames::ADShowFailed, {{"placement", failure.placementId}, {"failure_reason", failure.FailureReason()}});
}
void AdServiceAnalyticsListener::OnAdClicked(const std::string& placementId) {
    Send(EventNames::ADClicked, {{"placement", placementId}});
}

void AdServiceAnalyticsListener::OnAdShowOpportunity(const ShowResult& result) {
    // Refusals by a rule are left out here, so the event counts only requests that could have led
    // to a show.
    if (!result && result.Error().code == ShowFailure::AdRestrictedByRule) return;
    Send(EventNames::ADOpportunityTriggered,
         {{"placement", result ? result.Value().placementId : result.Error().placementId},
          {"success", result.IsSuccess()},
          {"failure_reason", result ? std::string() : result.Error().FailureReason()}});
}

void AdServiceAnalyticsListener::OnAdExpired() {
    Send(EventNames::ADExpired);
}

void AdServiceAnalyticsListener::Send(std::string_view eventName, EventParameters more) const {
    EventParameters parameters{{"ad_format", _adFormat}};
    for (const auto& [name, value] : more)
        parameters.Set(name, value);
    // An exception ends here as a log entry, so the caller carries on as if the event had been
    // sent.
    try {
        _analytics->LogEvent(eventName, parameters);
    } catch (const std::exception& error) {
        Log::Error("#ads - \"" + std::string(eventName) + "\" was not reported: " + error.what());
    }
}

// Whole milliseconds: 1.2346 seconds give 1235. With no request so far the result is the largest
// 32-bit number, not 0, which would look like an instant load.
std::int32_t AdServiceAnalyticsListener::LoadTimeSinceLastRequest() const {
    constexpr std::int32_t Longest = std::numeric_limits<std::int32_t>::max();
    if (!_lastLoadRequestTime) return Longest;
    const double milliseconds = std::round((Clock::RealTime() - *_lastLoadRequestTime) * 1000);
    // Limited while still a double, because converting a value beyond the integer's range is
    // undefined.
    return static_cast<std::int32_t>(std::min<double>(milliseconds, Longest));
}

}  // namespace Velloria::Ads
