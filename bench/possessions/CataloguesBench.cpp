// The catalogues of possessions on the running game, drawn without a GPU: all frames in which one is built and slides
// in (to reach: less than the 200 ms that this takes), and a frame while it scrolls for the first time (under 8 ms).
#include <benchmark/benchmark.h>
#include <filesystem>

#include "app/GameDriver.h"
#include "app/ScreenSearch.h"
#include "core/BalanceCounter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "shell/windows/ScreenManager.h"

using namespace Korvane::Tessivar::Game;

namespace {

/// A new game on the assets tab, rich enough for nothing to be locked.
class RichPlayer {
public:
    RichPlayer() {
        std::filesystem::remove_all(Folder);
        Engine::Clock::Stop(Engine::Clock::UtcNow());
        driver.Start();
        driver.Run("tap accept; open ItemsScreen");
        BalanceCounter::Instance->SetBalance(1e16);
        driver.Wait(1);
    }
    ~RichPlayer() { driver.Close(); }

    static constexpr const char* Folder = "build/bench-possessions";
    GameDriver driver{
        {.dataFolder = std::filesystem::absolute(Folder).string(), .locale = "en-US", .drawsEachFrame = true}};
};

constexpr int FramesOfTheSlide = 25;

void Frame() {
    Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(1.0 / 120));
    Engine::FrameLoop::Step();
}

void Open(benchmark::State& state, const char* screen, const char* /*list*/) {
    const RichPlayer player;
    for (auto _ : state) {
        ScreenManager::Instance->Open(screen);
        for (int frame = 0; frame < FramesOfTheSlide; ++frame)
            Frame();
    }
}

void Scroll(benchmark::State& state, const char* screen, const char* id) {
    RichPlayer player;
    player.driver.Open(screen);
    player.driver.Wait(1);
    auto& list = *ScreenSearch::FindShown(id).at(0)->Get<Engine::List>();
    const float step = list.Range().y / static_cast<float>(state.max_iterations);
    for (auto _ : state) {
        list.SetPosition({0, list.Position().y + step});
        Frame();
    }
}

#define CATALOGUE(screen, list)                                                                   \
    BENCHMARK_CAPTURE(Open, screen, #screen, list)->Iterations(1)->Unit(benchmark::kMillisecond); \
    BENCHMARK_CAPTURE(Scroll, screen, #screen, list)->Iterations(200)->Unit(benchmark::kMillisecond)

CATALOGUE(CarsShopWindow, "vehicles");
CATALOGUE(AircraftShopWindow, "vehicles");
CATALOGUE(YachtShopWindow, "vehicles");
CATALOGUE(IslandsView, "forSale");
CATALOGUE(CollectionItemsView, "forSale");
CATALOGUE(RetroCarsMarketView, "forSale");
CATALOGUE(NFTCollectionView, "forSale");

}  // namespace
