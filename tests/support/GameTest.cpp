#include "tests/support/GameTest.h"

Game::Options GameTest::ToOptions(const std::string& locale, int height) {
    Game::Options options;
    options.locale = locale;
    options.height = height;
    return options;
}

GameTest::GameTest(const std::string& locale, int height) : game(ToOptions(locale, height)) {
    game.Start();
}

GameTest::~GameTest() {
    game.Close();
}
