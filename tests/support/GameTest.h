#pragma once

#include <string>

#include "app/GameDriver.h"
#include "tests/support/ServicesTest.h"

/// The whole game on a data folder of its own, without a display and in simulated time: `game.Tap("confirm")`,
/// `game.Text("stage")`, `game.Back()`.
class GameTest : public ServicesTest {
public:
    explicit GameTest(const std::string& locale = "en-US", int height = 2400);
    ~GameTest() override;

    GameDriver game;

private:
    static Game::Options ToOptions(const std::string& locale, int height);
};
