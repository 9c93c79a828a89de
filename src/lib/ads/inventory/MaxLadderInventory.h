#pragma once

#include <map>

#include "lib/ads/inventory/MaxFullscreenInventory.h"

namespace Velloria::Ads::Max {

/// The mode "parallel": several units load side by side, and each walks down a ladder of floors of its own, whose last
/// step has none. The floors are fixed until an advert has earned something; from then on they follow its price. A
/// post-bid unit comes on top. When every unit has reached the bottom, all begin anew after the back-off.
class MaxLadderInventory : public MaxFullscreenInventory {
public:
    explicit MaxLadderInventory(MaxWaterfallConfigSource source);

    void EnsureFilled() override;
    void OnLoaded(const std::string& adUnitId, double price) override;
    void OnLoadFailed(const std::string& adUnitId) override;
    void OnAdClosed(const std::string& adUnitId) override;
    void OnDisplayFailed(const std::string& adUnitId) override;

protected:
    /// The step at which the unit loads next; none when there is nothing left for it.
    virtual std::optional<std::size_t> ClaimStep(const std::string& adUnitId) { return _rungs[adUnitId].step; }
    /// Every free unit had reached the bottom and has just been put back to the top.
    virtual void OnLadderExhausted() {}
    /// The unit's advert was closed or could not be shown.
    virtual void OnUnitReleased(const std::string& /*adUnitId*/) {}
    /// A claimed step was not used.
    virtual void OnClaimAbandoned(const std::string& /*adUnitId*/, std::size_t /*step*/) {}

    /// The steps above the one without a floor, as the document has them now.
    std::vector<double> PricedFloors() const;
    void SetStep(const std::string& adUnitId, std::size_t step) { _rungs[adUnitId].step = step; }

private:
    struct Rung {
        std::size_t step = 0;
        bool isExhausted = false;
        /// A load is being prepared.
        bool isScheduled = false;
        /// The ladder began anew while it was loading.
        bool restartsAfterCallback = false;
    };

    bool NeedsLoad(const std::string& adUnitId) const;
    void StartIdleUnits();
    Task<> LoadAtCurrentStep(Unit unit);
    void Exhaust(const std::string& adUnitId);
    void AdvanceAfterNoFill(const Unit& unit);
    const Unit* FindProbe(const std::string& adUnitId) const;
    /// What to do next whenever nothing may be under way any more.
    void SettleWhenIdle();
    Task<> LoadPostBidAfterDelay();
    void ReleaseUnit(const std::string& adUnitId);
    void RestartOpenLaddersForTier();

    std::map<std::string, Rung> _rungs;
    bool _postbidScheduled = false;
    /// It found nothing at any factor; tried again when an advert came or went, and after the back-off.
    bool _postbidGaveUp = false;
};

}  // namespace Velloria::Ads::Max
