#pragma once

#include <set>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "platform/adverts/MediationClient.h"

namespace Korvane::Services {

/// Follows what the mediation network itself reports: which formats have an advert, and what each one earns.
class MaxAdsTelemetry : public Subscriber {
public:
    static constexpr const char* MediationPlatform = "AppLovin";

    /// An advert was shown and paid.
    Event<const Platform::AdInfo&> Impression;

    void Initialize(bool verboseLogging);

    bool SdkInitialized() const { return _sdkInitialized; }
    /// The last load of a banner went well.
    bool BannerReady() const { return _bannerReady; }
    bool InterstitialLoaded() const { return !_loadedInterstitials.empty(); }
    bool RewardedLoaded() const { return !_loadedRewarded.empty(); }

private:
    void OnSdkInitialized();
    void Follow(Platform::AdFormat format, std::set<std::string>& loaded);

    /// Units with an advert that nobody has seen.
    std::set<std::string> _loadedInterstitials;
    std::set<std::string> _loadedRewarded;
    bool _sdkInitialized = false;
    bool _bannerReady = false;
};

}  // namespace Korvane::Services
