#pragma once

namespace Velloria::Analytics {

/// Hands the token for push messages to AppsFlyer, which learns through it that the game was removed.
class AppsFlyerUninstallTracking {
public:
    /// Follows the token from now on; a repeated call changes nothing.
    static void Initialize();
};

}  // namespace Velloria::Analytics
