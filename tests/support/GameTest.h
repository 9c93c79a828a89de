#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "app/GameDriver.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "save/DatabaseService.h"
#include "tests/support/ServicesTest.h"

using Korvane::Database, Korvane::Economy, Korvane::Prefs;

/// The running game without a display: its own data folder, clock and seeded chance, played by the ids of its layouts.
/// `Calls("firebase")` and its like tell which events the analytics services got. Ids may be paths such as
/// "businessList[7]/name", see `GameDriver`. Nothing is drawn until a test asks for `Screen::Pixels()`.
class GameTest : public ServicesTest {
public:
    /// What the phone's own bars cover above and below, in pixels.
    struct Bars {
        int top = 0;
        int bottom = 0;
    };
    explicit GameTest(int width = 1080, int height = 2400, const std::string& locale = "en-US", Bars bars = {0, 0});
    ~GameTest() override;

    void Tap(std::string_view id, int count = 1) { _driver.Tap(id, count); }
    void Type(std::string_view id, std::string_view text) { _driver.Type(id, text); }
    void Drag(std::string_view id, Engine::Point by, double seconds = 0.3) { _driver.Drag(id, by, seconds); }
    Engine::SceneObject& Reveal(std::string_view id) { return _driver.Reveal(id); }
    void Wait(double seconds) { _driver.Wait(seconds); }
    void Open(std::string_view name) { _driver.Open(name); }
    void Back() { _driver.Back(); }
    /// Commands as `./play --do` takes them.
    void Play(std::string_view commands) { _driver.Run(commands); }
    std::string Text(std::string_view id) const { return _driver.Text(id); }
    bool IsShown(std::string_view id) const;
    bool CanTap(std::string_view id);

    /// Taps one after the other, and lets the windows arrive that each opens or closes.
    void Go(std::initializer_list<std::string_view> ids);
    void GoBack();

    /// No interstitial covers a screen from now on, until the game is opened anew.
    static void NoInterstitials();
    /// How often the placement had its chance.
    long Interstitials(const std::string& placement) const;

    /// The player closes the game and comes back after a time; the data stay.
    void Reopen(Engine::TimeSpan away = {});
    /// The same, but the system ended the game without a word.
    void KillAndReopen(Engine::TimeSpan away = {});

    /// The statements that the save file got since the last call, with "?" for their values.
    std::vector<std::string> Statements() { return std::exchange(_statements, {}); }

private:
    GameDriver _driver;
    std::vector<std::string> _statements;
    Engine::SubscriptionId _executing = 0;
};
