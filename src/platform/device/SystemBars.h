#pragma once

#include <functional>
#include <string>

#include "engine/base/Names.h"

namespace Platform {

/// The bars that a phone draws over the app: time and battery above, the home line below. A desktop has none, and there
/// every call is skipped.
class SystemBars {
public:
    /// Leaves the full screen, shows the bars without a background of their own, lets the game draw behind them, and
    /// names the app in the list of open apps.
    static void ShowTransparent(const std::string& appName);

    /// What a phone's window code puts here; an empty function means that the system has no such bars.
    static void SetHandler(std::function<void(const std::string& appName)> handler);
};

}  // namespace Platform
