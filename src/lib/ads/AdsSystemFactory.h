#pragma once

#include <memory>

#include "lib/ads/AdsServiceParams.h"
#include "lib/ads/IAdsService.h"
#include "lib/ads/max/MaxAdsConfigResolver.h"

namespace Velloria::Ads {

/// The way into the advert library.
class AdsSystemFactory {
public:
    /// The adverts of this run, with the library's own rules after those of the caller. They begin to load when the
    /// player was asked about their data. Later calls get the same service; their rules do not count.
    static std::shared_ptr<IAdsService> Create(AdsServiceParams params = {});
    /// A failure is logged and sent to the crash reporter, and there are no adverts then.
    static Task<> StartAfterConsent(std::shared_ptr<IAdsService> service);

    /// The switches, first days and pauses that the operators set by remote values.
    static void AddSystemParams(AdsServiceParams& params, const Config::RemoteConfigProviderFactory& remote);
    /// The services of the mediation network, as its document describes them.
    static std::unique_ptr<IAdsService> CreateMediation(std::shared_ptr<Max::MaxAdsConfigProvider> config,
                                                        AdsServiceParams params,
                                                        std::shared_ptr<Analytics::IAnalytics> analytics);
};

}  // namespace Velloria::Ads
