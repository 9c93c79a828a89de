#pragma once

#include <memory>

#include "lib/services/analytics/AppsFlyerCallbackReceiver.h"
#include "lib/services/analytics/IAnalytics.h"
#include "lib/services/config/RemoteConfigService.h"
#include "lib/services/storage/Storage.h"

namespace Velloria::Config {

/// Reports, once per install, the campaign and the source that brought the player; then fetches the remote values anew,
/// which may depend on them.
class ConversionDataListenerController : public Subscriber {
public:
    ConversionDataListenerController(std::shared_ptr<Analytics::IAnalytics> analytics,
                                     Analytics::IAppsFlyerConversionDataEvents& events,
                                     std::unique_ptr<Storage::IStorage<bool>> isReceived,
                                     std::shared_ptr<IRemoteConfigService> service);

private:
    void OnConversionData(const Platform::EventParameters& data);

    std::shared_ptr<Analytics::IAnalytics> _analytics;
    std::unique_ptr<Storage::IStorage<bool>> _isReceived;
    std::shared_ptr<IRemoteConfigService> _service;
};

}  // namespace Velloria::Config
