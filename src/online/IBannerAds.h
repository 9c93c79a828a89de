#pragma once

#include "core/GameServices.h"

namespace Korvane::Services {

/// What the bottom of the screen needs to know of the banner advert: `AdsService` tells it.
class IBannerAds : public IGameService {
public:
    /// On the screen now.
    virtual bool BannerShown() const = 0;
    /// Loaded and waiting, and no rule is against it.
    virtual bool BannerReady() const = 0;
    /// The player has bought the removal of adverts.
    virtual bool PurchasedNoAds() const = 0;
    virtual void ShowBanner() = 0;
    virtual void CloseBanner() = 0;
};

}  // namespace Korvane::Services
