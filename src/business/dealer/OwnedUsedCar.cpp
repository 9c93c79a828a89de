/*
 * Runs the life of a car that a dealer owns, from pending through repair or sale. Starting an
 * operation sets a flag and an end time in the row; the two waits read these and call the matching
 * finish method. Changes that concern the dealer go through the owner, with the change of the
 * car's row nested inside. Both operations share one end time, so they must never run together.
 */
#include "business/dealer/OwnedUsedCar.h"

#include <algorithm>

#include "business/dealer/CarDealerBusiness.h"
#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

using namespace CarDealership;
using DataBase::RoundedTo;

OwnedUsedCar::OwnedUsedCar(DataTable saved, CarDealerBusiness& owner)
    : _row(std::move(saved)),
      _owner(owner),
      _repair(owner.Waits(), {.period =
                                  [this] {
                                      // The length is worked out anew from the row. It stays the
                                      // same while the repair runs, because the conditions change
                                      // only when it finishes.
                                      return Period::Until(_row->IsRepairing, _row->OperationEndTime,
                                                           GetRepairTime(RepairsInProcess()));
                                  },
                              .complete = [this] { return FinishRepairing(); },
                              .move = [this](Period to) { return MoveOperation(to); },
                              .placement = "BusCarDealerSkipRepair"}),
      _sale(owner.Waits(), {.period =
                                [this] {
                                    return Period::Until(_row->IsSelling, _row->OperationEndTime,
                                                         TimeSpan::FromMinutes(SaleMinutes));
                                },
                            .complete = [this] { return FinishSell(); },
                            .move = [this](Period to) { return MoveOperation(to); }}) {
    DataTable& row = _row.Unsaved();
    row.Mend();
    row.RepairsInProcess.resize(AssemblyCount);
    // Should a saved row claim both operations, the sale wins, as they share one end time.
    row.IsRepairing = row.IsRepairing && !row.IsSelling;
    // It may have been marked down by an earlier rule, or up for an assembly that was better than new.
    const double valueBefore = row.MarketValue;
    row.UpdateMarketValue();
    // The higher of the saved and the computed value is kept, unless the saved one exceeds 1.01
    // times the new price. At a price of 10000, a saved 9000 beats a computed 8500, but a saved
    // 10200 is dropped for the 8500.
    if (valueBefore <= row.Price * Car::BestCondition) row.MarketValue = std::max(row.MarketValue, valueBefore);
}

OwnedUsedCar::State OwnedUsedCar::GetState() const {
    // Comes first, since a car without an owner is gone whatever its row says.
    if (!_owner) return State::Gone;
    if (_row->IsSelling) return State::OnSale;
    return _row->IsRepairing ? State::InRepair : State::Pending;
}

double OwnedUsedCar::Damage(Assemblies assemblies, const PerAssembly& rates) const {
    double sum = 0;
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        // Capped at 0, so that an assembly at 1.01 does not make the repair of the others cheaper.
        if (assemblies[k]) sum += rates[k] * std::max(1 - _row->Condition[k], 0.0);
    }
    return sum;
}

double OwnedUsedCar::GetRepairCost(Assemblies assemblies) const {
    // At a price of 20000 with the engine at 0.5, this is 20000 * 0.22 * 0.5 = 2200.
    return RoundedTo(2, _row->Price * Damage(assemblies, REPAIR_PRICE));
}

TimeSpan OwnedUsedCar::GetRepairTime(Assemblies assemblies) const {
    // The rates are minutes, hence the 60. An engine at 0.5 takes 60 * 40 * 0.5 = 1200 seconds.
    return TimeSpan::FromSeconds(RoundedTo(0, 60 * Damage(assemblies, REPAIR_TIME)));
}

Assemblies OwnedUsedCar::RepairsInProcess() const {
    Assemblies assemblies;
    // Marks count only while a repair runs, so SpentOnRepair adds nothing for a pending car.
    for (std::size_t k = 0; k < AssemblyCount; ++k)
        assemblies[k] = _row->IsRepairing && _row->RepairsInProcess[k] > 0;
    return assemblies;
}

bool OwnedUsedCar::CanBeRepaired(Assemblies assemblies) const {
    // A choice that is empty or holds only perfect assemblies costs 0 and is refused.
    return GetState() == State::Pending && GetRepairCost(assemblies) > 0;
}

bool OwnedUsedCar::StartRepairing(Assemblies assemblies) {
    // The row changes inside the purchase, and its result is handed back to Buy, so that payment
    // and repair belong together.
    return CanBeRepaired(assemblies) && _owner->Buy(GetRepairCost(assemblies), [&](CarDealershipsDataTable&) {
        return _row.Change([&](DataTable& row) {
            for (std::size_t k = 0; k < AssemblyCount; ++k)
                row.RepairsInProcess[k] = assemblies[k];
            row.IsRepairing = true;
            row.OperationEndTime = Clock::UtcNow() + GetRepairTime(assemblies);
        });
    });
}

bool OwnedUsedCar::FinishRepairing() {
    // Taken first, because the change below clears the flag and the marks from which it is read.
    const Assemblies repaired = RepairsInProcess();
    return _owner && _owner->Change([&](CarDealershipsDataTable& dealer) {
        _owner->AfterCommit([repaired] { DailyEvents::OnCarDealerPartsRepaired.Raise(repaired); });
        _owner->Report("car_dealer_car_repaired");
        return _row.Change([&](DataTable& row) {
            // Added before the loop sets the conditions to 1, since the cost is worked out from
            // what the assemblies lack.
            row.SpendOnRepair += GetRepairCost(repaired);
            for (std::size_t k = 0; k < AssemblyCount; ++k) {
                row.RepairsInProcess[k] = 0;
                if (!repaired[k]) continue;
                row.Condition[k] = 1;
                ++dealer.RepairWorksCount[k];
            }
            row.IsRepairing = false;
            // Must follow the loop to count the new conditions. For a price of 10000 and an engine
            // mended from 0.5, the value rises from 8000 to 10000 for a repair of 1100.
            row.UpdateMarketValue();
        });
    });
}

bool OwnedUsedCar::MoveOperation(Period to) {
    // Serves both waits, as only one of them can be running.
    return _row.Change([to](DataTable& row) { row.OperationEndTime = to.end; });
}

bool OwnedUsedCar::CanBePutOnSale() const {
    return GetState() == State::Pending && _owner->HasRoomIn(Department::Showroom);
}

bool OwnedUsedCar::TryStartSelling() {
    return CanBePutOnSale() && _owner->Change([this](CarDealershipsDataTable&) {
        return _row.Change([](DataTable& row) {
            row.IsSelling = true;
            row.OperationEndTime = Clock::UtcNow().AddMinutes(SaleMinutes);
        });
    });
}

double OwnedUsedCar::Proceeds() const {
    return RoundedTo(2, _owner->Proceeds(_row->MarketValue));
}

bool OwnedUsedCar::FinishSell() {
    if (!_owner) return false;
    // The dealer lets go of the car when the sale is in the file.
    const std::shared_ptr<OwnedUsedCar> car = shared_from_this();
    // The profit is captured by value before anything changes. Proceeds of 9000 for a car bought
    // at 6000 and repaired for 1100 give 1900.
    return _owner->Receive(Proceeds(), [&, profit = NetIncome()](CarDealershipsDataTable& dealer) {
        dealer.AllTimeEarnings += profit;
        // Only the purchase price leaves the capitalization; the repairs already count in the
        // profit.
        dealer.Capitalization -= _row->BuyPrice;
        BalanceCounter::Instance->AddBusinessAllTimeIncome(profit);
        _owner->Report("car_dealer_car_sold");
        // Emptying the owner makes the state `Gone`, and the old reference is still used to hand
        // the car over. The captured pointer keeps the car alive until then.
        _owner->AfterCommit([car] { std::exchange(car->_owner, {})->HandOver(car); });
        // The row is deleted only if the change before it succeeded, and the result of both goes
        // back to Receive.
        return _row.Change([](DataTable& row) { row.IsSelling = false; }) && _row.Delete();
    });
}

}  // namespace Korvane::Tessivar::Game
