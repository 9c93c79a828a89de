#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/tasks/Task.h"
#include "lib/ads/ShowResult.h"
#include "lib/services/analytics/AnalyticsRecords.h"

namespace Velloria::Ads {

using Analytics::AdImpression;
using Analytics::AdRevenue;

enum class BannerPosition { Bottom = 2, Top = 4, Left = 8, Right = 16 };

/// Adverts that take the whole screen. Of a rewarded one, success means that the reward is to be granted.
class IFullscreenAdsService {
public:
    virtual ~IFullscreenAdsService() = default;

    /// Whether a show would begin now. Starts to load when there is nothing to show.
    virtual ShowVerdict CanShow(const std::string& placementId) = 0;
    /// Completes at once when the request is refused, also because another advert is on the screen; else when the
    /// advert was closed.
    virtual Task<ShowResult> Show(std::string placement) = 0;
    /// Reports an opportunity that the caller let pass.
    virtual void LogMissedOpportunity(const ShowFailure& failure) = 0;
};

class IBannerAdsService {
public:
    virtual ~IBannerAdsService() = default;

    virtual ShowVerdict CanShow(const std::string& placementId) = 0;
    /// Fails with `AdIsNotLoaded` when the banner will only appear once an advert has come.
    virtual ShowResult Show(BannerPosition position, const std::string& placement) = 0;
    virtual void Hide() = 0;
};

/// A medium rectangle.
class IMRecAdsService {
public:
    virtual ~IMRecAdsService() = default;

    virtual ShowVerdict CanShow(const std::string& placementId) = 0;
    /// With its upper left corner at a point of the screen; as soon as an advert has come.
    virtual ShowResult Show(int x, int y, const std::string& placement) = 0;
    virtual void Hide() = 0;
};

/// The way into the library: see `AdsSystemFactory`. The formats may be asked at any time and answer that nothing is
/// loaded until they have begun to load.
class IAdsService {
public:
    virtual ~IAdsService() = default;

    virtual Event<const AdRevenue&>& RevenueReceived() = 0;
    virtual Event<const AdImpression&>& AdImpressionReceived() = 0;
    /// Starts the mediation network, then the loading. A second call only waits for the first.
    virtual Task<> Initialize() = 0;

    virtual IBannerAdsService& Banner() = 0;
    virtual IMRecAdsService& MRec() = 0;
    virtual IFullscreenAdsService& Rewarded() = 0;
    virtual IFullscreenAdsService& Interstitial() = 0;
};

}  // namespace Velloria::Ads
