/*
 * Gives a benchmark a fresh game and frames of a fixed length. Building the options empties the
 * data folder before the driver exists; then the clock is stopped, the game started and the limit
 * on businesses lifted. Step moves that clock by 1/120 s, so a slow frame does not make the next
 * one cover more time.
 */
#pragma once

#include <benchmark/benchmark.h>
#include <filesystem>

#include "app/GameDriver.h"
#include "core/BalanceCounter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "shell/developer/CheatsConfig.h"

using Korvane::Economy;

/// A new game on a stopped clock that draws each frame, with room for any number of businesses.
class RunningGame {
public:
    RunningGame() : _driver(Options()) {
        Engine::Clock::Stop(Engine::Clock::UtcNow());
        _driver.Start();
        Korvane::Tessivar::Game::CheatsConfig::UnlimitedBusinesses = true;
        Korvane::Tessivar::Game::CheatsConfig::BlockTransitionOnBusiness = true;
    }
    ~RunningGame() { _driver.Close(); }

    GameDriver& Driver() { return _driver; }
    static void Step() {
        Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(1.0 / 120));
        Engine::FrameLoop::Step();
    }
    /// Measures a frame in which the list moves.
    static void Scroll(benchmark::State& state, Engine::List& list) {
        for (auto _ : state) {
            const float next = list.Position().y + 30;
            // Past its range the list jumps back to the top: a range of 100 gives the positions
            // 30, 60, 90, 0, 30.
            list.SetPosition({0, next < list.Range().y ? next : 0});
            Step();
        }
    }

private:
    static Game::Options Options() {
        Game::Options options;
        options.dataFolder = std::filesystem::absolute("build/bench-businesses").string();
        options.drawsEachFrame = true;
        std::filesystem::remove_all(options.dataFolder);
        return options;
    }
    GameDriver _driver;
};
