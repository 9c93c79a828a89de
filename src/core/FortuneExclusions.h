#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Korvane::Tessivar::Game {

/// Milestones of the net worth that the player did not earn on this device: while a saved game is restored, a window is
/// open, and what is crossed within it is never reported. The window survives a killed app.
class FortuneExclusions {
public:
    // For the log: why a window ended.
    static constexpr std::string_view CloudRestore = "cloud restore";
    static constexpr std::string_view Interrupted = "interrupted";

    static bool IsWindowOpen();
    /// A window was opened and not ended, perhaps in an earlier run.
    static bool HasPersistedWindow();
    static bool IsSentOrExcluded(std::string_view eventName);

    static void BeginWindow(double startFortune);
    /// Returns the events that are excluded now.
    static std::vector<std::string> EndWindow(double endFortune, std::string_view source);
    /// Ends it and excludes nothing.
    static void CancelWindow();

    /// Excludes the milestones above `startFortune` and up to `endFortune` that were not reported yet.
    static void AddCrossedThresholds(double startFortune, double endFortune, std::string_view source,
                                     std::vector<std::string>& destination);
};

}  // namespace Korvane::Tessivar::Game
