#pragma once

#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// Decides whether this device may see the developers' controls. Once it may, it always may, whatever happens to the
/// saved game.
class HiddenDebugAccess {
public:
    static constexpr const char* PrefsKey = "hidden_debug_unlock_v1";
    /// Taps on the hidden target that bring up the question for the password.
    static constexpr int RequiredTaps = 30;

    static inline Event<> Unlocked;

    static bool IsUnlocked();
    static void Unlock();
    /// The password changes at midnight: the build's own prefix and the day of the month.
    static bool VerifyPassword(std::string_view input);

    /// Set by the build (DEVELOPER_PASSWORD_PREFIX). While it is empty, no password is right.
    static std::string PasswordPrefix;
};

}  // namespace Korvane::Tessivar::Game
