#pragma once

#include "lib/services/config/ConfigProvider.h"

namespace Velloria::Config {

class RemoteConfigsServiceFactory {
public:
    /// The one factory of this run. The first call starts to fetch the remote values.
    static std::shared_ptr<RemoteConfigProviderFactory> Create();
};

}  // namespace Velloria::Config
