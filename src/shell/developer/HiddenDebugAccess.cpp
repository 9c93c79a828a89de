/*
 * Keeps the unlocked state in the preferences, apart from the saved game, and checks the password
 * that leads to it.
 */
#include "shell/developer/HiddenDebugAccess.h"

#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

std::string HiddenDebugAccess::PasswordPrefix = DEVELOPER_PASSWORD_PREFIX;

bool HiddenDebugAccess::IsUnlocked() {
    return Preferences::GetInt(PrefsKey) == 1;
}

void HiddenDebugAccess::Unlock() {
    // Makes a repeated call harmless: `Unlocked` is raised only on the change from locked to
    // unlocked.
    if (IsUnlocked()) return;
    Preferences::SetInt(PrefsKey, 1);
    Preferences::Save();
    Unlocked.Raise();
}

// Blanks around the input are ignored. The day has no leading zero: on the 5th the prefix is
// followed by "5", not "05".
bool HiddenDebugAccess::VerifyPassword(std::string_view input) {
    constexpr std::string_view Blanks = " \t\r\n";
    const std::size_t from = input.find_first_not_of(Blanks);
    // Input of blanks alone has to leave here, as `substr` would throw on `npos`.
    if (from == std::string_view::npos || PasswordPrefix.empty()) return false;
    input = input.substr(from, input.find_last_not_of(Blanks) - from + 1);
    return input == PasswordPrefix + std::to_string(Clock::Now().Day());
}

}  // namespace Korvane::Tessivar::Game
