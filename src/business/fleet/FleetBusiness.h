#pragma once

#include "business/fleet/TaxiTransportationDataTable.h"
#include "business/framework/UpgradingBusiness.h"

namespace Korvane::Tessivar::Game {

/// A business with a garage. Each car earns the profit of its category until it has driven its mileage and is scrapped;
/// paid, timed expansions make room for more.
class FleetBusiness : public UpgradingBusiness<TaxiTransportationDataTable> {
public:
    /// What sets the kinds apart, besides their `FleetValues`.
    struct Traits {
        BusinessType type;
        DataTable::Kind tableType;
        /// The kind in the names of analytics events, and in those of placements.
        std::string eventName;
        std::string placementName;
        /// Localisation key of the way to the catalogue.
        std::string buyCars;
    };

    const Traits& GetTraits() const { return _traits; }
    const FleetValues& Values() const { return Row().Values(); }
    const FleetCars& GetCars() const { return *Row().Cars; }
    int CarsCount() const { return static_cast<int>(GetCars().size()); }
    int GetCapacity() const { return Row().Capacity; }
    int FreePlaces() const { return std::max(0, GetCapacity() - CarsCount()); }

    /// Pays for so many cars of this kind's catalogue, all or none. False without the money or the places.
    bool AddNewCars(const std::shared_ptr<const CarModel>& selectedCar, int amount);
    /// Pays for one of the `Expansions` and begins it. False when that is not possible now.
    bool ExpandGarage(int level);

    /// Counts the cars that could be bought.
    NotifyInfo GetNotifyInfo() const override;

protected:
    /// The traits outlive it. A row without an id keeps the cars that it comes with.
    FleetBusiness(const Traits& traits, DataTable row);
    static DataTable NewRow(const Traits& traits);

private:
    double HourlyProfit() const override { return Row().Profit; }
    double Earn(DataTable& row, const IncomeInterval& part) override;
    double UpgradePrice() const override { return Row().Expansion().Price; }
    void CompleteUpgrade(DataTable& row) override;
    std::vector<Indication> Indications() const override;

    const Traits& _traits;
};

}  // namespace Korvane::Tessivar::Game
