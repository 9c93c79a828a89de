/*
 * Stands between the format services and their rules, so that an exception from a rule ends here
 * as a refusal or a log line and does not reach the game.
 */
#include "lib/ads/BaseAdsService.h"

#include <utility>

#include "engine/base/Log.h"

namespace Velloria::Ads {

void BaseAdsService::NotifyAdRequested() const {
    if (_parts.isEnabled) _parts.listener->OnAdRequestSend();
}

// An error is logged only when its text differs from the last: A, A, B gives two lines.
ShowVerdict BaseAdsService::AskRestrictions(const std::string& placementId) {
    try {
        return _parts.restriction->CanShow(placementId);
    } catch (const std::exception& error) {
        // The rules are asked every second.
        if (std::exchange(_lastRuleError, error.what()) != error.what())
            Log::Error("#ads - A rule gave no answer: " + _lastRuleError);
        return ShowVerdict::Failure({placementId, ShowFailure::AdRestrictedByRule, error.what()});
    }
}

void BaseAdsService::ProcessShowResult(const ShowResult& result) const {
    // The listener comes first, so the show is reported even if a rule throws below.
    _parts.listener->OnAdShowOpportunity(result);
    try {
        _parts.restriction->ProcessShowResult(result ? ShowVerdict::Success() : ShowVerdict::Failure(result.Error()));
    } catch (const std::exception& error) {
        Log::Error(std::string("#ads - A rule did not take the result of a show: ") + error.what());
    }
}

}  // namespace Velloria::Ads
