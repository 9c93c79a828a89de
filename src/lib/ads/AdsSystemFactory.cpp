/*
 * Puts the advert library together: it gathers the rules, resolves the mediation document, builds
 * one service for each format and wraps the result in analytics. Without a document a dummy
 * service takes the place of the mediation, and the callers see the same interface. The finished
 * service is returned at once, while its start waits in the background for the player's consent.
 * The order of building matters, because rule lists are fixed when a format is built and the
 * rewarded service needs the interstitial one.
 */
#include "lib/ads/AdsSystemFactory.h"

#include "engine/base/Log.h"
#include "lib/ads/AdsService.h"
#include "lib/ads/AdsServiceWithAnalytics.h"
#include "lib/ads/AdsSettings.h"
#include "lib/ads/DummyAdsService.h"
#include "lib/services/analytics/AnalyticsSystemFactory.h"
#include "lib/services/config/RemoteConfigsServiceFactory.h"
#include "lib/services/consent/ConsentGate.h"
#include "platform/base/PerRun.h"
#include "platform/crashes/CrashReporter.h"

namespace Velloria::Ads {
namespace {

using Max::MaxAdsConfig;
using Max::MaxFullscreenInventory;
using Max::MaxFullscreenPresenter;
using Max::MaxWaterfallConfig;

std::shared_ptr<IAdsService> Build(AdsServiceParams params) {
    auto analytics = Analytics::AnalyticsSystemFactory::Create();
    const auto remote = Config::RemoteConfigsServiceFactory::Create();
    AdsSystemFactory::AddSystemParams(params, *remote);
    auto config = Max::MaxAdsConfigResolver::Resolve(*remote);
    std::unique_ptr<IAdsService> adverts;
    if (config) {
        // The analytics pointer is copied here, because it is needed again for the wrapper below.
        adverts = AdsSystemFactory::CreateMediation(std::move(config), std::move(params), analytics);
    } else {
        adverts = std::make_unique<DummyAdsService>();
    }
    auto service = std::make_shared<AdsServiceWithAnalytics>(std::move(analytics), std::move(adverts));
    // Nobody awaits this task, so a failed start has to be dealt with inside it. Its parameter is
    // a shared pointer by value, which keeps the service alive during the wait.
    AdsSystemFactory::StartAfterConsent(service).Forget();
    return service;
}

}  // namespace

std::shared_ptr<IAdsService> AdsSystemFactory::Create(AdsServiceParams params) {
    static Platform::PerRun<IAdsService> adverts;
    return adverts.Share([&] { return Build(std::move(params)); });
}

Task<> AdsSystemFactory::StartAfterConsent(std::shared_ptr<IAdsService> service) {
    auto consent = Cmp::ConsentGate::WhenResolved();
    co_await consent;
    try {
        auto start = service->Initialize();
        co_await start;
    } catch (const std::exception& error) {
        Log::Error(std::string("#ads - The adverts did not start: ") + error.what());
        Platform::CrashReporter::RecordException(error);
    }
}

void AdsSystemFactory::AddSystemParams(AdsServiceParams& params, const Config::RemoteConfigProviderFactory& remote) {
    const auto stats = Session::StatsServiceFactory::Create();
    // Makes the rules of one format from a common name: "ads_banner" leads to the remote values
    // "ads_banner_enable" and "ads_banner_enable_from_day_x". A switch that is true and a first
    // day of 0 hold nothing back.
    const auto add = [&](AdFormat format, const std::string& name, bool hasCoolOff) {
        params.WithRestriction(format,
                               std::make_shared<AdTypeEnabledRestriction>(remote.Create(name + "_enable", true)));
        params.WithRestriction(format, std::make_shared<DaysSinceInstallRestriction>(
                                           remote.Create(name + "_enable_from_day_x", 0), stats));
        // Banner and medium rectangle stay on the screen and refresh themselves, so they get no
        // pause between shows.
        if (hasCoolOff) {
            params.WithRestriction(format, std::make_shared<AdCoolOffRestriction>(remote.Create(name + "_cooloff", 0)));
        }
        params.WithRestriction(format, std::make_shared<DebugCheatRestriction>(format));
    };
    add(AdFormat::Interstitial, "ads_interstitial", true);
    add(AdFormat::Rewarded, "ads_rewarded", true);
    add(AdFormat::Banner, "ads_banner", false);
    add(AdFormat::MRec, "ads_mrec", false);
    // There is room for one such config, so this replaces one that was put into the params before.
    params.WithRewardedAdsConfig(
        std::make_shared<RewardedAdsConfig>(remote.Create("ads_rewarded_always_grand_reward", false),
                                            remote.Create("ads_rewarded_allow_interstitial", false)));
}

std::unique_ptr<IAdsService> AdsSystemFactory::CreateMediation(std::shared_ptr<Max::MaxAdsConfigProvider> provider,
                                                               AdsServiceParams params,
                                                               std::shared_ptr<Analytics::IAnalytics> analytics) {
    const AdsSettings settings = AdsSettings::Load();
    const Max::MaxAdsConfigPtr config = provider->GetConfig();
    // The rule about the format is added before the list is built, because BuildRestrictions
    // copies the list and a later rule would not reach the service. Call it once for each format,
    // or the rule is added twice.
    const auto parts = [&](AdFormat format, const char* name, bool isEnabled) {
        params.WithRestriction(format, std::make_shared<AdFormatEnabledRestriction>(isEnabled));
        return AdFormatParts{isEnabled, params.BuildRestrictions(format),
                             std::make_shared<AdServiceAnalyticsListener>(name, analytics)};
    };
    const auto presenter = [&](AdFormat format) {
        return std::make_unique<MaxFullscreenPresenter>(format, MaxFullscreenInventory::Create({provider, format}));
    };
    // A format that is absent from the document and one that lists no units are treated alike:
    // both are disabled.
    const auto hasUnits = [](const std::optional<MaxWaterfallConfig>& format) {
        return format && format->HasAdUnits();
    };
    const std::string& banner = config->banner.AdUnitId();
    const std::string& mrec = config->mrec.AdUnitId();
    // Both fullscreen services share this one flag, so what one of them writes the other sees.
    const auto turn = std::make_shared<bool>(false);

    AdFormatServices formats;
    // A format needs both its flag in the settings and a unit in the document. With enabledAdTypes
    // at 5, which is 1 + 4, interstitial and rewarded may run, while the banner's 2 is not set and
    // it is disabled even with a unit.
    formats.banner = std::make_unique<MaxBannerAdsService>(
        parts(AdFormat::Banner, "banner", settings.IsEnabled(AdsSettings::Banner) && !banner.empty()), banner);
    formats.mrec = std::make_unique<MaxMRecAdsService>(
        parts(AdFormat::MRec, "mrec", settings.IsEnabled(AdsSettings::MRec) && !mrec.empty()), mrec);
    // Must be built before the rewarded service, which takes a reference to it.
    formats.interstitial = std::make_unique<InterstitialAdsService>(
        parts(AdFormat::Interstitial, "interstitial",
              settings.IsEnabled(AdsSettings::Interstitial) && hasUnits(config->interstitial)),
        presenter(AdFormat::Interstitial), turn);
    formats.rewarded = std::make_unique<RewardedAdsService>(
        parts(AdFormat::Rewarded, "rewarded_video",
              settings.IsEnabled(AdsSettings::RewardedVideo) && hasUnits(config->rewarded)),
        presenter(AdFormat::Rewarded), turn, params.BuildRewardedAdsConfig(), *formats.interstitial);
    // Moving the struct moves only the pointers; the interstitial service keeps its address, so
    // the reference given to the rewarded one still holds.
    return std::make_unique<AdsService>(config, std::move(formats));
}

}  // namespace Velloria::Ads
