/*
 * Runs a garage whose cars wear out: it buys them, counts their income and mileage over an
 * interval, and expands the places. The cars live twice, as rows of their own and as a list in the
 * business row, and purchases and earnings write the rows first and then replace the list through
 * `SetCars`, which also renews the hourly profit. `_traits` decides which daily events are raised,
 * and those wait for the commit.
 */
#include "business/fleet/FleetBusiness.h"

#include <algorithm>
#include <stdexcept>

#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"
#include "save/Limits.h"

namespace Korvane::Tessivar::Game {

FleetBusiness::FleetBusiness(const Traits& traits, DataTable saved)
    : UpgradingBusiness(
          {.type = traits.type, .stepTakesTax = false, .hasBooster = true, .childTables = {FleetCarRows::Table}},
          std::move(saved), "Bus" + traits.placementName + "SkipLevelUp"),
      _traits(traits) {
    DataTable& row = RepairRow();
    // From here on the level is an index into the expansions, also for saves that held a number of
    // places.
    row.UpgradeLevel = row.KnownLevel();
    DataBase::KeepCountSound(row.Capacity);
    if (row.Id != 0) row.SetCars(FleetCarRows(row.Id).Read(Values()));
}

TaxiTransportationDataTable FleetBusiness::NewRow(const Traits& traits) {
    DataTable row;
    row.Type = traits.tableType;
    row.Capitalization = row.Values().Capitalization;
    row.Capacity = row.Values().Capacity;
    return row;
}

bool FleetBusiness::AddNewCars(const std::shared_ptr<const CarModel>& selectedCar, int amount) {
    // Compares pointers, not values: the car must be the very object from the catalogue, and an
    // equal copy is refused.
    const bool isSoldHere = std::find(Values().Cars.begin(), Values().Cars.end(), selectedCar) != Values().Cars.end();
    if (!isSoldHere || amount < 1 || amount > FreePlaces()) return false;
    const double price = selectedCar->Price * amount;
    return Buy(price, [&](DataTable& row) {
        const std::optional<int> firstId = FleetCarRows(row.Id).Insert(*selectedCar, amount);
        if (!firstId) return false;
        FleetCars cars = *row.Cars;
        // The rows were inserted with consecutive ids: a first id of 41 and three cars give 41, 42
        // and 43.
        for (int i = 0; i < amount; ++i)
            cars.push_back({.Id = *firstId + i, .Model = selectedCar});
        row.SetCars(std::move(cars));
        row.Capitalization += price;
        Report(_traits.eventName + "_new_car_bought");
        AfterCommit([this, category = selectedCar->Category, amount] {
            if (_traits.type == BusinessType::Taxi)
                return DailyEvents::OnTaxiCarBought.Raise(TaxiCategory{category}, amount);
            DailyEvents::OnTransportationCarBought.Raise(TransportationCategory{category}, amount);
        });
        return true;
    });
}

// Splits the cars into those that last through the interval and those that reach their limit in
// it. With 990 of 1000 km driven, 20 km an hour and an interval of 2 hours, a car would come to
// 1030, so it earns for the half hour it has left, is scrapped, and its price leaves the
// capitalization.
double FleetBusiness::Earn(DataTable& row, const IncomeInterval& part) {
    if (row.Cars->empty() || part.Hours() == 0) return 0;
    const FleetValues& values = Values();
    FleetCarRows::Mileages mileages{};
    for (std::size_t category = 0; category < values.Categories.size(); ++category)
        mileages[category] = values.Categories[category].MileagePerHour * part.Hours();
    FleetCars kept;
    kept.reserve(row.Cars->size());
    std::vector<int> scrapped;
    double income = 0;
    for (const FleetCar& car : *row.Cars) {
        const double driven = car.CurrentResource + mileages[static_cast<std::size_t>(car.Model->Category)];
        if (driven < car.Model->Resource) {
            kept.push_back({car.Id, driven, car.Model});
            continue;
        }
        const CarCategoryInfo& category = values.CategoryOf(*car.Model);
        // A car already past its limit would give negative hours; it counts as having none left.
        const double hoursLeft = std::max(0.0, car.Model->Resource - car.CurrentResource) / category.MileagePerHour;
        income += part.Until(part.Start().AddHours(hoursLeft)).Earned(category.Profit);
        row.Capitalization -= car.Model->Price;
        scrapped.push_back(car.Id);
    }

    const FleetCarRows rows(row.Id);
    const bool isSaved = (scrapped.empty() || rows.Delete(scrapped)) && rows.AddMileage(mileages);
    if (!isSaved) throw std::runtime_error("the mileage of its cars was not written");
    row.SetCars(std::move(kept));
    // `SetCars` has just lowered `Profit` to that of the kept cars, so the scrapped ones, paid for
    // in `income`, are not counted twice.
    return income + part.Earned(row.Profit);
}

bool FleetBusiness::ExpandGarage(int level) {
    if (level < 0 || level >= FleetValues::ExpansionLevels) return false;
    // The level goes into the row because price, duration and the places added at completion are
    // all looked up through it.
    return BeginUpgrade(Values().Expansions[static_cast<std::size_t>(level)].Price,
                        [level](DataTable& row) { row.UpgradeLevel = level; });
}

void FleetBusiness::CompleteUpgrade(DataTable& row) {
    row.Capacity += row.Expansion().ExpandSize;
    Report(_traits.eventName + "_garage_expanded");
    AfterCommit([this, places = row.Expansion().ExpandSize] {
        if (_traits.type == BusinessType::Taxi) return DailyEvents::OnTaxiFleetUpgraded.Raise(places);
        DailyEvents::OnTransportationFleetUpgraded.Raise(places);
    });
}

std::vector<DefaultBusiness::Indication> FleetBusiness::Indications() const {
    return {{BusinessIndicationType::Cars, "slash_template", {CarsCount(), GetCapacity()}},
            Indication::TimeLeft(Upgrade())};
}

NotifyInfo FleetBusiness::GetNotifyInfo() const {
    // The lower of places and affordable cars: with 5 places, a balance of 1000 and a cheapest car
    // of 300, 3.33 is cut to 3.
    const double cars = std::min<double>(FreePlaces(), BalanceCounter::Instance->Balance / Values().MinCarPrice);
    if (cars < 1) return {};
    return {true, static_cast<int>(cars), false};
}

}  // namespace Korvane::Tessivar::Game
