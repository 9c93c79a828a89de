#pragma once

#include <memory>

#include "lib/services/analytics/IAnalytics.h"

namespace Velloria::Analytics {

class AnalyticsSystemFactory {
public:
    /// The one analytics service of this run. Its back ends are started once the player's consent is settled; what is
    /// reported before reaches them all the same.
    static std::shared_ptr<IAnalytics> Create();
    /// A new service with the back ends that `AnalyticsSettings` enables.
    static std::shared_ptr<IAnalyticsService> Build();
};

}  // namespace Velloria::Analytics
