#pragma once

#include <cstdint>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "markets/PriceWalk.h"

namespace Korvane::Tessivar::Game {

/// Keeps prices moving: a pass begins with each period of the clock and steps one of them a frame. Time in which no
/// frame ran, in the background or on a sleeping device, is caught up in one go.
///
///     _loop = MarketLoop::Start({_resources.begin(), _resources.end()}, period);  // While the game is loaded.
///     if (_loop) _loop->Remove();                                                  // When it is let go.
class MarketLoop : public Component {
public:
    /// Catches up with the time since the economy last paid, and runs beside the economy until it is removed.
    static MarketLoop& Start(Records<PriceWalk> prices, TimeSpan period);

    MarketLoop(Records<PriceWalk> prices, TimeSpan period);

    /// Every price has made its step.
    Event<> OnPassEnded;
    /// After an absence; not after the catch-up of `Start`.
    Event<> OnCaughtUp;

    void OnFrame() override;
    void OnPause(bool paused) override;

private:
    std::int64_t PeriodOf(UtcTime time) const { return time.Ticks() / _period.Ticks(); }
    bool IsInPass() const { return _next < _prices.size(); }
    void StepNext();
    /// Drops what is left of a pass.
    void CatchUp();

    const Records<PriceWalk> _prices;
    const TimeSpan _period;
    UtcTime _lastSeen;
    std::size_t _next = 0;
    bool _isPaused = false;
};

}  // namespace Korvane::Tessivar::Game
