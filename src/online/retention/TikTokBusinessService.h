#pragma once

#include <string>
#include <string_view>

#include "engine/base/Names.h"

namespace Korvane::Services {

/// One shown advert as the mediation network reports it.
struct AdRevenueImpression {
    /// US dollars
    double revenue = 0;
    std::string countryCode;
    std::string networkName;
    std::string adFormat;
    std::string adUnitId;
    std::string placement;
    std::string networkPlacement;
};

/// Tells TikTok's business analytics what adverts earn and which net worths players reach. What comes before the client
/// has started waits: milestones also for the next run and for the player's answer about his data, advert revenue only
/// within this one.
class TikTokBusinessService {
public:
    /// Starts the client, at most once successfully.
    static void Initialize();
    static void TrackAdRevenue(const AdRevenueImpression& payload);
    static void TrackMilestone(std::string_view eventName);
};

}  // namespace Korvane::Services
