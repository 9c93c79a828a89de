/*
 * A garage business with the taxi's traits, which also offers its all-time income to merge
 * conditions.
 */
#pragma once

#include "business/fleet/FleetBusiness.h"

namespace Korvane::Tessivar::Game {

class TaxiBusiness : public FleetBusiness {
public:
    explicit TaxiBusiness(DataTable row);
    static DataTable NewRow(int variant);

private:
    std::optional<double> ValueFor(MergeConditionType type) const override;
};

}  // namespace Korvane::Tessivar::Game
