/*
 * Builds the remote config objects together on the first Create and keeps them for the run.
 * Callers get only the provider factory, while the conversion listener works alongside it on the
 * same analytics and service.
 */
#include "lib/services/config/RemoteConfigsServiceFactory.h"

#include "lib/services/analytics/AnalyticsSystemFactory.h"
#include "lib/services/config/ConversionDataListenerController.h"
#include "platform/base/PerRun.h"

namespace Velloria::Config {
namespace {

struct RemoteConfigs {
    // Members are initialized in the order they are declared, so analytics and service must stay
    // above the two that use them.
    std::shared_ptr<Analytics::IAnalytics> analytics = Analytics::AnalyticsSystemFactory::Create();
    std::shared_ptr<FirebaseRemoteConfigService> service = std::make_shared<FirebaseRemoteConfigService>();
    std::shared_ptr<RemoteConfigProviderFactory> factory =
        std::make_shared<RemoteConfigProviderFactory>(service, analytics);
    ConversionDataListenerController conversionData{
        analytics, Analytics::IAppsFlyerConversionDataEvents::Instance(),
        Storage::StorageFactory::Create("RemoteConfig/conversion_data_received", false), service};

    // Not awaited: providers can be asked before the fetch is done.
    RemoteConfigs() { service->InitializeAsync().Forget(); }
};

}  // namespace

std::shared_ptr<RemoteConfigProviderFactory> RemoteConfigsServiceFactory::Create() {
    static Platform::PerRun<RemoteConfigs> configs;
    return configs.Get().factory;
}

}  // namespace Velloria::Config
