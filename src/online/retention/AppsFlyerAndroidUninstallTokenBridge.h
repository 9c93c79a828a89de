#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Services {

/// Hands the token for push messages to AppsFlyer, which measures with it how many players remove the game: once a run,
/// as soon as there is a token and AppsFlyer has started.
class AppsFlyerAndroidUninstallTokenBridge {
public:
    /// Follows the token; called once Firebase is available.
    static void SetUp();
    static void SetFcmToken(const std::string& token);
    static void NotifyAppsFlyerSdkStarted();
};

}  // namespace Korvane::Services
