#pragma once

#include <memory>

#include "business/dealer/CarDealerDataTables.h"
#include "core/Wait.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

class CarDealerBusiness;

/// A car at a dealer. It is pending, in repair or on sale; a repair leads back to pending, a sale out of the dealer's
/// hands. Every operation is false, and costs nothing, when it is not possible or cannot be saved.
class OwnedUsedCar : public std::enable_shared_from_this<OwnedUsedCar> {
public:
    using DataTable = CarDealershipOwnedCarsDataTable;
    enum class State { Pending, InRepair, OnSale, Gone };

    /// Throws for a hopeless row.
    OwnedUsedCar(DataTable row, CarDealerBusiness& owner);

    const DataTable& Row() const { return *_row; }
    /// `Gone` once it is sold or its dealer has closed.
    State GetState() const;
    /// With the repair that runs.
    double SpentOnRepair() const { return _row->SpendOnRepair + GetRepairCost(RepairsInProcess()); }
    /// What the player gets for it, after tax. Not once it is `Gone`.
    double Proceeds() const;
    /// What its sale would leave, after tax; negative for a loss. A repair counts once the value that it adds does. Not
    /// once it is `Gone`.
    double NetIncome() const { return DataBase::RoundedTo(2, Proceeds() - _row->BuyPrice - _row->SpendOnRepair); }

    /// Of several assemblies together. One that is perfect adds nothing.
    double GetRepairCost(CarDealership::Assemblies assemblies) const;
    TimeSpan GetRepairTime(CarDealership::Assemblies assemblies) const;
    CarDealership::Assemblies RepairsInProcess() const;

    /// Leaving the money aside.
    bool CanBeRepaired(CarDealership::Assemblies assemblies) const;
    bool StartRepairing(CarDealership::Assemblies assemblies);
    Wait& Repair() { return _repair; }

    bool CanBePutOnSale() const;
    bool TryStartSelling();
    const Wait& Sale() const { return _sale; }

private:
    friend class CarDealerBusiness;

    /// The sum over the assemblies of what each lacks, times its rate.
    double Damage(CarDealership::Assemblies assemblies, const CarDealership::PerAssembly& rates) const;
    bool FinishRepairing();
    bool FinishSell();
    bool MoveOperation(Period to);

    DataBase::SavedRow<DataTable> _row;
    /// Empty once it is gone.
    Ref<CarDealerBusiness> _owner;
    Wait _repair;
    Wait _sale;
};

}  // namespace Korvane::Tessivar::Game
