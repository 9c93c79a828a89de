#pragma once

#include "lib/ads/max/MaxAdsConfig.h"

namespace Velloria::Ads::Max {

/// The switches of the mediation network that the document sets.
class MaxSdkExtraParameters {
public:
    static void ApplyBeforeSdkInit(const MaxAdsConfig& config);
    /// Switches off the network's own retries for the units that the document lists.
    static void ApplyPostInit(const MaxAdsConfig& config);
};

}  // namespace Velloria::Ads::Max
