#pragma once

#include <set>

#include "lib/ads/inventory/MaxLadderInventory.h"

namespace Velloria::Ads::Max {

/// The mode "general_pool": while no price is known and nothing is loaded, the units share one way down the ladder, so
/// that each request takes the next floor that nobody has tried. Otherwise each walks its own.
class MaxGeneralPoolInventory : public MaxLadderInventory {
public:
    using MaxLadderInventory::MaxLadderInventory;

protected:
    std::optional<std::size_t> ClaimStep(const std::string& adUnitId) override;
    void OnLadderExhausted() override;
    void OnUnitReleased(const std::string& adUnitId) override { _unpricedAttempted.erase(adUnitId); }
    void OnClaimAbandoned(const std::string& adUnitId, std::size_t step) override;

private:
    bool WalksPrivateLadder() const;

    /// The next floor to hand out
    std::size_t _cursor = 0;
    /// Units that have tried without a floor on this way down.
    std::set<std::string> _unpricedAttempted;
};

}  // namespace Velloria::Ads::Max
