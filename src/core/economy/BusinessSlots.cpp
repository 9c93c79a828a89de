/*
 * Keeps the slots that the player has bought and the single one that is on its way. `Buy` takes
 * the payment and notes the id and start in the player's row; the global tick fits that start to
 * the clock and calls `Complete` when the time is over, which moves the slot to the bought ones.
 * Changes of `Buy` and `Complete` reach the fields through `AfterCommit`, so memory does not run
 * ahead of the database.
 */
#include "core/economy/BusinessSlots.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/TimeFormatter.h"
#include "core/Wait.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "residence/ResidenceRewards.h"
#include "save/DatabaseService.h"
#include "save/Limits.h"
#include "save/PlayerDataTables.h"

namespace Korvane::Tessivar::Game {

using Services::FirebaseService;

namespace {

constexpr int None = BalanceCounter::None;

std::shared_ptr<BuySlotInfo> FindSlot(int id) {
    // Null also for an id that the settings do not know; callers have to allow for that.
    return id == None ? nullptr : Settings::additionalSlotsContainer->GetSlotByID(id);
}

}  // namespace

BusinessSlots::BusinessSlots(BalanceCounter& economy) : _economy(economy), _expandingID(None) {
    economy.OnGlobalTick.Subscribe(this, &BusinessSlots::FollowClock);
    economy.OnGlobalTick.Subscribe(this, &BusinessSlots::CompleteWhenDue);
}

int BusinessSlots::Bonus() const {
    int slots = Prefs().GetIntValue(ResidenceRewards::AllDiamondsBoughtKey, 0);
    DataBase::KeepCountSound(slots);
    return slots;
}

int BusinessSlots::Limit() const {
    // With 3 slots by default, 2 bought and a bonus of 1 the limit is 6. The slot on its way does
    // not count until `Complete` has added it.
    return SettingsContainer::Instance->DefaultBusinessesSlotsNumber() + static_cast<int>(_bought.size()) + Bonus();
}

TimeSpan BusinessSlots::RemainingTime() const {
    const auto slot = FindSlot(_expandingID);
    if (!slot) return TimeSpan::Zero();
    return TimeFormatter::GetRemainingTime(_expandingStartTime.AddSeconds(slot->BuyTimeInSeconds()));
}

double BusinessSlots::Progress() const {
    const auto slot = FindSlot(_expandingID);
    if (!slot || slot->BuyTimeInSeconds() <= 0) return 0;
    // With 150 of 600 seconds left this is 1 - 0.25 = 0.75. The clamp covers a clock that stands
    // before the start, where more than the whole time would remain.
    return std::clamp(1 - RemainingTime().TotalSeconds() / slot->BuyTimeInSeconds(), 0.0, 1.0);
}

bool BusinessSlots::Buy(const std::shared_ptr<BuySlotInfo>& slot) {
    // Bought slots are compared by pointer, not by id: another object with the same id would not
    // be recognised.
    if (_expandingID != None || std::ranges::find(_bought, slot) != _bought.end()) return false;
    return _economy.Buy(slot->Price(), [&] {
        // Taken once, so that the row and the field hold the same instant.
        const UtcTime now = Clock::UtcNow();
        Database().AfterCommit([this, slot, now] {
            _expandingID = slot->ID();
            _expandingStartTime = now;
            _economy.OnBusinessSlotsInfoChanged.Raise();
        });
        return Database().ExecuteCommand(
                   "UPDATE PLAYER_TABLE SET SLOT_ID_EXPANDING = ?, SLOTS_EXPANDING_START_TIME = ?", slot->ID(),
                   DataBase::UnixMillis(now)) == 1;
    });
}

bool BusinessSlots::Complete(int slotId) {
    // The first test matters when nothing is on its way: None would otherwise match None.
    if (_expandingID == None || slotId != _expandingID) return false;
    const auto slot = FindSlot(slotId);
    return Database().TryRunInTransaction([&] {
        // A slot that has gone from the settings is not added, but its id is still cleared below;
        // otherwise it would block every later purchase.
        if (slot && !AddBoughtSlotToDB(slot)) return false;
        Database().AfterCommit([this, slot] {
            _expandingID = None;
            if (slot)
                FirebaseService::SendSimpleMessageToAll(FormatInvariant("business_slot{0}_buy", slot->SlotNumber()));
            _economy.OnBusinessSlotsInfoChanged.Raise();
            _economy.OnBusinessInfoChanged.Raise();
        });
        return Database().ExecuteCommand("UPDATE PLAYER_TABLE SET SLOT_ID_EXPANDING = ?", None) == 1;
    });
}

bool BusinessSlots::AddBoughtSlotToDB(const std::shared_ptr<BuySlotInfo>& slot) {
    const int added = Database().ExecuteCommand(
        "INSERT OR IGNORE INTO BOUGHT_BUSINESS_SLOTS_TABLE (COLUMN_SLOT_ID, SLOT_PRICE) VALUES (?, ?)", slot->ID(),
        DataBase::Fraction(slot->Price()));
    // 0 means that the row was there already: this counts as success, but the slot is not put into
    // the list a second time. A negative result is a failure.
    if (added > 0) Database().AfterCommit([this, slot] { _bought.push_back(slot); });
    return added >= 0;
}

void BusinessSlots::FollowClock() {
    const auto slot = FindSlot(_expandingID);
    if (!slot) return;
    const Period period{_expandingStartTime, _expandingStartTime.AddSeconds(slot->BuyTimeInSeconds())};
    const UtcTime start = period.FollowingClock().start;
    if (start == _expandingStartTime) return;
    // The field moves only with the row; after a failed write the old start stays and the next
    // tick tries again.
    if (Database().ExecuteCommand("UPDATE PLAYER_TABLE SET SLOTS_EXPANDING_START_TIME = ?",
                                  DataBase::UnixMillis(start)) == 1)
        _expandingStartTime = start;
}

void BusinessSlots::CompleteWhenDue() {
    // After a failure the next tick tries again.
    if (RemainingTime() <= TimeSpan::Zero()) Complete(_expandingID);
}

void BusinessSlots::Load(int expandingID, UtcTime expandingStartTime) {
    _expandingID = expandingID;
    _expandingStartTime = expandingStartTime;
    _bought.clear();
    for (const auto& row : Database().Query<DataBase::BoughtSlotsDataTable>(
             "SELECT * FROM BOUGHT_BUSINESS_SLOTS_TABLE ORDER BY COLUMN_SLOT_ID")) {
        // Rows whose slot is no longer in the settings are left out and so do not raise the limit.
        if (const auto slot = FindSlot(row.ID)) _bought.push_back(slot);
    }
}

}  // namespace Korvane::Tessivar::Game
