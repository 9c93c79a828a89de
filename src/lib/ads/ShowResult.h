#pragma once

#include <string>
#include <utility>

#include "lib/services/results/Result.h"

namespace Velloria::Ads {

/// Why an advert was not shown, or may not be.
struct ShowFailure {
    enum FailureCode {
        AdTypeIsDisabled = 1,
        /// There is no view to show it in.
        AdCantBeShown = 2,
        AdIsNotLoaded = 3,
        AdFailedToShow = 4,
        /// A rewarded advert was closed before its reward.
        AdRewardedAborted = 5,
        AdRestrictedByRule = 6,
    };

    std::string placementId;
    int code = 0;
    /// What a rule threw in place of an answer.
    std::string cause = {};

    /// The name that analytics and logs know.
    std::string FailureReason() const;
    std::string ToString() const { return cause.empty() ? FailureReason() : FailureReason() + ": " + cause; }
    bool operator==(const ShowFailure&) const = default;
};

struct AdShowResult {
    std::string placementId;
    /// For a rewarded request, the format that played: "rewarded_video" or "interstitial".
    std::string rewardedType;

    std::string ToString() const { return "shown at " + placementId; }
};

using ShowResult = Results::Result<AdShowResult, ShowFailure>;
/// Whether an advert may be shown.
using ShowVerdict = Results::Result<ShowFailure>;

}  // namespace Velloria::Ads
