#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "tests/support/EngineTest.h"

/// The game's theme, a screen in memory (1080 x 2400 unless told otherwise) and an empty root object that fills it.
class UiTest : public EngineTest {
public:
    explicit UiTest(int width = 1080, int height = 2400);
    ~UiTest() override;

    Engine::SceneObject& Root() { return *_root; }
    /// Builds a screen from a text, shows it and lays it out.
    Engine::SceneObject& Open(const std::string& xml);
    /// The first object of that id; fails the test when there is none.
    Engine::SceneObject& Find(std::string_view id);
    /// Taps the middle of an object, as soon as a player may.
    void Tap(std::string_view id);
    Engine::Point Middle(std::string_view id);
    /// Moves the finger from one point to another over some frames and lets go.
    void Drag(Engine::Point from, Engine::Point to, int frames = 5);

private:
    Engine::SceneObject* _root = nullptr;
};
