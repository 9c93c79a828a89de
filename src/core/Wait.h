#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Names.h"
#include "engine/base/Subscriber.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

class WaitList;

/// When a wait runs. Rows keep either its start or its end.
struct Period {
    UtcTime start;
    UtcTime end;
    bool operator==(const Period&) const = default;

    static std::optional<Period> From(bool isRunning, UtcTime start, TimeSpan duration);
    static std::optional<Period> Until(bool isRunning, UtcTime end, TimeSpan duration);

    /// On the economy's tick: the same by a clock that was set back. It has left what it had before, and never more
    /// than its length.
    Period FollowingClock() const;
};

/// Something that takes its time: an upgrade, a repair, a transfer. It keeps nothing itself. The row says whether and
/// when it runs, so it is started, shortened and taken back by changing the row:
///
///     Wait _repair{Waits(), {
///         .period = [this] { return Period::Until(Row().IsRepairing, Row().RepairEnd, RepairTime); },
///         .complete = [this] { return Change([](DealerRow& row) { row.IsRepairing = false; ++row.Repairs; }); },
///         .move = [this](Period to) { return Change([to](DealerRow& row) { row.RepairEnd = to.end; }); },
///         .placement = "BusDealerSkipRepair"}};
///
/// `complete` runs only while the wait runs, once: when its list finds that the time is up, or for a skip. A part of
/// something (a region, a car) holds its own waits and enters them in its owner's list; they leave it when they die.
class Wait : public Subscriber {
public:
    static constexpr int TicketPrice = 1;

    struct Rules {
        /// Nothing while it does not run.
        std::function<std::optional<Period>()> period;
        /// Ends it in the row and grants what was waited for, in one transaction. It may start the next period.
        std::function<bool()> complete;
        /// Writes the period into the row in place of its own, when the clock was set back.
        std::function<bool(Period to)> move;
        /// What tickets for a skip are noted under.
        std::string placement = {};
        /// Where it is not "Rewarded" and `placement`.
        std::string advertPlacement = {};
    };

    Wait(WaitList& list, Rules rules);
    Wait(const Wait&) = delete;
    Wait& operator=(const Wait&) = delete;

    std::optional<Period> Current() const;
    /// Also when its time is up and it has not been completed yet.
    bool IsRunning() const { return Current().has_value(); }
    /// Never negative; zero while it does not run.
    TimeSpan TimeLeft() const;
    /// 0 to 1; 0 while it does not run.
    double Progress() const;

    /// Completes it now. Each is false, and costs nothing, when it does not run or could not be saved.
    bool Complete();
    bool SkipForTickets();
    /// `Complete` for a reward that comes later: it acts on the period that runs now, or not at all. Safe to keep.
    std::function<bool()> Skip();

    const std::string& Placement() const { return _rules.placement; }
    std::string AdvertPlacement() const;

private:
    friend class WaitList;

    Ref<WaitList> _list;
    Rules _rules;
};

/// The waits of one owner, who calls `FollowClock` on the economy's tick. A business has one that does so by itself,
/// and completes them within its income step.
class WaitList : public Subscriber {
public:
    /// Completes those that are due. After the clock was set back, each has left what it had before.
    void FollowClock();
    /// Completes those that end by then, earliest first, also periods that begin on the way; `before` hears of each end
    /// first. One that refuses is tried again by the next call.
    void CompleteUntil(UtcTime time, const std::function<void(UtcTime end)>& before = {});
    bool IsAnyRunning() const;
    /// The owner leaves the game: none of them runs any more.
    void Stop() { EndSubscriptions(); }

private:
    friend class Wait;
    std::vector<Ref<Wait>> _waits;
};

}  // namespace Korvane::Tessivar::Game
