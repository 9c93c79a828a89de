#pragma once

#include "lib/ads/inventory/MaxFullscreenInventory.h"

namespace Velloria::Ads::Max {

/// The mode "sequentially": one step after the other, each at its own floor, until a unit fills. Depending on the
/// document it then stops, goes on, or tries the post-bid unit at a floor far above the price it has. When nothing
/// could be loaded, the whole cascade is tried again, later each time.
class MaxAdUnitWaterfall : public MaxFullscreenInventory {
public:
    explicit MaxAdUnitWaterfall(MaxWaterfallConfigSource source);

    void EnsureFilled() override;
    void OnLoaded(const std::string& adUnitId, double price) override;
    void OnLoadFailed(const std::string& adUnitId) override;
    void OnAdClosed(const std::string& adUnitId) override;
    void OnDisplayFailed(const std::string& adUnitId) override;

private:
    bool NeedsFilling() const;
    double FloorFor(const Unit& step) const;
    /// The loaded price is above the floor of every step that is left.
    bool ShouldStopCascadeAndLoadPostBid(double revenue) const;
    /// Goes on at the present step. The cycle continues when the network answers.
    Task<> LoadNext();
    /// False when the cascade has gone on meanwhile: the network may report what nobody has asked for.
    Task<bool> PauseBeforeLoad();
    void ContinueProbe();
    Task<> LoadPostBidAfterDelay();
    void CompleteCycle();

    bool _stopOnFirstLoad;
    bool _running = false;
    /// Somebody asked for adverts during the cycle.
    bool _pendingRefill = false;
    std::size_t _probeIndex = 0;
    int _pauseNumber = 0;
};

}  // namespace Velloria::Ads::Max
