/*
 * Registers the transportation kind of fleet and supplies what sets it apart from the shared
 * FleetBusiness: its traits, its part of the table and the figures that merge conditions ask for.
 * The registration runs during static initialisation and enters the kind in the map of
 * BusinessKind, through which it is later opened or loaded. ValueFor answers a condition with the
 * profit or with a count of cars by category, and GetCarsProgress adds up the same counts against
 * their goals.
 */
#include "business/fleet/TransportationBusiness.h"

#include <stdexcept>

#include "business/mergers/ConditionContainer.h"
#include "core/config/EnumNames.h"

namespace Korvane::Tessivar::Game {
namespace {

const FleetBusiness::Traits Transportation{.type = BusinessType::Transportation,
                                           .tableType = TaxiTransportationDataTable::Kind::Transportation,
                                           .eventName = "transportation",
                                           .placementName = "Transp",
                                           .buyCars = "buy_vehicles"};

// The table is shared with other fleets, so the condition on TYPE keeps their rows from being
// loaded as transportation companies.
const BusinessKind::Registered transportationKind(
    BusinessType::Transportation, {.name = "shipping_business",
                                   .view = "FleetBusinessView",
                                   .nameQuestion = "write_transportation_company_title",
                                   .variants = BusinessKind::OnlyVariant<TransportationBusiness>,
                                   .create = BusinessKind::New<TransportationBusiness>,
                                   .load = BusinessKind::Rows<TransportationBusiness>("TYPE = ?", TRANSPORTATION_ID),
                                   .events = {"transportation_opened"}});

}  // namespace

TransportationBusiness::TransportationBusiness(DataTable row) : FleetBusiness(Transportation, std::move(row)) {}

TaxiTransportationDataTable TransportationBusiness::NewRow(int /*variant*/) {
    return FleetBusiness::NewRow(Transportation);
}

// Reads the category through the model of each car, so a car without a model must not be in the
// garage.
int TransportationBusiness::CountOf(TransportationCategory category) const {
    return static_cast<int>(std::ranges::count(GetCars(), static_cast<int>(category),
                                               [](const FleetCar& car) { return car.Model->Category; }));
}

std::optional<double> TransportationBusiness::ValueFor(MergeConditionType type) const {
    switch (type) {
        case MergeConditionType::MinimumProfit:
            return WithOwnBooster(Row().Profit);
        case MergeConditionType::CityCarsNum:
            return CountOf(TransportationCategory::City);
        case MergeConditionType::IntercityCarsNum:
            return CountOf(TransportationCategory::InterCity);
        default:
            return std::nullopt;
    }
}

CarsConditionProgress TransportationBusiness::GetCarsProgress(const Requirements& requirements) const {
    // A category that no requirement names stays at 0 of 0.
    struct {
        int count = 0;
        int goal = 0;
    } city, interCity;
    for (const auto& requirement : requirements) {
        const MergeConditionType type = requirement->RequirementType();
        // MinimumProfit is refused as well, although ValueFor knows it: its value is money and
        // must not be added to a number of cars.
        if (type != MergeConditionType::CityCarsNum && type != MergeConditionType::IntercityCarsNum)
            throw std::out_of_range(FormatInvariant("Can not progress cars by requirement {0}", NameOf(type)));
        auto& cars = type == MergeConditionType::CityCarsNum ? city : interCity;
        // ValueFor has a figure for both types that pass the check above, so the optional is not
        // empty here.
        cars.count += static_cast<int>(*ValueFor(type));
        cars.goal += static_cast<int>(requirement->GetExpectedValue());
    }
    return {city.count, city.goal, interCity.count, interCity.goal};
}

}  // namespace Korvane::Tessivar::Game
