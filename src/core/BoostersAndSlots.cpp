// The booster of all businesses, and the business slots that are bought and take their time.
#include <algorithm>

#include "business/framework/Booster.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/TimeFormatter.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using Services::FirebaseService;

namespace {

// The container may have no slot for an id, so callers check the result for null.
std::shared_ptr<BuySlotInfo> FindSlot(int id) {
    return Settings::additionalSlotsContainer->GetSlotByID(id);
}

}  // namespace

bool BalanceCounter::StartBooster() {
    // While a booster runs, this returns false before any write, so the running one keeps its
    // start time.
    return !SettingsContainer::IsBoosterEnabled() && SetBoosterStartTime();
}

bool BalanceCounter::SetBoosterStartTime() {
    // The column BOOSTER_ALL_TIME_LEFT receives the moment of the start in milliseconds, not a
    // duration. A result other than one changed row counts as failure and leaves the state in
    // memory untouched.
    if (Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET BOOSTER_ALL_ENABLED = 1, BOOSTER_ALL_TIME_LEFT = ?",
                                   TimeFormatter::GetDateTimeMillis(Clock::UtcNow())) != 1) {
        return false;
    }
    // Memory follows only after the commit, so a rolled back transaction leaves no booster
    // running. The flag is set before FollowBooster, which reads it.
    Database()->AfterCommit([this] {
        BoosterStartTime = Clock::UtcNow();
        SettingsContainer::SetIsBoosterEnabled(true);
        FollowBooster();
        OnBusinessInfoChanged.Raise();
    });
    return true;
}

TimeSpan BalanceCounter::GetBoosterRemainingTime() const {
    return TimeFormatter::GetRemainingTime(Booster::OfAll().End());
}

void BalanceCounter::CheckBoosterEnabled() {
    if (GetBoosterRemainingTime() <= TimeSpan::Zero()) {
        SettingsContainer::SetIsBoosterEnabled(false);
        Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET BOOSTER_ALL_ENABLED = 0");
        // The flag is already false here, so this call only unsubscribes and the checks end.
        FollowBooster();
    }
    OnBusinessInfoChanged.Raise();
}

void BalanceCounter::FollowBooster() {
    // Unsubscribing first keeps a single subscription, however often this is called.
    OnGlobalTick.Unsubscribe(this, &BalanceCounter::CheckBoosterEnabled);
    if (SettingsContainer::IsBoosterEnabled()) OnGlobalTick.Subscribe(this, &BalanceCounter::CheckBoosterEnabled);
}

int BalanceCounter::BonusSlots() const {
    return Prefs().GetIntValue("residence_diamonds_bought", 0);
}

int BalanceCounter::SlotsLimit() const {
    // With 3 default slots, 2 bought and 1 bonus slot the limit is 6.
    return SettingsContainer::Instance->DefaultBusinessesSlotsNumber() +
           static_cast<int>(Database()->BoughtSlots.size()) + BonusSlots();
}

bool BalanceCounter::BuySlot(const std::shared_ptr<BuySlotInfo>& slot) {
    const auto& bought = Database()->BoughtSlots;
    // One slot expands at a time; a second purchase is refused before any money is taken.
    if (SlotExpandingID != None) return false;
    // Shared pointers compare by address, so the caller must pass the same object that the bought
    // list holds, not an equal copy.
    if (std::find(bought.begin(), bought.end(), slot) != bought.end()) return false;

    // Taken once, so that the database and memory hold the same start time.
    const UtcTime now = Clock::UtcNow();
    return Buy(slot->Price(), [&] {
        Database()->UpdateSlotsExpandingStartTime(now);
        Database()->UpdateSlotIdExpanding(slot->ID());
        Database()->AfterCommit([this, slot, now] {
            SlotExpandingID = slot->ID();
            SlotExpandingStartTime = now;
            FollowSlotExpansion();
            OnBusinessSlotsInfoChanged.Raise();
        });
        return true;
    });
}

TimeSpan BalanceCounter::GetSlotsUpgradingRemainingTime() const {
    const auto slot = FindSlot(SlotExpandingID);
    // An id without a slot also gives zero, which CheckSlotsUpgraded takes as finished;
    // AddBusinessSlot then clears it.
    if (SlotExpandingID == None || !slot) return TimeSpan::Zero();
    return TimeFormatter::GetRemainingTime(SlotExpandingStartTime.AddSeconds(slot->BuyTimeInSeconds()));
}

double BalanceCounter::GetSlotsUpgradingProgress() const {
    const auto slot = FindSlot(SlotExpandingID);
    if (SlotExpandingID == None || !slot || slot->BuyTimeInSeconds() <= 0) return 0;
    // With a buying time of 600 seconds and 150 left this is 1 - 150 / 600 = 0.75. The clamp
    // covers a remaining time below zero or, after the clock was set back, above the whole.
    return std::clamp(1 - GetSlotsUpgradingRemainingTime().TotalSeconds() / slot->BuyTimeInSeconds(), 0.0, 1.0);
}

void BalanceCounter::CheckSlotsUpgraded() {
    if (GetSlotsUpgradingRemainingTime() <= TimeSpan::Zero()) AddBusinessSlot(SlotExpandingID);
}

bool BalanceCounter::AddBusinessSlot(int slotId) {
    if (SlotExpandingID == None || slotId != SlotExpandingID) return false;
    const auto slot = FindSlot(slotId);
    // After a failure the next tick tries again.
    return Database()->RunInTransaction([&] {
        // Clearing the expansion and adding the slot share one transaction, so a failure cannot
        // leave a slot that is paid for but neither expanding nor bought.
        Database()->UpdateSlotIdExpanding(None);
        if (slot) Database()->AddBoughtSlotToDB(slot);
        Database()->AfterCommit([this, slot] {
            // Must come before FollowSlotExpansion, which would otherwise subscribe the check
            // again.
            SlotExpandingID = None;
            FollowSlotExpansion();
            if (slot)
                FirebaseService::SendSimpleMessageToAll(FormatInvariant("business_slot{0}_buy", slot->SlotNumber()));
            OnBusinessSlotsInfoChanged.Raise();
            OnBusinessInfoChanged.Raise();
        });
    });
}

void BalanceCounter::FollowSlotExpansion() {
    OnGlobalTick.Unsubscribe(this, &BalanceCounter::CheckSlotsUpgraded);
    if (SlotExpandingID != None) OnGlobalTick.Subscribe(this, &BalanceCounter::CheckSlotsUpgraded);
}

void BalanceCounter::RestoreSlotsAfterLoad() {
    // A slot whose time has already run out is added within this call, without waiting for a tick.
    if (SlotExpandingID != None) CheckSlotsUpgraded();
}

}  // namespace Korvane::Tessivar::Game
