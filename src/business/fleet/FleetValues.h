#pragma once

#include <string>
#include <vector>

#include "core/config/Catalogue.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

// The places of the categories in their catalogues.
enum class TaxiCategory { Economy = 0, Comfort, ComfortPlus, Business, Premier, Elite };
enum class TransportationCategory { City = 0, InterCity };

/// What all cars of a category share.
struct CarCategoryInfo {
    /// Localisation key.
    std::string Name;
    Colour Tint;
    /// What one car earns and drives in an hour.
    double Profit = 0;
    double MileagePerHour = 0;
};
void Describe(Fields<CarCategoryInfo>& fields);

/// A car as it is sold. An owned one keeps the values that it was bought with.
struct CarModel {
    int ContainerId = 0;
    std::string Name;
    /// Empty for an owned car that the catalogue has no more.
    std::string Image;
    int Category = 0;
    /// It is scrapped when it has driven so many kilometres.
    double Resource = 0;
    double Price = 0;

    bool operator==(const CarModel&) const = default;
};
void Describe(Fields<CarModel>& fields);

/// One of the offers for more places, which can be taken any number of times.
struct GarageExpansion {
    /// In minutes.
    double UpdateTime = 0;
    int ExpandSize = 0;
    double Price = 0;
};
void Describe(Fields<GarageExpansion>& fields);

/// What the designers set for a business with a garage.
struct FleetValues {
    static constexpr int ExpansionLevels = 3;

    /// The price of opening it, and the places that it then has.
    double Capitalization = 0;
    int Capacity = 0;
    std::vector<GarageExpansion> Expansions;
    std::vector<CarCategoryInfo> Categories;
    /// In the order of the shop.
    Records<CarModel> Cars;
    /// Follows from the cars.
    double MinCarPrice = 0;

    bool HasCategory(int category) const { return category >= 0 && category < std::ssize(Categories); }
    const CarCategoryInfo& CategoryOf(const CarModel& car) const {
        return Categories[static_cast<std::size_t>(car.Category)];
    }
};
void Describe(Fields<FleetValues>& fields);

namespace Settings {
extern const ConfigFile<FleetValues> TaxiCarsValuesContainer;
extern const ConfigFile<FleetValues> TransportationCarsValuesContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
