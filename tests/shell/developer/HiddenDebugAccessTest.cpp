/*
 * Checks that the debug password is the build's prefix followed by the current day, and that
 * unlocking raises its event once and outlasts a restart. The prefix is static, so the fixture
 * saves it on construction and puts it back.
 */
#include "engine/storage/Preferences.h"
#include "shell/developer/HiddenDebugAccess.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using Korvane::Tessivar::Game::HiddenDebugAccess;

namespace {

class HiddenDebugAccessTest : public ServicesTest {
public:
    ~HiddenDebugAccessTest() override { HiddenDebugAccess::PasswordPrefix = _prefix; }

private:
    std::string _prefix = HiddenDebugAccess::PasswordPrefix;
};

TEST_F(HiddenDebugAccessTest, PasswordIsTheBuildsAndTheDays) {
    const std::string day = std::to_string(Clock::Now().Day());
    HiddenDebugAccess::PasswordPrefix = "";
    EXPECT_FALSE(HiddenDebugAccess::VerifyPassword(day)) << "a build without a prefix has no password";

    // Whitespace around the password is forgiven; letter case, a missing prefix and an extra digit
    // are not.
    HiddenDebugAccess::PasswordPrefix = "qz";
    EXPECT_TRUE(HiddenDebugAccess::VerifyPassword(" qz" + day + "\n"));
    for (const std::string& wrong : {std::string(), std::string("  "), "QZ" + day, "qz" + day + "0", day})
        EXPECT_FALSE(HiddenDebugAccess::VerifyPassword(wrong)) << wrong;
    Clock::Advance(TimeSpan::FromDays(1));
    EXPECT_FALSE(HiddenDebugAccess::VerifyPassword("qz" + day));
}

TEST_F(HiddenDebugAccessTest, UnlocksOnceForGood) {
    int unlocked = 0;
    const auto id = HiddenDebugAccess::Unlocked.Subscribe([&] { ++unlocked; });
    HiddenDebugAccess::Unlock();
    HiddenDebugAccess::Unlock();
    // The handler refers to a local counter, so it has to leave the static event before the test
    // returns.
    HiddenDebugAccess::Unlocked.Unsubscribe(id);
    EXPECT_EQ(unlocked, 1);
    Restart();
    EXPECT_TRUE(HiddenDebugAccess::IsUnlocked());
}

}  // namespace
