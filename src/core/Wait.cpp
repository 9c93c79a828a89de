/*
 * Runs timed jobs whose state lives in their owners' rows. A Wait asks its period callback anew at
 * each question, so it follows a changed row without being told. WaitList::FollowClock first moves
 * periods after a clock change and then lets CompleteUntil finish what is due, each through
 * Wait::Complete in a transaction. Callbacks may end waits, the list or its owner, hence the
 * checks of Ref and Life between steps.
 */
#include "core/Wait.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/economy/IncomeTimers.h"
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

std::optional<Period> Period::From(bool isRunning, UtcTime start, TimeSpan duration) {
    return isRunning ? std::optional(Period{start, start + duration}) : std::nullopt;
}

std::optional<Period> Period::Until(bool isRunning, UtcTime end, TimeSpan duration) {
    return isRunning ? std::optional(Period{end - duration, end}) : std::nullopt;
}

// A wait from 10:00 to 12:00 has an hour left at 11:00. When the clock is then set back three
// hours to 8:00, it becomes 7:00 to 9:00 and still has that hour.
Period Period::FollowingClock() const {
    const UtcTime now = Clock::UtcNow();
    const TimeSpan setBack = BalanceCounter::Instance->Timers().ClockSetBack();
    Period to = *this;
    // Otherwise it began after the clock was set.
    if (end - setBack > now) to = {start - setBack, end - setBack};
    // Nobody knows how long it had been running.
    if (to.start > now) to = {now, now + (end - start)};
    return to;
}

Wait::Wait(WaitList& list, Rules rules) : _list(list), _rules(std::move(rules)) {
    // The list holds a Ref, not ownership: a wait that has died tests false there and is swept out
    // by CompleteUntil.
    list._waits.emplace_back(this);
}

std::optional<Period> Wait::Current() const {
    return _list ? _rules.period() : std::nullopt;
}

TimeSpan Wait::TimeLeft() const {
    const std::optional<Period> period = Current();
    return period ? TimeFormatter::GetRemainingTime(period->end) : TimeSpan::Zero();
}

double Wait::Progress() const {
    const std::optional<Period> period = Current();
    if (!period) return 0;
    // A period without length counts as done, which also avoids dividing by zero. The lower bound
    // matters when the start is still ahead and more time is left than the whole length.
    return period->end > period->start ? std::max(0.0, 1 - TimeLeft() / (period->end - period->start)) : 1;
}

bool Wait::Complete() {
    // A copy: what was waited for may be the end of this wait's owner.
    const std::function<bool()> complete = _rules.complete;
    return IsRunning() && Database().TryRunInTransaction(complete);
}

bool Wait::SkipForTickets() {
    return BalanceCounter::Instance->UseTickets(TicketPrice, _rules.placement, Skip());
}

std::function<bool()> Wait::Skip() {
    return
        [wait = Ref<Wait>(this), period = Current()] { return wait && wait->Current() == period && wait->Complete(); };
}

std::string Wait::AdvertPlacement() const {
    return _rules.advertPlacement.empty() ? "Rewarded" + _rules.placement : _rules.advertPlacement;
}

void WaitList::FollowClock() {
    // All are asked first: to move one may move others.
    std::vector<std::pair<Ref<Wait>, Period>> late;
    for (const Ref<Wait>& wait : _waits) {
        const std::optional<Period> period = wait ? wait->Current() : std::nullopt;
        if (period && period->FollowingClock() != *period) late.emplace_back(wait, period->FollowingClock());
    }
    // The new periods were worked out before the first move, so waits that share a row are not set
    // back twice.
    const Life life = GetLife();
    for (const auto& [wait, to] : late) {
        if (!life.HasEnded() && wait && wait->IsRunning()) wait->_rules.move(to);
    }
    if (!life.HasEnded()) CompleteUntil(Clock::UtcNow());
}

void WaitList::CompleteUntil(UtcTime time, const std::function<void(UtcTime)>& before) {
    std::erase_if(_waits, [](const Ref<Wait>& wait) { return !wait; });
    std::vector<const Wait*> refused;
    // Who hears of a completed wait may end this list's owner.
    for (const Life life = GetLife(); !life.HasEnded();) {
        Ref<Wait> next;
        Period first;
        // Searched afresh each round, because a completion may start another period. With
        // ten-minute periods from 10:00 and a time of 10:25, those ending at 10:10 and 10:20 are
        // completed and the one ending at 10:30 stays.
        for (const Ref<Wait>& wait : _waits) {
            const std::optional<Period> period = wait ? wait->Current() : std::nullopt;
            if (!period || period->end > time || (next && period->end >= first.end)) continue;
            if (std::find(refused.begin(), refused.end(), wait.Get()) != refused.end()) continue;
            next = wait;
            first = *period;
        }
        if (!next) return;
        if (before) before(first.end);
        if (next) next->Complete();
        // The same period still running means that completion failed. Without this the loop would
        // pick that wait again and never finish.
        if (next && next->Current() == first) refused.push_back(next.Get());
    }
}

bool WaitList::IsAnyRunning() const {
    return std::any_of(_waits.begin(), _waits.end(), [](const Ref<Wait>& wait) { return wait && wait->IsRunning(); });
}

}  // namespace Korvane::Tessivar::Game
