/*
 * Starts the mediation SDK once, waits until it reports that it is ready, and then starts the four
 * format services. The wait runs over a task source that the SDK's event completes, after which
 * Start goes on. From then on a paid advert raises two events, one about its revenue and one about
 * the impression.
 */
#include "lib/ads/AdsService.h"

#include "lib/ads/max/MaxSdkExtraParameters.h"

namespace Velloria::Ads {

Task<> AdsService::Initialize() {
    // The task is kept, so a second caller waits for the same start and the SDK is not initialised
    // again.
    if (!_initialization) _initialization = Start();
    return *_initialization;
}

Task<> AdsService::Start() {
    using Platform::MediationClient;
    // Subscribed before the SDK is told to start, so that the event cannot be missed even if it
    // comes at once.
    MediationClient::Initialized().Subscribe(this, &AdsService::OnSdkInitialized);
    Max::MaxSdkExtraParameters::ApplyBeforeSdkInit(*_config);
    MediationClient::Initialize();
    auto started = _started.Task();
    co_await started;
    Max::MaxSdkExtraParameters::ApplyPostInit(*_config);
    // Revenue is listened to before the formats are started below, so that their first paid advert
    // is reported too.
    for (const AdFormat format : {AdFormat::Interstitial, AdFormat::Rewarded, AdFormat::Banner, AdFormat::MRec})
        MediationClient::Reports(format).RevenuePaid.Subscribe(this, &AdsService::OnAdRevenuePaid);
    _formats.interstitial->Initialize();
    _formats.rewarded->Initialize();
    _formats.banner->Initialize();
    _formats.mrec->Initialize();
}

void AdsService::OnAdRevenuePaid(const Platform::AdInfo& advert) {
    // Read once, so that both events name the same country.
    const std::string country = Platform::MediationClient::CountryCode();
    _revenueReceived.Raise({.revenue = advert.revenue,
                            .platform = RevenuePlatform,
                            .currency = RevenueCurrency,
                            .adUnitName = advert.adUnitId,
                            .adType = std::string(Platform::ToText(advert.format)),
                            .networkName = advert.networkName,
                            .demandSource = advert.dspName,
                            .placement = advert.placement,
                            .revenuePrecision = advert.revenuePrecision,
                            .networkPlacement = advert.networkPlacement,
                            .country = country});
    _adImpressionReceived.Raise({.country = country,
                                 .adUnit = advert.adUnitId,
                                 .placement = advert.placement,
                                 .adType = std::string(Platform::ToText(advert.format)),
                                 .revenuePrecision = advert.revenuePrecision,
                                 .networkPlacement = advert.networkPlacement,
                                 .dspName = advert.dspName,
                                 .revenue = advert.revenue,
                                 .networkName = advert.networkName,
                                 .mediationId = {}});
}

}  // namespace Velloria::Ads
