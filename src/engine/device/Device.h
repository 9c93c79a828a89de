#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace Engine {

enum class Reachability { NotReachable, CarrierData, LocalNetwork };

/// Pixels, counted from the screen's upper left corner.
struct ScreenArea {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
    bool operator==(const ScreenArea&) const = default;
};

/// The facts of the device and of the installed game. The setters are for the window code, which pushes in what it
/// learns, and for tests; `Reset` brings back what the device itself says. Main thread only.
class Device {
public:
    /// Where the game keeps its files, and where the files that ship with it lie. Without a slash at the end.
    static const std::string& DataFolder();
    static const std::string& AssetsFolder();
    /// Where the pictures lie that the build makes.
    static const std::string& PicturesFolder();
    static void SetDataFolder(std::string folder);
    static void SetAssetsFolder(std::string folder);

    static const std::string& Version();
    static const std::string& ProductName();

    /// Language and region that the player chose for the device, such as "de-DE" or "de".
    static const std::string& Locale();
    /// Also makes it the current culture.
    static void SetLocale(std::string locale);
    /// The locale's language: two lower-case letters, as a rule.
    static std::string SystemLanguage();
    /// Its English name, such as "German".
    static std::string SystemLanguageName();

    static Engine::Reachability Reachability();
    /// Raises `ReachabilityChanged` when it differs.
    static void SetReachability(Engine::Reachability reachability);
    static bool IsOnline() { return Reachability() != Engine::Reachability::NotReachable; }
    static Event<>& ReachabilityChanged();

    static int ScreenWidth();
    static int ScreenHeight();
    /// The part of the screen that no notch, rounded corner or system bar covers.
    static ScreenArea SafeArea();
    /// The safe area becomes the whole screen.
    static void SetScreenSize(int width, int height);
    static void SetSafeArea(ScreenArea area);

    /// What the screen supports, in hertz.
    static const std::vector<int>& RefreshRates();
    static void SetRefreshRates(std::vector<int> rates);
    /// Frames per second that the frame loop aims at.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int rate);

    /// "Linux", "Android"
    static const std::string& Platform();
    static const std::string& Model();
    /// Name and version for support reports.
    static const std::string& OperatingSystem();
    static void SetOperatingSystem(std::string text);

    /// Also drops the subscribers of the events.
    static void Reset();
};

}  // namespace Engine
