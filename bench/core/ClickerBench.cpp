// What a tap costs on the running game: money, save, badges and labels, and the drawing that follows.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "app/GameDriver.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"

using namespace Korvane::Tessivar::Game;

namespace {

// Taps are measured on a clock that no iteration advances, so no income or tick that waits for
// time falls between them.
class RunningGame {
public:
    RunningGame() : _driver(Options()) {
        Engine::Clock::Stop(Engine::Clock::UtcNow());
        _driver.Start();
    }
    ~RunningGame() { _driver.Close(); }

private:
    static Game::Options Options() {
        Game::Options options;
        options.dataFolder = std::filesystem::absolute("build/bench-clicker").string();
        // This runs while the driver's argument is built, so the game finds no save from an
        // earlier run.
        std::filesystem::remove_all(options.dataFolder);
        return options;
    }
    GameDriver _driver;
};

void Tap(benchmark::State& state) {
    const RunningGame game;
    // Looked up once, so that the loop times the tap alone.
    ClickerHandler& clicker = *BalanceCounter::Instance->ClickerHandler;
    for (auto _ : state)
        clicker.OnClickerButtonDown();
}
BENCHMARK(Tap)->Unit(benchmark::kMicrosecond);

}  // namespace
