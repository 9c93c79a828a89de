/*
 * Builds the one analytics service of a run and starts it when consent is resolved. `Create`
 * fetches the per-run record, whose member initializer calls `Build`, and hands out its service at
 * once. The first call also launches a coroutine that waits for consent, initializes the service
 * and attaches the AppsFlyer conversion reports. Callers may therefore hold a service that is not
 * initialized yet.
 */
#include "lib/services/analytics/AnalyticsSystemFactory.h"

#include <utility>

#include "engine/tasks/Task.h"
#include "lib/services/analytics/AnalyticsSettings.h"
#include "lib/services/analytics/AppsFlyerAnalytics.h"
#include "lib/services/analytics/AppsFlyerCallbackReceiver.h"
#include "lib/services/analytics/AppsFlyerConversionDataAnalyticsController.h"
#include "lib/services/analytics/DtdAnalytics.h"
#include "lib/services/analytics/FirebaseAnalytics.h"
#include "lib/services/analytics/MultipleAnalyticsService.h"
#include "lib/services/consent/ConsentGate.h"
#include "platform/base/PerRun.h"

namespace Velloria::Analytics {
namespace {

struct AnalyticsSystem {
    std::shared_ptr<IAnalyticsService> service = AnalyticsSystemFactory::Build();
    // Keeps a reference to `*service`, so it is declared after it: members are destroyed in
    // reverse order, and this one goes first.
    std::unique_ptr<AppsFlyerConversionDataAnalyticsController> conversionData;
    bool isStarted = false;
};

AnalyticsSystem& Shared() {
    static Platform::PerRun<AnalyticsSystem> system;
    return system.Get();
}

Task<> StartAfterConsent() {
    co_await Cmp::ConsentGate::WhenResolved();
    AnalyticsSystem& system = Shared();
    system.service->Initialize();
    // Made only after `Initialize` has returned; if that throws, no conversion reports are
    // attached.
    system.conversionData = std::make_unique<AppsFlyerConversionDataAnalyticsController>(
        IAppsFlyerConversionDataEvents::Instance(), *system.service);
}

}  // namespace

std::shared_ptr<IAnalytics> AnalyticsSystemFactory::Create() {
    AnalyticsSystem& system = Shared();
    // The flag is set before the start runs, so a later or nested call skips it and just returns
    // the service.
    if (!std::exchange(system.isStarted, true)) StartAfterConsent().Forget();
    return system.service;
}

std::shared_ptr<IAnalyticsService> AnalyticsSystemFactory::Build() {
    // Without settings the defaults apply: `~0` has every bit set, so each service test below
    // passes. A value of 5 would pick Firebase (1) and DevToDev (4) but not AppsFlyer (2).
    const AnalyticsSettings settings = AnalyticsSettings::Load().value_or(AnalyticsSettings());
    const std::shared_ptr<Session::IStatsService> stats = Session::StatsServiceFactory::Create();
    std::vector<std::unique_ptr<IAnalyticsService>> backEnds;
    if (settings.IsServiceEnabled(AnalyticsSettings::Firebase))
        backEnds.push_back(std::make_unique<FirebaseAnalytics>(stats));
    if (settings.IsServiceEnabled(AnalyticsSettings::AppsFlyer)) {
        backEnds.push_back(
            std::make_unique<AppsFlyerAnalytics>(settings.appsflyerDevKey, settings.appsflyerAppId, stats));
    }
    // The bit alone is not enough here: with an empty id DevToDev is left out.
    if (settings.IsServiceEnabled(AnalyticsSettings::DevToDev) && !settings.devToDevAppId.empty())
        backEnds.push_back(
            std::make_unique<DtdAnalytics>(settings.devToDevAppId, false, settings.ignoreAllowlist, stats));
    return std::make_shared<MultipleAnalyticsService>(
        std::move(backEnds),
        Storage::StorageFactory::Create("Analytics/experiments", MultipleAnalyticsService::Experiments()));
}

}  // namespace Velloria::Analytics
