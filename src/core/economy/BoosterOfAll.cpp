/*
 * Runs one timed booster from its start to its end. `Set` is the way a new state gets into the
 * player's row; the start, the flag and the screens follow after the commit. On each global tick
 * `Tick` first fits the start to the clock and then switches the booster off once no time remains.
 */
#include "core/economy/BoosterOfAll.h"

#include "business/framework/Booster.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/Wait.h"
#include "core/settings/SettingsContainer.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

BoosterOfAll::BoosterOfAll(BalanceCounter& economy) : _economy(economy) {
    economy.OnGlobalTick.Subscribe(this, &BoosterOfAll::Tick);
}

TimeSpan BoosterOfAll::RemainingTime() const {
    return TimeFormatter::GetRemainingTime(Booster::OfAll().End());
}

bool BoosterOfAll::Start() {
    return Set(true, Clock::UtcNow());
}

void BoosterOfAll::FollowClock() {
    if (SettingsContainer::IsBoosterEnabled()) {
        const UtcTime start = Period{_startTime, Booster::OfAll().End()}.FollowingClock().start;
        // Writes only when the start has moved, so an ordinary tick leaves the database alone.
        if (start != _startTime) Set(true, start);
    } else if (RemainingTime() > TimeSpan::Zero()) {
        // The flag is off, yet the clock shows time left: the start goes back to millisecond 0, so
        // that the booster does not seem to run again.
        Set(false, TimeFormatter::GetDateTimeFromMillis(0));
    }
}

void BoosterOfAll::Load(bool isEnabled, UtcTime startTime) {
    _startTime = startTime;
    // The saved flag is not enough: a booster that ran out between two runs loads as off.
    SettingsContainer::SetIsBoosterEnabled(isEnabled && RemainingTime() > TimeSpan::Zero());
}

bool BoosterOfAll::Set(bool isEnabled, UtcTime startTime) {
    auto& database = Database();
    // The column holds the start, whatever its name says.
    if (database.ExecuteCommand("UPDATE PLAYER_TABLE SET BOOSTER_ALL_ENABLED = ?, BOOSTER_ALL_TIME_LEFT = ?", isEnabled,
                                DataBase::UnixMillis(startTime)) != 1) {
        return false;
    }
    database.AfterCommit([this, isEnabled, startTime] {
        _startTime = startTime;
        SettingsContainer::SetIsBoosterEnabled(isEnabled);
        _economy.OnBusinessInfoChanged.Raise();
    });
    return true;
}

void BoosterOfAll::Tick() {
    FollowClock();
    if (!SettingsContainer::IsBoosterEnabled()) return;
    if (RemainingTime() <= TimeSpan::Zero()) {
        // It ends whether or not the disk takes that.
        SettingsContainer::SetIsBoosterEnabled(false);
        // A successful `Set` raises the event itself, so only a failed one goes on to the line
        // below.
        if (Set(false, _startTime)) return;
    }
    // The screens show the time that is left.
    _economy.OnBusinessInfoChanged.Raise();
}

}  // namespace Korvane::Tessivar::Game
