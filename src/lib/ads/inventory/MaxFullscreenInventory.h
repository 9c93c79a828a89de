#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Subscriber.h"
#include "engine/tasks/Task.h"
#include "lib/ads/inventory/LoadingPolicies.h"
#include "lib/ads/inventory/MaxWaterfallConfigSource.h"
#include "lib/ads/inventory/WaterfallSlots.h"

namespace Velloria::Ads::Max {

/// The loaded adverts of one fullscreen format. Decides which units to load, when and at which least price, and which
/// advert to show. The presenter passes on what the network reports.
class MaxFullscreenInventory : public Subscriber {
public:
    /// Of the kind that the format's "mode" asks for.
    static std::unique_ptr<MaxFullscreenInventory> Create(MaxWaterfallConfigSource source);

    bool HasReadyAd() const { return !PickBestReadyAdUnit().empty(); }
    /// US dollars; 0 when nothing is ready.
    double ReadyAdPrice() const { return _slots.PriceOf(PickBestReadyAdUnit()); }
    /// The best paid of those that the network can show now, the earlier one of equals; empty when there is none.
    std::string PickBestReadyAdUnit() const;
    bool Contains(const std::string& adUnitId) const;

    /// Starts to load whatever is missing.
    virtual void EnsureFilled() = 0;
    virtual void OnLoaded(const std::string& adUnitId, double price) = 0;
    virtual void OnLoadFailed(const std::string& adUnitId) = 0;
    void OnShown(const std::string& adUnitId) { _slots.MarkShown(adUnitId); }
    virtual void OnAdClosed(const std::string& adUnitId) = 0;
    virtual void OnDisplayFailed(const std::string& adUnitId) = 0;
    void OnExpiredReloaded(const std::string& adUnitId, double newPrice);

protected:
    using Unit = MaxAdUnitConfig;

    MaxFullscreenInventory(MaxWaterfallConfigSource source, std::vector<Unit> probeUnits);

    /// Sends the least price and asks for an advert; 0 ends an earlier floor, none keeps it. An error of the network is
    /// logged and counts as a no-fill, which is reported in the next frame like any other.
    void Load(const Unit& unit, std::optional<double> floor);
    /// The configured pause, but not before the first load.
    Task<> DelayBeforeLoadAttempt();
    /// Forgets adverts that the network no longer has, and a post-bid advert without a price.
    void DropStaleAdverts();

    bool IsPostbid(const std::string& adUnitId) const { return _postbidUnit && _postbidUnit->Id() == adUnitId; }
    /// It is free, and there is a price to beat.
    bool CanLoadPostBid() const;
    /// False when it cannot be loaded now.
    bool TryLoadPostBid();
    /// Counts the no-fill; whether to try again at a lower factor.
    bool ShouldRetryPostBid();

    /// Calls `EnsureFilled` after the back-off; one wait at a time.
    void ScheduleRetry();

    MaxWaterfallConfigSource _source;
    std::vector<Unit> _probeUnits;
    std::optional<Unit> _postbidUnit;
    WaterfallSlots _slots;
    ShownPriceTracker _shownPrice;
    int _loadAttemptCount = 0;
    int _postbidNoFillCount = 0;
    int _retryAttempt = 0;

private:
    Task<> RetryAfterBackoff();

    double _loadDelaySeconds;
    PostBidPolicy _postBid;
    RetryPolicy _retry;
    bool _retryScheduled = false;
};

}  // namespace Velloria::Ads::Max
