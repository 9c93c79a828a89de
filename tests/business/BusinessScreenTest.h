#pragma once

#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "tests/support/GameTest.h"

/// The running game past its first questions, in which no interstitial covers a screen.
class BusinessScreenTest : public GameTest {
public:
    BusinessScreenTest() {
        for (Wait(1); IsShown("accept");)
            Press("accept");
        using namespace Korvane::Services;
        for (auto& [placement, chance] : GameServices::Get<RemoteConfigService>()->InterstitialChances)
            chance = 0;
    }

    /// Taps, and waits until the windows have moved.
    void Press(std::string_view id, int count = 1) {
        Tap(id, count);
        Wait(1);
    }
    /// How often the placement had its chance.
    long Interstitials(const std::string& placement) const {
        return std::ranges::count_if(
            Messages(), [&](const std::string& text) { return text.find(placement + ',') != std::string::npos; });
    }
};
