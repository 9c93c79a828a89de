#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "business/fleet/FleetValues.h"

namespace Korvane::Tessivar::Game {

/// A car in a garage.
struct FleetCar {
    int Id = 0;
    /// The kilometres driven.
    double CurrentResource = 0;
    /// Never null, and of a category that there is.
    std::shared_ptr<const CarModel> Model;
};

/// In the order of their purchase.
using FleetCars = std::vector<FleetCar>;

/// The rows of one garage's cars. However many cars an operation concerns, it is one statement.
class FleetCarRows {
public:
    static constexpr const char* Table = "TAXI_TRANSPORTATION_CARS_TABLE";
    /// For each category; no fleet has more of them than the taxi.
    using Mileages = std::array<double, static_cast<std::size_t>(TaxiCategory::Elite) + 1>;

    explicit FleetCarRows(int ownerId) : _ownerId(ownerId) {}

    /// A car of an unknown category is logged and left in the file.
    FleetCars Read(const FleetValues& values) const;
    /// Gives the id of the first car; the others follow it.
    std::optional<int> Insert(const CarModel& model, int amount) const;
    /// Unrounded, so that the file comes to the very sum that the cars in memory do.
    bool AddMileage(const Mileages& mileages) const;
    bool Delete(const std::vector<int>& ids) const;

private:
    int _ownerId;
};

}  // namespace Korvane::Tessivar::Game
