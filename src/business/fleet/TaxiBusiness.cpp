/*
 * Makes the taxi company out of the general garage business by giving it its traits and
 * registering its kind. The registration names how such a business is created and which rows are
 * loaded as one.
 */
#include "business/fleet/TaxiBusiness.h"

#include "business/mergers/ConditionContainer.h"

namespace Korvane::Tessivar::Game {
namespace {

// Must live as long as any taxi business, because the base class keeps a reference to it.
const FleetBusiness::Traits Taxi{.type = BusinessType::Taxi,
                                 .tableType = TaxiTransportationDataTable::Kind::Taxi,
                                 .eventName = "taxi",
                                 .placementName = "Taxi",
                                 .buyCars = "buy_cars"};

const BusinessKind::Registered taxiKind(BusinessType::Taxi,
                                        {.name = "taxi_business",
                                         .view = "FleetBusinessView",
                                         .nameQuestion = "write_taxi_station_title",
                                         .variants = BusinessKind::OnlyVariant<TaxiBusiness>,
                                         .create = BusinessKind::New<TaxiBusiness>,
                                         .load = BusinessKind::Rows<TaxiBusiness>("TYPE = ?", TAXI_ID),
                                         .events = {"taxi_opened"}});

}  // namespace

TaxiBusiness::TaxiBusiness(DataTable row) : FleetBusiness(Taxi, std::move(row)) {}

TaxiTransportationDataTable TaxiBusiness::NewRow(int /*variant*/) {
    return FleetBusiness::NewRow(Taxi);
}

// Answers only for the all-time income; any other condition gets no value.
std::optional<double> TaxiBusiness::ValueFor(MergeConditionType type) const {
    if (type != MergeConditionType::AllTimeIncome) return std::nullopt;
    return GetAllTimeIncome();
}

}  // namespace Korvane::Tessivar::Game
