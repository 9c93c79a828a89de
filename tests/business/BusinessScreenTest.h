#pragma once

#include "core/BalanceCounter.h"
#include "tests/support/GameTest.h"

/// The running game past its first questions, in which no interstitial covers a screen.
class BusinessScreenTest : public GameTest {
public:
    BusinessScreenTest() {
        for (Wait(1); IsShown("accept");)
            Press("accept");
        NoInterstitials();
    }

    /// Taps, and waits until the windows have moved.
    void Press(std::string_view id, int count = 1) {
        Tap(id, count);
        Wait(1);
    }
};
