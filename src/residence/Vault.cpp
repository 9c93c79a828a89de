/*
 * Builds the precious resources of a residence from their saved rows and sums up their worth.
 */
#include "residence/Vault.h"

#include "residence/Residence.h"

namespace Korvane::Tessivar::Game {

Vault::Vault(Residence& residence, std::vector<PreciousResource::Row> rows) : _residence(residence) {
    for (const ResourceInfo& info : Settings::ResidenceContainer->ResourcesInfo) {
        // The number of resources built so far is the index of the next row. With too few rows
        // `at` throws instead of reading past the end.
        PreciousResource::Row& row = rows.at(_preciousResources.size());
        _preciousResources.push_back(std::make_unique<PreciousResource>(residence, info, std::move(row)));
    }
}

double Vault::Cost() const {
    double cost = 0;
    for (const auto& resource : _preciousResources)
        cost += resource->Cost();
    return cost;
}

double Vault::SpentOnUpgrades() const {
    return static_cast<double>(_residence.Saved().SpentOnVaultExpand);
}

}  // namespace Korvane::Tessivar::Game
