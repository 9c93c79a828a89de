#pragma once

#include "engine/base/Names.h"
#include "engine/base/Subscriber.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

class BalanceCounter;

/// The booster of all businesses. The screens go by its flag, `SettingsContainer::IsBoosterEnabled`, and the income
/// steps by its start: this class keeps the two in agreement.
class BoosterOfAll : public Subscriber {
public:
    explicit BoosterOfAll(BalanceCounter& economy);

    /// Of the last one, also when that has ended: the time before its end may not be paid yet.
    const UtcTime& StartTime() const { return _startTime; }
    TimeSpan RemainingTime() const;

    /// Starts it now, also while it runs. False when that was not saved.
    bool Start();

    void Load(bool isEnabled, UtcTime startTime);

private:
    bool Set(bool isEnabled, UtcTime startTime);
    void Tick();
    /// After the clock was set back, one that has ended stays so.
    void FollowClock();

    BalanceCounter& _economy;
    UtcTime _startTime;
};

}  // namespace Korvane::Tessivar::Game
