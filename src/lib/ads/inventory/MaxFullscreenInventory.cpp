/*
 * Holds what the loading modes share: choosing the mode, sending a load, pausing between loads,
 * pricing the post-bid unit and retrying with backoff. _slots carries the state and price of each
 * unit from one step to the next, while the derived class decides the order of loads. Both a load
 * that throws and an elapsed retry lead back into that class, through OnLoadFailed and
 * EnsureFilled.
 */
#include "lib/ads/inventory/MaxFullscreenInventory.h"

#include "engine/base/Log.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Format.h"
#include "lib/ads/inventory/MaxAdUnitWaterfall.h"
#include "lib/ads/inventory/MaxGeneralPoolInventory.h"

namespace Velloria::Ads::Max {

using Platform::MediationClient;

std::unique_ptr<MaxFullscreenInventory> MaxFullscreenInventory::Create(MaxWaterfallConfigSource source) {
    const std::string mode = source.Current().EffectiveMode();
    if (mode == MaxWaterfallConfig::ModeParallel) return std::make_unique<MaxLadderInventory>(std::move(source));
    if (mode == MaxWaterfallConfig::ModeGeneralPool)
        return std::make_unique<MaxGeneralPoolInventory>(std::move(source));
    // Every mode other than the two above ends up here, unknown ones included.
    return std::make_unique<MaxAdUnitWaterfall>(std::move(source));
}

// The parameter has been moved from, so the other members read _source, which must therefore stay
// declared ahead of them.
MaxFullscreenInventory::MaxFullscreenInventory(MaxWaterfallConfigSource source, std::vector<Unit> probeUnits)
    : _source(std::move(source)),
      _probeUnits(std::move(probeUnits)),
      _postbidUnit(_source.Current().ResolvePostbidUnit()),
      _loadDelaySeconds(_source.Current().EffectiveLoadDelaySeconds()),
      _postBid(_source.Current()),
      _retry(_source.Current().retry) {}

std::string MaxFullscreenInventory::PickBestReadyAdUnit() const {
    std::string best;
    const auto consider = [&](const std::string& id) {
        // Readiness comes from the network's client, not from _slots, which may still list an
        // advert that has vanished.
        if (!MediationClient::IsReady(_source.Format(), id)) return;
        // An equal price does not replace the earlier unit: with 2, 3 and 3 the second wins. The
        // empty check lets a unit priced 0 be chosen; if nothing is ready, the result is empty.
        if (best.empty() || _slots.PriceOf(id) > _slots.PriceOf(best)) best = id;
    };
    for (const Unit& unit : _probeUnits)
        consider(unit.Id());
    if (_postbidUnit) consider(_postbidUnit->Id());
    return best;
}

bool MaxFullscreenInventory::Contains(const std::string& adUnitId) const {
    return IsPostbid(adUnitId) ||
           std::any_of(_probeUnits.begin(), _probeUnits.end(), [&](const Unit& unit) { return unit.Id() == adUnitId; });
}

void MaxFullscreenInventory::OnExpiredReloaded(const std::string& adUnitId, double newPrice) {
    _slots.MarkLoaded(adUnitId, newPrice);
    Log::Info(FormatInvariant("#ads.Max - Unit {0} expired and reloaded. Revenue: {1}", adUnitId, newPrice));
}

void MaxFullscreenInventory::Load(const Unit& unit, std::optional<double> floor) {
    const std::string& id = unit.Id();
    // Marked before the request goes out, so an answer that comes during the call finds the slot
    // already loading.
    _slots.MarkLoading(id);
    ++_loadAttemptCount;
    try {
        if (floor && !_source.ExtraParameterKey().empty()) {
            const std::string text = *floor > 0 ? FormatInvariant("{0}", *floor) : std::string();
            MediationClient::SetExtraParameter(_source.Format(), id, _source.ExtraParameterKey(), text);
            Log::Info("#ads.Max - Unit " + id +
                      (text.empty() ? " bid floor cleared (no-floor step)" : " bid floor set to " + text));
        }
        MediationClient::Load(_source.Format(), id);
    } catch (const std::exception& error) {
        Log::Error("#ads.Max - Exception during loading unit " + id + ": " + error.what());
        // Posted rather than called directly, so that a failing unit does not start the next load
        // from inside this one. The object may be gone by then, hence the life check; the id is
        // captured as a copy.
        MainThread::Post([this, life = GetLife(), id] {
            if (!life.HasEnded()) OnLoadFailed(id);
        });
    }
}

Task<> MaxFullscreenInventory::DelayBeforeLoadAttempt() {
    // The first load after the count was reset goes out at once: with a delay of 2 seconds, three
    // loads wait 0, 2 and 2.
    if (_loadAttemptCount == 0 || _loadDelaySeconds == 0) return Task<>::Completed();
    return Delay(TimeSpan::FromSeconds(_loadDelaySeconds));
}

void MaxFullscreenInventory::DropStaleAdverts() {
    const auto dropVanished = [this](const std::string& id) {
        // An advert on the screen is spared, since the client need not call it ready any more.
        if (_slots.IsLoaded(id) && !_slots.IsShown(id) && !MediationClient::IsReady(_source.Format(), id))
            _slots.Drop(id);
    };
    for (const Unit& unit : _probeUnits)
        dropVanished(unit.Id());
    if (!_postbidUnit) return;
    const std::string& id = _postbidUnit->Id();
    dropVanished(id);
    if (!_slots.IsLoaded(id) || _slots.PriceOf(id) > 0) return;
    Log::Warning("#ads.Max - Dropping stale postbid " + id + " (zero revenue) at cycle start.");
    _slots.Drop(id);
}

bool MaxFullscreenInventory::CanLoadPostBid() const {
    if (!_postbidUnit || _slots.IsBusy(_postbidUnit->Id())) return false;
    // A loaded probe advert with a price is required, because the post-bid floor is a multiple of
    // it.
    return std::any_of(_probeUnits.begin(), _probeUnits.end(), [this](const Unit& unit) {
        return _slots.IsLoaded(unit.Id()) && _slots.PriceOf(unit.Id()) > 0;
    });
}

bool MaxFullscreenInventory::TryLoadPostBid() {
    if (!CanLoadPostBid()) return false;
    // Its own price is left out, so that it cannot raise its own floor. With a best price of 10,
    // multiplier 1.5, step 0.2 and one no-fill, the floor is 10 * 1.3 = 13, provided the minimum
    // multiplier is not higher.
    const double best = _slots.MaxPriceExcluding(_postbidUnit->Id());
    Load(*_postbidUnit, best * _postBid.EffectiveMultiplier(_postbidNoFillCount));
    return true;
}

bool MaxFullscreenInventory::ShouldRetryPostBid() {
    // Judges the multiplier that has just failed, then counts the no-fill: 1.5 is tested here, and
    // the next load uses 1.3 if the step is 0.2.
    return _postBid.ShouldRetryAfterNoFill(_postBid.EffectiveMultiplier(_postbidNoFillCount++));
}

void MaxFullscreenInventory::ScheduleRetry() {
    // One timer at a time; a call while it runs does not lengthen the backoff either.
    if (_retryScheduled) return;
    _retryScheduled = true;
    ++_retryAttempt;
    RetryAfterBackoff().Forget();
}

Task<> MaxFullscreenInventory::RetryAfterBackoff() {
    // With a base of 5 and a limit of 60 seconds, attempts 1 to 5 wait 5, 10, 20, 40 and 60.
    co_await Delay(TimeSpan::FromSeconds(_retry.DelayForAttempt(_retryAttempt)));
    // Cleared before EnsureFilled, because a cycle that fails again must be able to schedule the
    // next retry.
    _retryScheduled = false;
    EnsureFilled();
}

}  // namespace Velloria::Ads::Max
