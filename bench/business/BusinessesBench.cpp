// What a hundred businesses cost on the running game: the income step, the one-second tick while all of them are being
// upgraded, and a frame while their list scrolls.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "app/GameDriver.h"
#include "business/framework/BusinessKind.h"
#include "business/shop_factory/StagedBusiness.h"
#include "core/BalanceCounter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "shell/developer/CheatsConfig.h"

using namespace Korvane::Tessivar::Game;

namespace {

constexpr int Count = 100;

class RunningGame {
public:
    explicit RunningGame(const char* screen) : _driver(Options()) {
        Engine::Clock::Stop(Engine::Clock::UtcNow());
        _driver.Start();
        CheatsConfig::UnlimitedBusinesses = true;
        CheatsConfig::BlockTransitionOnBusiness = true;
        for (int i = 0; i < Count; ++i) {
            Economy().SetBalance(1e9);
            const BusinessType type = i % 2 == 0 ? BusinessType::Shop : BusinessType::Factory;
            auto business = BusinessKind::Open(type, i / 2 % 2, "Business " + std::to_string(i));
            std::static_pointer_cast<StagedBusiness>(business)->OpenNewPoints();
        }
        _driver.Open(screen);
        _driver.Wait(1);
    }
    ~RunningGame() { _driver.Close(); }

    static BalanceCounter& Economy() { return *BalanceCounter::Instance; }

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

void IncomeStep(benchmark::State& state) {
    const RunningGame game("EarningsScreen");
    for (auto _ : state) {
        Engine::Clock::Advance(Engine::TimeSpan::FromMilliseconds(1));
        RunningGame::Economy().AddIncome(true);
    }
}
BENCHMARK(IncomeStep)->Unit(benchmark::kMillisecond);

void Step() {
    Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(1.0 / 120));
    Engine::FrameLoop::Step();
}

void TickWithUpgrades(benchmark::State& state) {
    const RunningGame game("BusinessesScreen");
    for (auto _ : state) {
        RunningGame::Economy().OnGlobalTick.Raise();
        Step();
    }
}
BENCHMARK(TickWithUpgrades)->Unit(benchmark::kMillisecond);

void ScrollTheirList(benchmark::State& state) {
    const RunningGame game("BusinessesScreen");
    auto& list = *Engine::Scenes::Find("businessList")->Get<Engine::List>();
    for (auto _ : state) {
        const float next = list.Position().y + 30;
        list.SetPosition({0, next < list.Range().y ? next : 0});
        Step();
    }
}
BENCHMARK(ScrollTheirList)->Unit(benchmark::kMillisecond);

}  // namespace
