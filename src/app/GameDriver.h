#pragma once

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

#include "app/Game.h"
#include "engine/drawing/Geometry.h"
#include "platform/base/Behaviour.h"

namespace Engine {
class SceneObject;
}

/// What a player can't do, with the reason.
class DriverError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Plays the game as a person would, by the ids of its layouts, in simulated time. Of several things with one id it
/// takes the first that can be touched; "outer/inner" names one inside another, "list[7]" and "list[Bakery]" a row of a
/// list (see ScreenSearch). It scrolls to what is out of sight.
class GameDriver {
public:
    explicit GameDriver(Game::Options options) : _options(std::move(options)) {}

    /// Runs commands such as `tap clickArea 400; wait 15; open Gallery; print stage`. What `print` and `shot` have to
    /// say goes to standard output.
    void Run(std::string_view script);

    void Tap(std::string_view id, int count = 1);
    /// Moves a finger from the middle of something by so many theme units, and lets go while it moves.
    void Drag(std::string_view id, Engine::Point by, double seconds = 0.3);
    /// Scrolls something into sight.
    Engine::SceneObject& Reveal(std::string_view id);
    void Type(std::string_view id, std::string_view text);
    /// Lets time pass, frame by frame.
    void Wait(double seconds);
    void Open(std::string_view name);
    void Back();
    /// The text of a label or of the first label inside.
    std::string Text(std::string_view id) const;
    void Shot(const std::string& file);

    void Close();
    void Start();

    /// The game lies in the background for so many hours.
    void Sleep(double hours);
    /// How an outside service answers from now on, also after a restart. `--help` lists their names.
    void SetBehaviour(std::string_view service, Platform::Behaviour behaviour);

private:
    void RunCommand(std::string_view command);
    Engine::SceneObject& Touchable(std::string_view id);

    Game::Options _options;
    std::map<std::string, Platform::Behaviour, std::less<>> _behaviours;
};
