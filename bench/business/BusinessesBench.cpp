// What a hundred businesses cost on the running game: the income step, the one-second tick while all of them are being
// upgraded, and a frame while their list scrolls.
#include <benchmark/benchmark.h>

#include "RunningGame.h"
#include "business/framework/BusinessKind.h"
#include "business/shop_factory/StagedBusiness.h"
#include "engine/scene/Scenes.h"

using namespace Korvane::Tessivar::Game;

namespace {

// The constructor opens this many, and both types come up equally often because it is even.
constexpr int Count = 100;

class HundredBusinesses : public RunningGame {
public:
    explicit HundredBusinesses(const char* screen) {
        for (int i = 0; i < Count; ++i) {
            // The balance is filled up again before each opening, so what the earlier ones cost
            // cannot keep a later one from being bought.
            Economy().SetBalance(1e9);
            // The types alternate, and the third number of Open changes every second time: i = 0,
            // 1, 2, 3 gives Shop 0, Factory 0, Shop 1, Factory 1.
            const BusinessType type = i % 2 == 0 ? BusinessType::Shop : BusinessType::Factory;
            auto business = BusinessKind::Open(type, i / 2 % 2, "Business " + std::to_string(i));
            std::static_pointer_cast<StagedBusiness>(business)->OpenNewPoints();
        }
        Driver().Open(screen);
        Driver().Wait(1);
    }
};

void IncomeStep(benchmark::State& state) {
    const HundredBusinesses game("EarningsScreen");
    for (auto _ : state) {
        // The game stands on a stopped clock, so each income step has to be given its own
        // millisecond.
        Engine::Clock::Advance(Engine::TimeSpan::FromMilliseconds(1));
        Economy().AddIncome(true);
    }
}
BENCHMARK(IncomeStep)->Unit(benchmark::kMillisecond);

void TickWithUpgrades(benchmark::State& state) {
    const HundredBusinesses game("BusinessesScreen");
    for (auto _ : state) {
        // The tick is raised by hand in each iteration, since a Step moves the clock by only 1/120
        // of a second.
        Economy().OnGlobalTick.Raise();
        RunningGame::Step();
    }
}
BENCHMARK(TickWithUpgrades)->Unit(benchmark::kMillisecond);

void ScrollTheirList(benchmark::State& state) {
    const HundredBusinesses game("BusinessesScreen");
    RunningGame::Scroll(state, *Engine::Scenes::Find("businessList")->Get<Engine::List>());
}
BENCHMARK(ScrollTheirList)->Unit(benchmark::kMillisecond);

}  // namespace
