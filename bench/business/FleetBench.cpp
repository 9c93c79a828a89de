// What a large garage costs: the income step, buying 500 cars, and a frame while its list scrolls.
#include "RunningGame.h"
#include "business/fleet/screens/FleetGarageView.h"
#include "engine/scene/Scenes.h"

using namespace Korvane::Tessivar::Game;

namespace {

/// With cars of every model, and room for more.
std::shared_ptr<FleetBusiness> OpenTaxi(int cars, int freePlaces = 0) {
    Economy().SetBalance(1e12);
    const auto taxi = std::static_pointer_cast<FleetBusiness>(BusinessKind::Open(BusinessType::Taxi, 0, "Marigold"));
    // Each expansion is finished at once by skipping its time, so the garage reaches its size
    // without the clock moving. The loop ends at the first capacity that holds the cars and the
    // free places.
    while (taxi->GetCapacity() < cars + freePlaces) {
        taxi->ExpandGarage(2);
        taxi->SkipExpandTime();
    }
    const auto& models = taxi->Values().Cars;
    // Cars come in lots of 20, and each lot takes the next model: with three models the lot at 60
    // is 60 / 20 % 3 = 0, the first again. The number of cars should be a multiple of 20, as 30
    // would buy 40.
    for (int bought = 0; bought < cars; bought += 20)
        taxi->AddNewCars(models[static_cast<std::size_t>(bought / 20) % models.size()], 20);
    return taxi;
}

void FleetIncomeStep(benchmark::State& state) {
    const RunningGame game;
    const auto taxi = OpenTaxi(static_cast<int>(state.range()));
    for (auto _ : state) {
        Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(1));
        Economy().AddIncome(true);
    }
    state.counters["cars"] = taxi->CarsCount();
}
BENCHMARK(FleetIncomeStep)->Arg(2000)->Arg(10000)->Unit(benchmark::kMillisecond);

// Used for both the free places and the iterations: 20 purchases of 500 cars need 10000 places, so
// the garage has room for the last one too.
constexpr int Purchases = 20;

void Buy500Cars(benchmark::State& state) {
    const RunningGame game;
    const auto taxi = OpenTaxi(0, Purchases * 500);
    for (auto _ : state)
        taxi->AddNewCars(taxi->Values().Cars.front(), 500);
    state.counters["cars"] = taxi->CarsCount();
}
BENCHMARK(Buy500Cars)->Iterations(Purchases)->Unit(benchmark::kMillisecond);

void ScrollGarageOf10000(benchmark::State& state) {
    RunningGame game;
    ScreenManager::Instance->GetScreen<FleetGarageView>().Open(OpenTaxi(10000));
    // The opening of the screen is over before the measured frames begin.
    game.Driver().Wait(1);
    RunningGame::Scroll(state, *Engine::Scenes::Find("FleetGarageView")->Find("cars")->Get<Engine::List>());
}
BENCHMARK(ScrollGarageOf10000)->Unit(benchmark::kMillisecond);

}  // namespace
