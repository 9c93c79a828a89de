#pragma once

#include <string_view>

#include "engine/base/Names.h"
#include "engine/storage/Preferences.h"

namespace Korvane::Services {

/// The developer's switch between AppsFlyer's sandbox and the real thing.
class AppsflyerService {
public:
    static constexpr std::string_view APPSFLYER_SANDBOX_KEY = "AppsflyerSandboxMode";

    static bool GetSandboxMode() { return Preferences::GetInt(APPSFLYER_SANDBOX_KEY) == 1; }
    static void SetSandboxMode(bool isSandbox) {
        Preferences::SetInt(APPSFLYER_SANDBOX_KEY, isSandbox ? 1 : 0);
        Preferences::Save();
    }
};

}  // namespace Korvane::Services
