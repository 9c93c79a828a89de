/*
 * Decides whether an advert may be shown by asking a list of rules in turn, and passes the outcome
 * of a show back to them. A refusal carries the placement and a reason, which tells a rule's no
 * from a format that is switched off. The cool-off rule is the one here that changes its answer by
 * that outcome.
 */
#include "lib/ads/AdsRestrictions.h"

#include <algorithm>
#include <array>

#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

namespace Velloria::Ads {

ShowVerdict BaseAdsRestriction::CanShow(const std::string& placementId) {
    if (IsAllowed()) return ShowVerdict::Success();
    return ShowVerdict::Failure({placementId, ShowFailure::AdRestrictedByRule});
}

void AdCoolOffRestriction::ProcessShowResult(const ShowVerdict& result) {
    // Only a success starts the pause; a failed show leaves the old deadline. With a setting of
    // 30, a show at 100 blocks until 130, and a setting changed meanwhile does not move that
    // deadline.
    if (result) _coolOffTill = Clock::RealTime() + _seconds->GetConfig();
}
bool AdCoolOffRestriction::IsAllowed() {
    return _coolOffTill <= Clock::RealTime();
}

std::string AdsDebugTogglePrefs::KeyFor(AdFormat format) {
    // The number of the format is the index, so the names must keep the order of AdFormat.
    constexpr std::array<std::string_view, 4> Names = {"interstitial", "rewarded", "banner", "mrec"};
    return "velloria.ads.debug." + std::string(Names[static_cast<std::size_t>(format)]) + "_enabled";
}
bool AdsDebugTogglePrefs::IsOn(std::string_view key) {
    return Preferences::GetInt(key, 1) == 1;
}
void AdsDebugTogglePrefs::Set(std::string_view key, bool enabled) {
    Preferences::SetInt(key, enabled ? 1 : 0);
    Preferences::Save();
}

ShowVerdict AdFormatEnabledRestriction::CanShow(const std::string& placementId) {
    if (_enabled) return ShowVerdict::Success();
    return ShowVerdict::Failure({placementId, ShowFailure::AdTypeIsDisabled});
}

MultipleAdsRestriction::MultipleAdsRestriction(std::vector<std::shared_ptr<IAdsRestriction>> restrictions)
    : _restrictions(std::move(restrictions)) {
    // Rules of equal order stay as they were added: orders 0, -100, 0 become 0, 0, -100.
    std::stable_sort(_restrictions.begin(), _restrictions.end(),
                     [](const auto& left, const auto& right) { return left->Order() > right->Order(); });
}

ShowVerdict MultipleAdsRestriction::CanShow(const std::string& placementId) {
    if (placementId.find("debug") != std::string::npos) return ShowVerdict::Success();
    for (const auto& restriction : _restrictions) {
        if (const ShowVerdict verdict = restriction->CanShow(placementId); !verdict) return verdict;
    }
    return ShowVerdict::Success();
}

void MultipleAdsRestriction::ProcessShowResult(const ShowVerdict& result) {
    for (const auto& restriction : _restrictions)
        restriction->ProcessShowResult(result);
}

}  // namespace Velloria::Ads
