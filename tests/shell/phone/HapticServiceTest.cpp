/*
 * Checks that the success signal reaches the vibrator as one fixed pattern and is logged.
 */
#include "shell/phone/HapticService.h"
#include "tests/support/EngineTest.h"

using namespace Korvane::Services;

namespace {

class HapticServiceTest : public EngineTest {};

TEST_F(HapticServiceTest, PlaysTwoShortPulses) {
    const auto vibrator = std::make_shared<Platform::DesktopVibrator>();
    HapticService haptics(vibrator);
    EXPECT_TRUE(haptics.Init().IsCompleted());
    EXPECT_TRUE(vibrator->isInitialised);
    haptics.PlaySuccess();
    // The steps with 0 as their second number are the silent ones, which leaves two pulses, {10,
    // 150} and {10, 100}, with a gap between them.
    EXPECT_THAT(vibrator->lastPlayed,
                testing::ElementsAre(Platform::VibrationStep{0, 0}, Platform::VibrationStep{10, 150},
                                     Platform::VibrationStep{250, 0}, Platform::VibrationStep{10, 100}));
    EXPECT_EQ(Messages().back(), "[Haptic Service] Success");
}

}  // namespace
