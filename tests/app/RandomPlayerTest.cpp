#include "tests/app/RandomPlayer.h"

namespace {

class RandomPlayerTest : public GameTest {
protected:
    RandomPlayerTest() : GameTest(_plan.width, _plan.height, _plan.language) {
        // What a service that fails, has no network or still waits for a payment lets the game say.
        for (const char* part : {"out of order", "cannot be reached", "could not be fetched", "no answer in time",
                                 "consent update failed", "Sign-In Error", "was never reported", "no network",
                                 "Upload Not Finished", "Upload skipped", "ExistingPurchasePending"}) {
            AllowLog(part);
        }
    }

    static inline const RandomPlayer::Plan _plan = RandomPlayer::Plan::FromEnvironment();
};

/// Another run: PLAYER="seed=7 steps=20000 language=de width=720 height=1280" ./check -R RandomPlayer
TEST_F(RandomPlayerTest, FindsNothingOdd) {
    RandomPlayer(*this, _plan).Play();
}

}  // namespace
