// What the markets cost on the running game: a minute's pass over all coins and stocks with their saves, and a frame
// while the list of all stocks scrolls and a price steps in each.
#include <benchmark/benchmark.h>
#include <filesystem>

#include "app/GameDriver.h"
#include "core/BalanceCounter.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"
#include "engine/ui/List.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/stocks/StockManager.h"

using namespace Korvane::Tessivar::Game;

namespace {

// Also stops the clock and deletes the old save. As the argument of the driver's constructor it
// runs before the driver exists, so the game starts on a fixed time and an empty folder.
Game::Options NewSave() {
    Game::Options options;
    options.drawsEachFrame = true;
    options.dataFolder = std::filesystem::absolute("build/bench-markets").string();
    std::filesystem::remove_all(options.dataFolder);
    Engine::Clock::Stop(Engine::Clock::UtcNow());
    return options;
}

void PassOverAllAssets(benchmark::State& state) {
    GameDriver driver(NewSave());
    driver.Start();
    // Both markets are reached through their common base, so one loop serves them; they are looked
    // up outside the timed part.
    const Market* markets[] = {&BalanceCounter::Instance->GetStockManager(),
                               &BalanceCounter::Instance->GetCryptoManager()};
    for (auto _ : state) {
        for (const Market* market : markets) {
            for (const auto& asset : market->Assets())
                asset->UpdatePrice();
        }
    }
    driver.Close();
}
BENCHMARK(PassOverAllAssets)->Unit(benchmark::kMillisecond);

void ScrollAllStocks(benchmark::State& state) {
    GameDriver driver(NewSave());
    driver.Start();
    driver.Open("StockMarketWindow");
    driver.Wait(1);
    auto& list = *driver.Reveal("StockMarketWindow/items").Get<Engine::List>();
    const auto& stocks = BalanceCounter::Instance->GetStockManager().Stocks();
    std::size_t frame = 0;
    for (auto _ : state) {
        // One stock changes in each frame, in turn: with 50 stocks frame 50 comes back to the
        // first. So the cost of a new price is spread evenly over the scrolling.
        stocks[frame++ % stocks.size()]->UpdatePrice();
        const float next = list.Position().y + 30;
        // Starts again from the top when the next step would reach the end of the range.
        list.SetPosition({0, next < list.Range().y ? next : 0});
        // The clock stands still otherwise, so each frame covers the same 1/120 s however long it
        // took to draw.
        Engine::Clock::Advance(Engine::TimeSpan::FromSeconds(1.0 / 120));
        Engine::FrameLoop::Step();
    }
    driver.Close();
}
BENCHMARK(ScrollAllStocks)->Unit(benchmark::kMillisecond);

}  // namespace
