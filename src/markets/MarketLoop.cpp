/*
 * Steps the prices in passes, one price a frame, and makes up for longer gaps at once. `OnFrame`
 * compares the clock with `_lastSeen`: a gap of a whole period goes to `CatchUp`, and a crossed
 * period boundary begins a new pass.
 */
#include "markets/MarketLoop.h"

#include "core/BalanceCounter.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

MarketLoop& MarketLoop::Start(Records<PriceWalk> prices, TimeSpan period) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    MarketLoop& loop = economy.Object().Add<MarketLoop>(std::move(prices), period);
    // Set before `CatchUp`, which measures the absence from this time.
    loop._lastSeen = economy.LastUpdateTime;
    loop.CatchUp();
    return loop;
}

MarketLoop::MarketLoop(Records<PriceWalk> prices, TimeSpan period) : _prices(std::move(prices)), _period(period) {}

void MarketLoop::OnFrame() {
    if (_isPaused) return;
    const UtcTime now = Clock::UtcNow();
    if (now - _lastSeen >= _period) return CatchUp();
    // The boundary counts, not the time elapsed: with a period of 60 seconds, frames at 59.9 and
    // 60.1 begin a new pass.
    if (PeriodOf(now) > PeriodOf(std::exchange(_lastSeen, now))) {
        // With very few frames a pass takes longer than its period.
        while (IsInPass() && IsShown())
            StepNext();
        _next = 0;
    }
    if (IsInPass() && IsShown()) StepNext();
}

void MarketLoop::StepNext() {
    _prices[_next++]->UpdatePrice();
    if (IsInPass()) return;
    OnPassEnded.Raise();
    BalanceCounter::Instance->RequestFortuneCheck();
}

void MarketLoop::OnPause(bool paused) {
    if (std::exchange(_isPaused, paused) && !paused && IsShown()) CatchUp();
}

void MarketLoop::CatchUp() {
    const UtcTime now = Clock::UtcNow();
    const TimeSpan duration = now - std::exchange(_lastSeen, now);
    _next = _prices.size();
    // One transaction around all prices makes their saves a single commit.
    Database().RunInTransaction([&] {
        for (const auto& price : _prices)
            price->BackgroundUpdate(duration);
    });
    OnCaughtUp.Raise();
}

}  // namespace Korvane::Tessivar::Game
