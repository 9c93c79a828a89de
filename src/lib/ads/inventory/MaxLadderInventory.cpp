/*
 * Keeps several units loading at once by moving each down a list of floors until one fills. A load
 * runs through LoadAtCurrentStep, a pause and Load; the answer comes back through OnLoaded or
 * OnLoadFailed, which clear the rung or move it a step on. SettleWhenIdle then picks the next
 * action once nothing is under way. The rungs hold the place on the ladder, while the slots hold
 * what is loading, loaded or shown.
 */
#include "lib/ads/inventory/MaxLadderInventory.h"

#include "engine/base/Log.h"
#include "engine/text/Format.h"

namespace Velloria::Ads::Max {

MaxLadderInventory::MaxLadderInventory(MaxWaterfallConfigSource source)
    : MaxFullscreenInventory(source, source.Current().ResolveLadderProbeUnits()) {}

void MaxLadderInventory::EnsureFilled() {
    DropStaleAdverts();
    _postbidGaveUp = false;
    StartIdleUnits();
    SettleWhenIdle();
}

// Entries that are zero, negative or no number are dropped, since callers take the index just past
// the end as the step without a floor. With tier floors 1.5, 1 and 0 and a last price of 2, the
// result is 3 and 2.
std::vector<double> MaxLadderInventory::PricedFloors() const {
    const MaxWaterfallConfig config = _source.Current();
    const bool isPriceKnown = _shownPrice.HasPositivePrice();
    std::vector<double> floors = isPriceKnown ? config.tierFloors : config.bidFloors;
    std::erase_if(floors, [](double floor) { return !(floor > 0); });
    if (isPriceKnown) {
        for (double& floor : floors)
            floor *= _shownPrice.LastPrice();
    }
    return floors;
}

const MaxAdUnitConfig* MaxLadderInventory::FindProbe(const std::string& adUnitId) const {
    const auto found =
        std::find_if(_probeUnits.begin(), _probeUnits.end(), [&](const Unit& unit) { return unit.Id() == adUnitId; });
    return found == _probeUnits.end() ? nullptr : &*found;
}

// A unit in its pause is not yet marked as loading in the slots, so isScheduled keeps a second
// load from starting meanwhile.
bool MaxLadderInventory::NeedsLoad(const std::string& adUnitId) const {
    const auto rung = _rungs.find(adUnitId);
    return !_slots.IsBusy(adUnitId) && (rung == _rungs.end() || !rung->second.isScheduled);
}

void MaxLadderInventory::StartIdleUnits() {
    for (const Unit& unit : _probeUnits) {
        if (NeedsLoad(unit.Id()) && !_rungs[unit.Id()].isExhausted) LoadAtCurrentStep(unit).Forget();
    }
}

Task<> MaxLadderInventory::LoadAtCurrentStep(Unit unit) {
    const std::string& id = unit.Id();
    // The reference outlives the pause because a std::map keeps its elements in place, and rungs
    // are reset by assignment, not erased.
    Rung& rung = _rungs[id];
    if (!NeedsLoad(id) || rung.isExhausted) {
        SettleWhenIdle();
        co_return;
    }
    // Claimed before the pause, so that units sharing a ladder do not pick the same floor.
    const std::optional<std::size_t> claimed = ClaimStep(id);
    if (!claimed || *claimed > PricedFloors().size()) {
        Exhaust(id);
        co_return;
    }
    rung.isScheduled = true;
    auto pause = DelayBeforeLoadAttempt();
    co_await pause;
    rung.isScheduled = false;
    if (!NeedsLoad(id)) {
        OnClaimAbandoned(id, *claimed);
        SettleWhenIdle();
        co_return;
    }
    // The ladder may have begun anew, or have got other steps, during the pause.
    const std::vector<double> floors = PricedFloors();
    // Reads rung.step and not the claimed one, as a restart may have set it to 0. With two floors,
    // steps 0 and 1 send them, step 2 sends 0, and step 3 is past the end.
    if (rung.step > floors.size()) {
        Exhaust(id);
    } else {
        Load(unit, rung.step < floors.size() ? floors[rung.step] : 0);
    }
}

void MaxLadderInventory::Exhaust(const std::string& adUnitId) {
    _rungs[adUnitId].isExhausted = true;
    SettleWhenIdle();
}

void MaxLadderInventory::AdvanceAfterNoFill(const Unit& unit) {
    if (++_rungs[unit.Id()].step <= PricedFloors().size()) {
        LoadAtCurrentStep(unit).Forget();
    } else {
        Exhaust(unit.Id());
    }
}

void MaxLadderInventory::OnLoaded(const std::string& adUnitId, double price) {
    // A report with no load outstanding is ignored, so a repeated one cannot move the ladder
    // twice.
    if (!_slots.TryConsumeLoad(adUnitId)) return;
    _slots.MarkLoaded(adUnitId, price);
    Log::Info(FormatInvariant("#ads.Max - Unit {0} loaded. Revenue: {1}", adUnitId, _slots.PriceOf(adUnitId)));
    if (IsPostbid(adUnitId)) {
        _postbidNoFillCount = 0;
        SettleWhenIdle();
        return;
    }
    _rungs[adUnitId] = Rung();
    _postbidGaveUp = false;
    // The post-bid goes first once there is a price; idle units wait until SettleWhenIdle runs
    // after it.
    if (_slots.PriceOf(adUnitId) > 0 && CanLoadPostBid() && !_postbidScheduled) {
        LoadPostBidAfterDelay().Forget();
    } else {
        StartIdleUnits();
        SettleWhenIdle();
    }
}

void MaxLadderInventory::OnLoadFailed(const std::string& adUnitId) {
    if (!_slots.TryConsumeLoad(adUnitId)) return;
    Log::Info("#ads.Max - Unit " + adUnitId + " load failed. Moving to next...");
    if (IsPostbid(adUnitId)) {
        if (ShouldRetryPostBid()) {
            LoadPostBidAfterDelay().Forget();
        } else {
            _postbidGaveUp = true;
            SettleWhenIdle();
        }
        return;
    }
    const Unit* unit = FindProbe(adUnitId);
    if (!unit) return;
    // This no-fill answers a floor from before the restart, so the unit starts at step 0 instead
    // of skipping it.
    if (_rungs[adUnitId].restartsAfterCallback) {
        _rungs[adUnitId] = Rung();
        LoadAtCurrentStep(*unit).Forget();
    } else {
        AdvanceAfterNoFill(*unit);
    }
}

void MaxLadderInventory::SettleWhenIdle() {
    if (_postbidScheduled || (_postbidUnit && _slots.IsLoading(_postbidUnit->Id()))) return;
    std::vector<std::string> empty;
    bool hasOpenLadder = false;
    for (const Unit& unit : _probeUnits) {
        const std::string& id = unit.Id();
        // One unit still at work is enough to wait; what becomes of its load leads back here.
        if (_slots.IsLoading(id) || _rungs[id].isScheduled) return;
        if (!NeedsLoad(id)) continue;
        empty.push_back(id);
        hasOpenLadder |= !_rungs[id].isExhausted;
    }
    if (CanLoadPostBid() && !_postbidGaveUp) {
        LoadPostBidAfterDelay().Forget();
    } else if (hasOpenLadder) {
        StartIdleUnits();
    } else if (!empty.empty()) {
        for (const std::string& id : empty)
            _rungs[id] = Rung();
        OnLadderExhausted();
        ScheduleRetry();
    }
}

Task<> MaxLadderInventory::LoadPostBidAfterDelay() {
    _postbidScheduled = true;
    auto pause = DelayBeforeLoadAttempt();
    co_await pause;
    _postbidScheduled = false;
    if (TryLoadPostBid()) co_return;
    // Without this mark SettleWhenIdle could choose the post-bid again at once, as CanLoadPostBid
    // may still hold.
    _postbidGaveUp = true;
    SettleWhenIdle();
}

void MaxLadderInventory::OnAdClosed(const std::string& adUnitId) {
    // Read before ReleaseUnit, which erases the slot and with it the price.
    _shownPrice.Record(_slots.PriceOf(adUnitId));
    ReleaseUnit(adUnitId);
    RestartOpenLaddersForTier();
    StartIdleUnits();
    SettleWhenIdle();
}

// No price is recorded here, so the floors do not move.
void MaxLadderInventory::OnDisplayFailed(const std::string& adUnitId) {
    ReleaseUnit(adUnitId);
    StartIdleUnits();
    SettleWhenIdle();
}

void MaxLadderInventory::ReleaseUnit(const std::string& adUnitId) {
    _slots.Drop(adUnitId);
    _rungs[adUnitId] = Rung();
    _postbidGaveUp = false;
    OnUnitReleased(adUnitId);
}

void MaxLadderInventory::RestartOpenLaddersForTier() {
    if (!_shownPrice.HasPositivePrice()) return;
    for (const Unit& unit : _probeUnits) {
        const std::string& id = unit.Id();
        if (_slots.IsLoaded(id) || _slots.IsShown(id)) continue;
        Rung& rung = _rungs[id];
        rung.step = 0;
        rung.isExhausted = false;
        rung.restartsAfterCallback = _slots.IsLoading(id);
    }
}

}  // namespace Velloria::Ads::Max
