#pragma once

#include <memory>
#include <optional>
#include <string>

#include "lib/ads/ShowResult.h"
#include "lib/services/analytics/IAnalytics.h"

namespace Velloria::Ads {

/// Reports what happens to the adverts of one format. An error of analytics is logged here and never disturbs a show.
class AdServiceAnalyticsListener {
public:
    /// "banner", "mrec", "interstitial" or "rewarded_video"
    AdServiceAnalyticsListener(std::string adFormat, std::shared_ptr<Analytics::IAnalytics> analytics)
        : _adFormat(std::move(adFormat)), _analytics(std::move(analytics)) {}

    void OnAdRequestSend();
    void OnAdLoaded();
    void OnAdFailedToLoad();
    void OnAdShowSuccess(const AdShowResult& result);
    void OnAdShowFailed(const ShowFailure& failure);
    void OnAdClicked(const std::string& placementId);
    /// Every request that reached a verdict. One that a rule refused was no opportunity and is not reported.
    void OnAdShowOpportunity(const ShowResult& result);
    void OnAdExpired();

private:
    void Send(std::string_view eventName, Analytics::EventParameters more = {}) const;
    std::int32_t LoadTimeSinceLastRequest() const;

    std::string _adFormat;
    std::shared_ptr<Analytics::IAnalytics> _analytics;
    std::optional<double> _lastLoadRequestTime;
};

}  // namespace Velloria::Ads
