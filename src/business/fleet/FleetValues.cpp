/*
 * Describes how the garage settings are read from configuration and which rules they must meet.
 * The field rules cover single values, and the checks cover what spans several lists, such as a
 * car's category. Taxi and transportation use the same description and differ in the number of
 * categories that `EndsWith` demands.
 */
#include "business/fleet/FleetValues.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {
namespace {

// Category numbers are places in the list, so its length must be the last number plus one: `Elite`
// is 5 and asks for six entries, `InterCity` is 1 and asks for two.
ConfigFile<FleetValues>::CrossCheck EndsWith(auto lastCategory) {
    return [lastCategory](FleetValues& values, const Place& place, ConfigReport& report) {
        if (std::ssize(values.Categories) != static_cast<int>(lastCategory) + 1)
            report.Add(place.Member("Categories"), "must hold each category once");
    };
}

}  // namespace

void Describe(Fields<CarCategoryInfo>& fields) {
    fields("Name", &CarCategoryInfo::Name).Required().Unique().Key();
    fields("Tint", &CarCategoryInfo::Tint).Required();
    fields("Profit", &CarCategoryInfo::Profit).AboveZero();
    fields("MileagePerHour", &CarCategoryInfo::MileagePerHour).AboveZero();
}

void Describe(Fields<CarModel>& fields) {
    fields("ContainerId", &CarModel::ContainerId).Required().Unique();
    fields("Name", &CarModel::Name).Required();
    fields("Image", &CarModel::Image).Required().Unique().Picture();
    fields("Category", &CarModel::Category).Required();
    fields("Resource", &CarModel::Resource).AboveZero();
    fields("Price", &CarModel::Price).AboveZero();
}

void Describe(Fields<GarageExpansion>& fields) {
    fields("UpdateTime", &GarageExpansion::UpdateTime).AboveZero();
    fields("ExpandSize", &GarageExpansion::ExpandSize).AboveZero();
    fields("Price", &GarageExpansion::Price).AboveZero();
}

void Describe(Fields<FleetValues>& fields) {
    fields("Capitalization", &FleetValues::Capitalization).AboveZero();
    fields("Capacity", &FleetValues::Capacity).AboveZero();
    fields("Expansions", &FleetValues::Expansions).Required();
    fields("Categories", &FleetValues::Categories).Required();
    fields("Cars", &FleetValues::Cars).Required();
    fields.Check([](FleetValues& values, const Place& place, ConfigReport& report) {
        // Levels are tested against `ExpansionLevels` and then index this list directly, so the
        // two must agree.
        if (std::ssize(values.Expansions) != FleetValues::ExpansionLevels)
            report.Add(place.Member("Expansions"), "must hold three offers");
        for (const auto& car : values.Cars) {
            // `CategoryOf` indexes without a test of its own and relies on this one.
            if (!values.HasCategory(car->Category))
                report.Add(place.Member("Cars"), "has " + car->Name + " in a category that there is not");
            // Zero stands for no price yet, which works because prices must be above zero. Prices
            // of 900, 700 and 800 give 900, then 700, and stay there. `GetNotifyInfo` divides by
            // the result.
            if (values.MinCarPrice == 0 || car->Price < values.MinCarPrice) values.MinCarPrice = car->Price;
        }
    });
}

const ConfigFile<FleetValues> Settings::TaxiCarsValuesContainer("TaxiCarsValuesContainer",
                                                                EndsWith(TaxiCategory::Elite));
const ConfigFile<FleetValues> Settings::TransportationCarsValuesContainer("TransportationCarsValuesContainer",
                                                                          EndsWith(TransportationCategory::InterCity));

}  // namespace Korvane::Tessivar::Game
