#pragma once

#include <memory>
#include <vector>

#include "business/dealer/OwnedUsedCar.h"
#include "business/dealer/UsedCarMarket.h"
#include "business/framework/BusinessOf.h"
#include "business/framework/ISalesBasedBusiness.h"

namespace Korvane::Tessivar::Game {

/// Buys used cars, repairs and sells them; it earns nothing by the hour. Its capitalization is the opening price, the
/// completed expansions and what it paid for the cars that it has now. Every operation is false, and costs nothing,
/// when it is not possible or cannot be saved.
class CarDealerBusiness : public BusinessOf<CarDealershipsDataTable>, public ISalesBasedBusiness {
public:
    using Department = CarDealership::Department;
    using Cars = std::vector<std::shared_ptr<OwnedUsedCar>>;

    /// A car was sold.
    Event<> OnShowroomCarDataChanged;

    /// With its cars from the file, on the market of the loaded game.
    explicit CarDealerBusiness(const DataTable& row);
    CarDealerBusiness(DataTable row, const std::vector<OwnedUsedCar::DataTable>& cars,
                      std::shared_ptr<UsedCarMarket> market);
    static DataTable NewRow(int variant);

    /// In the order of their purchase.
    const Cars& OwnedCars() const { return _cars; }
    Cars CarsIn(Department department) const;
    int Count(OwnedUsedCar::State state) const;
    bool HasRoomIn(Department department) const;
    /// The market value of the cars on sale.
    double ShowroomValue() const;
    double GetPending() const override { return Proceeds(ShowroomValue()); }

    UsedCarMarket& Market() const { return *_market; }
    /// It does so by itself each hour.
    bool RefreshUsedCarMarket();
    bool PerformDiagnostics(const std::shared_ptr<UsedCar>& card);
    bool ToggleFavorite(const std::shared_ptr<UsedCar>& card);
    /// Leaving the money aside.
    bool CanBuy(const UsedCar& card) const { return !card.IsBought() && HasRoomIn(Department::Service); }
    bool BuyCar(const std::shared_ptr<UsedCar>& card);

    /// Pays for one of `CarDealership::ExpansionsOf` and begins it.
    bool StartRaising(Department department, int type);
    Wait& Expansion(Department department) {
        return department == Department::Service ? _serviceExpansion : _showroomExpansion;
    }

    /// Free. The present specialization holds until the changeover ends.
    bool CanChangeTo(int specialization) const;
    bool StartUpdatingSpecialization(int specialization);
    Wait& Changeover() { return _changeover; }

    double GetMoneyInWork() const override;
    NotifyInfo GetNotifyInfo() const override;

private:
    friend class OwnedUsedCar;

    /// All dealers of the player share the market: for each assembly the repairs of whoever has done most.
    std::vector<int> BestExperience() const;
    Wait::Rules ExpansionRules(Department department, std::string placement);
    bool FinishRaising(Department department);
    bool FinishUpdatingSpecialization();
    void HandOver(const std::shared_ptr<OwnedUsedCar>& sold);

    void OnTick() override;
    std::optional<double> ValueFor(MergeConditionType type) const override;
    std::vector<Indication> Indications() const override;

    std::shared_ptr<UsedCarMarket> _market;
    Cars _cars;
    Wait _serviceExpansion;
    Wait _showroomExpansion;
    Wait _changeover;
    UtcTime _lastFailedRefresh = UtcTime::MinValue();
};

}  // namespace Korvane::Tessivar::Game
