/*
 * Implements the whole ads interface without a network: the formats say yes to CanShow, and their
 * Show then ends in the one failure built by Refuse. Nothing here raises the two events, and
 * Initialize is complete when it returns, so callers can subscribe and wait as usual.
 */
#pragma once

#include "lib/ads/IAdsService.h"

namespace Velloria::Ads {

/// Stands in when no mediation document names an ad unit: every show fails as "ad_type_disabled", a fullscreen one
/// after a moment.
class DummyAdsService : public IAdsService {
public:
    Event<const AdRevenue&>& RevenueReceived() override { return _revenueReceived; }
    Event<const AdImpression&>& AdImpressionReceived() override { return _adImpressionReceived; }
    Task<> Initialize() override { return Task<>::Completed(); }

    IBannerAdsService& Banner() override { return _banner; }
    IMRecAdsService& MRec() override { return _mrec; }
    // Both fullscreen formats share one object, which keeps no state that could mix them up.
    IFullscreenAdsService& Rewarded() override { return _fullscreen; }
    IFullscreenAdsService& Interstitial() override { return _fullscreen; }

private:
    class Fullscreen : public IFullscreenAdsService {
    public:
        // Success lets the caller go on to Show, which gives the actual reason.
        ShowVerdict CanShow(const std::string&) override { return ShowVerdict::Success(); }
        Task<ShowResult> Show(std::string placement) override;
        void LogMissedOpportunity(const ShowFailure&) override {}
    };
    class Banner : public IBannerAdsService {
    public:
        ShowVerdict CanShow(const std::string&) override { return ShowVerdict::Success(); }
        ShowResult Show(BannerPosition, const std::string& placement) override { return Refuse(placement); }
        void Hide() override {}
    };
    class MRec : public IMRecAdsService {
    public:
        ShowVerdict CanShow(const std::string&) override { return ShowVerdict::Success(); }
        ShowResult Show(int, int, const std::string& placement) override { return Refuse(placement); }
        void Hide() override {}
    };

    static ShowResult Refuse(const std::string& placement) {
        return ShowResult::Failure({placement, ShowFailure::AdTypeIsDisabled});
    }

    Event<const AdRevenue&> _revenueReceived;
    Event<const AdImpression&> _adImpressionReceived;
    Fullscreen _fullscreen;
    // The word "class" is needed, because the method Banner() hides the nested type of the same
    // name; likewise for MRec.
    class Banner _banner;
    class MRec _mrec;
};

}  // namespace Velloria::Ads
