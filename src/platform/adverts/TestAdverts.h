#pragma once

#include <vector>

#include "platform/adverts/MediationClient.h"

namespace Platform {

/// A view that is to be seen now.
struct VisibleAdView {
    AdInfo advert;
    AdViewPlace place;
};

/// What the player sees of the desktop's network, and does with it. A screen of the game draws the adverts and passes
/// the player's taps on; a test does the same without a screen.
class TestAdverts {
public:
    /// A fullscreen advert is to be shown: `Open` tells which.
    static Event<>& Opened();
    /// Null while none is open.
    static const AdInfo* Open();
    /// Seconds until the advert can be closed, and until it was watched; 0 when that time has come.
    static double SecondsToClose();
    static double SecondsToReward();
    static void Click();
    /// False while it cannot be closed yet. A reward comes only when the advert was watched to its end.
    static bool Close();

    static Event<>& ViewsChanged();
    static std::vector<VisibleAdView> Views();
    static void ClickView(const std::string& adUnitId);
};

}  // namespace Platform
