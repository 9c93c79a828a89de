/*
 * Turns a failure code into its fixed text for reports. The code is a plain int, so a value
 * outside the enum, such as the initial 0, gives "unknown".
 */
#include "lib/ads/ShowResult.h"

namespace Velloria::Ads {

std::string ShowFailure::FailureReason() const {
    switch (code) {
        case AdTypeIsDisabled:
            return "ad_type_disabled";
        case AdCantBeShown:
            return "ad_cant_be_shown";
        case AdIsNotLoaded:
            return "ad_not_loaded";
        case AdFailedToShow:
            return "ad_failed_to_show";
        case AdRewardedAborted:
            return "ad_reward_aborted";
        case AdRestrictedByRule:
            return "ad_restricted_by_rule";
        default:
            return "unknown";
    }
}

}  // namespace Velloria::Ads
