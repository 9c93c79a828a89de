#pragma once

#include "business/fleet/FleetBusiness.h"

namespace Korvane::Tessivar::Game {

class TransportationBusiness : public FleetBusiness {
public:
    explicit TransportationBusiness(DataTable row);
    static DataTable NewRow(int variant);

    /// Throws for a requirement that is no number of cars.
    CarsConditionProgress GetCarsProgress(const Requirements& requirements) const;

private:
    std::optional<double> ValueFor(MergeConditionType type) const override;
    int CountOf(TransportationCategory category) const;
};

}  // namespace Korvane::Tessivar::Game
