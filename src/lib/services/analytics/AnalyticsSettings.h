#pragma once

#include <optional>
#include <string>

#include "lib/services/json/LoadHelper.h"

namespace Velloria::Analytics {

/// Which analytics services the game uses, and its keys there. The desktop's stand-ins take any key; a build for the
/// stores gets the publisher's own.
struct AnalyticsSettings {
    enum Service { Firebase = 1, AppsFlyer = 2, DevToDev = 4 };

    /// Optional, because a 0 in the file means none.
    std::optional<int> enabledServices = ~0;
    std::string appsflyerDevKey;
    std::string appsflyerAppId;
    std::string devToDevAppId;
    /// Lets every event through to DevToDev, not only those of the allow-list.
    bool ignoreAllowlist = false;

    bool IsServiceEnabled(Service service) const { return (*enabledServices & service) != 0; }

    static std::optional<AnalyticsSettings> Load() {
        return ProjectSettings::LoadHelper::Load<AnalyticsSettings>("DtdAnalytics");
    }

    void Describe(JsonUtility::JsonFields& fields) {
        fields("enabledServices", enabledServices);
        fields("appsflyerDevKey", appsflyerDevKey);
        fields("appsflyerAppID", appsflyerAppId);
        fields("androidAppID", devToDevAppId);
        fields("ignoreAllowlist", ignoreAllowlist);
    }
};

}  // namespace Velloria::Analytics
