#pragma once

#include <optional>
#include <string>
#include <utility>

#include "lib/ads/BaseAdsService.h"
#include "lib/ads/IAdsService.h"

namespace Velloria::Ads {

/// Base of the formats that stay on the screen and refresh themselves. A request that comes before there is an advert
/// is answered at once with a failure, and made again when one has loaded.
class BaseBannerDisplayService : public BaseAdsService {
public:
    /// Creates the view, which begins to load, if the format is enabled and has a unit.
    void Initialize();

protected:
    BaseBannerDisplayService(AdFormat format, AdFormatParts parts, std::string adUnitId)
        : BaseAdsService(std::move(parts)), _format(format), _adUnitId(std::move(adUnitId)) {}

    ShowResult ShowAt(const Platform::AdViewPlace& place, const std::string& placement);
    void HideView();

private:
    /// Whether the view stands there before it has an advert, and loses an old one that has no successor.
    virtual bool IsShownEmpty() const = 0;

    ShowResult ShowView(const Platform::AdViewPlace& place, const std::string& placement);
    void OnLoaded(const Platform::AdInfo& advert);
    void OnLoadFailed(const Platform::AdInfo& advert);
    void OnClicked(const Platform::AdInfo& advert);

    AdFormat _format;
    std::string _adUnitId;
    std::optional<Platform::AdViewPlace> _pendingRequest;
    std::string _latestPlacement = "unknown";
    bool _isCreated = false;
    bool _isLoaded = false;
};

class MaxBannerAdsService : public BaseBannerDisplayService, public IBannerAdsService {
public:
    MaxBannerAdsService(AdFormatParts parts, std::string adUnitId)
        : BaseBannerDisplayService(AdFormat::Banner, std::move(parts), std::move(adUnitId)) {}

    ShowVerdict CanShow(const std::string& placementId) override { return AskRestrictions(placementId); }
    ShowResult Show(BannerPosition position, const std::string& placement) override;
    void Hide() override { HideView(); }

private:
    bool IsShownEmpty() const override { return true; }
};

class MaxMRecAdsService : public BaseBannerDisplayService, public IMRecAdsService {
public:
    MaxMRecAdsService(AdFormatParts parts, std::string adUnitId)
        : BaseBannerDisplayService(AdFormat::MRec, std::move(parts), std::move(adUnitId)) {}

    ShowVerdict CanShow(const std::string& placementId) override { return AskRestrictions(placementId); }
    ShowResult Show(int x, int y, const std::string& placement) override { return ShowAt({0, 0, x, y}, placement); }
    void Hide() override { HideView(); }

private:
    bool IsShownEmpty() const override { return false; }
};

}  // namespace Velloria::Ads
