/*
 * Runs one load cycle at a time: EnsureFilled starts it, LoadNext requests a unit, and the answer
 * in OnLoaded or OnLoadFailed moves to the next step, tries the post-bid unit or ends in
 * CompleteCycle. While _running is set, further requests are only remembered in _pendingRefill.
 * _pauseNumber makes a waiting load give up once a newer pause or the end of the cycle has
 * overtaken it.
 */
#include "lib/ads/inventory/MaxAdUnitWaterfall.h"

#include "engine/base/Log.h"
#include "engine/text/Format.h"

namespace Velloria::Ads::Max {
namespace {

std::vector<MaxAdUnitConfig> ProbeSteps(const MaxWaterfallConfig& config) {
    std::vector<MaxAdUnitConfig> steps = config.ResolveWaterfallSteps();
    // The post-bid unit is loaded separately, at a floor derived from loaded prices, so it must
    // not be probed as a step.
    std::erase_if(steps, [](const MaxAdUnitConfig& step) { return step.isPostbid; });
    return steps;
}

}  // namespace

// The source is copied to the base, not moved, because _stopOnFirstLoad still reads it afterwards.
MaxAdUnitWaterfall::MaxAdUnitWaterfall(MaxWaterfallConfigSource source)
    : MaxFullscreenInventory(source, ProbeSteps(source.Current())), _stopOnFirstLoad(source.Current().StopOnLoaded()) {}

void MaxAdUnitWaterfall::EnsureFilled() {
    // Has to precede the check, so that slots of vanished adverts count as free.
    DropStaleAdverts();
    if (!NeedsFilling()) return;
    if (_running) {
        _pendingRefill = true;
        return;
    }
    _running = true;
    _pendingRefill = false;
    _probeIndex = 0;
    _loadAttemptCount = 0;
    _postbidNoFillCount = 0;
    LoadNext().Forget();
}

bool MaxAdUnitWaterfall::NeedsFilling() const {
    return CanLoadPostBid() || std::any_of(_probeUnits.begin(), _probeUnits.end(),
                                           [this](const Unit& step) { return !_slots.IsBusy(step.Id()); });
}

double MaxAdUnitWaterfall::FloorFor(const Unit& step) const {
    if (step.isDefault) return 0;
    // If the last closed advert earned 10 and the step has multiplier 0.5, the floor is 5,
    // whatever its bidFloor says.
    if (_shownPrice.HasPositivePrice() && step.tierMultiplier) return _shownPrice.LastPrice() * *step.tierMultiplier;
    return step.bidFloor.value_or(0);
}

Task<> MaxAdUnitWaterfall::LoadNext() {
    while (_probeIndex < _probeUnits.size() && _slots.IsBusy(_probeUnits[_probeIndex].Id()))
        ++_probeIndex;
    if (_probeIndex >= _probeUnits.size()) {
        LoadPostBidAfterDelay().Forget();
        co_return;
    }
    auto pause = PauseBeforeLoad();
    // An overtaken pause must not load: _probeIndex may already point to another step, or past the
    // end.
    if (!co_await pause) co_return;
    const Unit& step = _probeUnits[_probeIndex];
    const double floor = FloorFor(step);
    Load(step, floor > 0 ? std::optional(floor) : std::nullopt);
}

Task<bool> MaxAdUnitWaterfall::PauseBeforeLoad() {
    const int number = ++_pauseNumber;
    auto pause = DelayBeforeLoadAttempt();
    co_await pause;
    // If pause 4 is waiting when an unexpected answer starts pause 5, the former finds 4 against 5
    // and returns false.
    co_return number == _pauseNumber;
}

void MaxAdUnitWaterfall::ContinueProbe() {
    // An answer outside a cycle does not walk the steps; it only checks whether a refill or retry
    // is due.
    if (!_running) return CompleteCycle();
    ++_probeIndex;
    LoadNext().Forget();
}

void MaxAdUnitWaterfall::OnLoaded(const std::string& adUnitId, double price) {
    _slots.MarkLoaded(adUnitId, price);
    // A fill of whichever unit starts the backoff again from its shortest delay.
    _retryAttempt = 0;
    const double revenue = _slots.PriceOf(adUnitId);
    Log::Info(FormatInvariant("#ads.Max - Unit {0} loaded. Revenue: {1}", adUnitId, revenue));
    if (IsPostbid(adUnitId)) {
        _postbidNoFillCount = 0;
        CompleteCycle();
    } else if (_stopOnFirstLoad) {
        CompleteCycle();
    } else if (ShouldStopCascadeAndLoadPostBid(revenue)) {
        Log::Info("#ads.Max - Cascade stopped: " + adUnitId +
                  " revenue beats bid floors of remaining probe steps. Loading PostBid.");
        LoadPostBidAfterDelay().Forget();
    } else {
        ContinueProbe();
    }
}

bool MaxAdUnitWaterfall::ShouldStopCascadeAndLoadPostBid(double revenue) const {
    if (revenue <= 0 || !_postbidUnit || _probeIndex >= _probeUnits.size()) return false;
    const double multiplier = _probeUnits[_probeIndex].tierMultiplier.value_or(0);
    // Revenue 10 at multiplier 0.5 compares as 5: it beats remaining floors of 4 and 3, but not
    // one of 5. With no step left the test holds, so the last step also leads to the post-bid
    // unit.
    const double comparable = multiplier > 0 ? revenue * multiplier : revenue;
    return std::all_of(_probeUnits.begin() + static_cast<std::ptrdiff_t>(_probeIndex) + 1, _probeUnits.end(),
                       [&](const Unit& step) {
                           const bool isLeft = !_slots.IsLoaded(step.Id()) && !_slots.IsLoading(step.Id());
                           return !isLeft || comparable > FloorFor(step);
                       });
}

void MaxAdUnitWaterfall::OnLoadFailed(const std::string& adUnitId) {
    Log::Info("#ads.Max - Unit " + adUnitId + " load failed. Moving to next...");
    _slots.TryConsumeLoad(adUnitId);
    if (IsPostbid(adUnitId)) {
        // Each no-fill lowers the multiplier, so the next post-bid attempt has a lower floor until
        // the minimum is reached.
        if (ShouldRetryPostBid()) {
            LoadPostBidAfterDelay().Forget();
        } else {
            CompleteCycle();
        }
        return;
    }
    ContinueProbe();
    const bool isDefault = std::any_of(_probeUnits.begin(), _probeUnits.end(),
                                       [&](const Unit& step) { return step.isDefault && step.Id() == adUnitId; });
    // Applies even if another unit has filled. Should ContinueProbe have ended the cycle and
    // scheduled a retry already, this call does nothing.
    if (isDefault) ScheduleRetry();
}

Task<> MaxAdUnitWaterfall::LoadPostBidAfterDelay() {
    if (CanLoadPostBid()) {
        auto pause = PauseBeforeLoad();
        if (!co_await pause) co_return;
    }
    // Checks again after the pause, as the priced advert may be gone. After a successful request
    // the cycle stays open until the network answers.
    if (!TryLoadPostBid()) CompleteCycle();
}

void MaxAdUnitWaterfall::CompleteCycle() {
    // Cleared before EnsureFilled, which would otherwise just set _pendingRefill again.
    _running = false;
    ++_pauseNumber;
    if (_pendingRefill) {
        _pendingRefill = false;
        EnsureFilled();
    } else if (!HasReadyAd() && NeedsFilling()) {
        ScheduleRetry();
    }
}

void MaxAdUnitWaterfall::OnAdClosed(const std::string& adUnitId) {
    // The price is read while the slot still holds the advert; it sets the floors of the cycle
    // started below.
    _shownPrice.Record(_slots.PriceOf(adUnitId));
    _slots.Drop(adUnitId);
    EnsureFilled();
}

void MaxAdUnitWaterfall::OnDisplayFailed(const std::string& adUnitId) {
    // No price is recorded, so floors keep following the last advert that was closed.
    _slots.Drop(adUnitId);
    EnsureFilled();
}

}  // namespace Velloria::Ads::Max
