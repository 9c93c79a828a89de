#pragma once

#include <memory>
#include <vector>

#include "residence/PreciousResource.h"

namespace Korvane::Tessivar::Game {

/// Gold, silver and diamonds below a residence.
class Vault {
public:
    using Resources = std::vector<std::unique_ptr<PreciousResource>>;

    Vault(Residence& residence, std::vector<PreciousResource::Row> rows);

    /// In the order of `ResourceType`.
    const Resources& PreciousResources() const { return _preciousResources; }
    PreciousResource& Of(ResourceType type) const { return *_preciousResources[static_cast<std::size_t>(type)]; }
    /// The holdings at the present prices.
    double Cost() const;
    /// For finished expansions.
    double SpentOnUpgrades() const;

private:
    const Residence& _residence;
    Resources _preciousResources;
};

}  // namespace Korvane::Tessivar::Game
