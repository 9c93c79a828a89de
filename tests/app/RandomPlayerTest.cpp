#include "tests/app/RandomPlayer.h"

namespace {

class RandomPlayerTest : public GameTest {
protected:
    RandomPlayerTest() : GameTest(_plan.width, _plan.height, _plan.language) {
        // Services that fail say so.
        AllowLog("");
    }

    static inline const RandomPlayer::Plan _plan = RandomPlayer::Plan::FromEnvironment();
};

/// Another run: PLAYER="seed=7 steps=20000 language=de width=720 height=1280" ./check -R RandomPlayer
TEST_F(RandomPlayerTest, FindsNothingOdd) {
    RandomPlayer(*this, _plan).Play();
}

}  // namespace
