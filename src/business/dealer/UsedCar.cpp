/*
 * Keeps one market card: what is known of its assemblies, its diagnosis and favourite mark, and
 * whether it is still on offer. The constructor repairs the row first, so the other methods can
 * index six conditions and bounds unchecked. Edits pass through Change, which decides by the
 * card's state whether they go to the file. Leave moves the card out of the listing as part of a
 * transaction that may still be undone.
 */
#include "business/dealer/UsedCar.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Random.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using namespace CarDealership;

namespace {

/// A diagnosis tells more of that assembly.
bool IsVague(const UsedCar::DataTable& row, std::size_t assembly) {
    // Rounded first, because the difference of two decimals can come out a hair above the limit.
    return DataBase::RoundedTo(2, row.UpperBounds[assembly] - row.LowerBounds[assembly]) > DIAGNOSTICS_BOUNDS;
}

}  // namespace

UsedCar::UsedCar(DataTable saved) : _row(std::move(saved)) {
    DataTable& row = _row.Unsaved();
    row.Mend();
    // Of an assembly without bounds nothing is known.
    row.LowerBounds.resize(AssemblyCount, 0);
    // From 0 to 1 is the widest range, so a diagnosis can still narrow it.
    row.UpperBounds.resize(AssemblyCount, 1);
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        // The upper bound is settled first, as it limits the lower one. A saved pair of 0.8 and
        // 0.6 becomes 0.6 and 0.6.
        row.UpperBounds[k] = std::clamp(row.UpperBounds[k], 0.0, Car::BestCondition);
        row.LowerBounds[k] = std::clamp(row.LowerBounds[k], 0.0, row.UpperBounds[k]);
    }
}

Range UsedCar::Bounds(std::size_t assembly) const {
    return {_row->LowerBounds[assembly], _row->UpperBounds[assembly]};
}

Range UsedCar::AverageBounds() const {
    const auto average = [](const std::vector<double>& bounds) {
        return std::accumulate(bounds.begin(), bounds.end(), 0.0) / AssemblyCount;
    };
    return {average(_row->LowerBounds), average(_row->UpperBounds)};
}

double UsedCar::DiagnosticsPrice() const {
    return DataBase::RoundedTo(2, _row->BuyPrice * DIAGNOSTIC_PRICE);
}

bool UsedCar::CanBeDiagnosed() const {
    if (_row->IsDiagnosed) return false;
    for (std::size_t k = 0; k < AssemblyCount; ++k) {
        if (IsVague(*_row, k)) return true;
    }
    return false;
}

bool UsedCar::PerformDiagnostics() {
    return CanBeDiagnosed() && Change([](DataTable& row) {
               for (std::size_t k = 0; k < AssemblyCount; ++k) {
                   // A range that is already as narrow, such as the 0.10 of a dealer with 60
                   // repairs, is kept.
                   if (!IsVague(row, k)) continue;
                   const Range range = RangeAround(row.Condition[k], DIAGNOSTICS_BOUNDS, Random::Double());
                   row.LowerBounds[k] = range.lower;
                   row.UpperBounds[k] = range.upper;
               }
               row.IsDiagnosed = true;
           });
}

bool UsedCar::ToggleFavorite() {
    return Change([](DataTable& row) { row.IsFavorite = !row.IsFavorite; });
}

bool UsedCar::Change(const std::function<void(DataTable&)>& change) {
    // A listed card changes in the file and a bought one refuses. Only a withdrawn card goes on to
    // the lines below.
    if (_state != State::Withdrawn) return _state == State::Listed && _row.Change(change);
    // The row of a withdrawn card is deleted, so the change is made in memory alone, once the
    // transaction is through. The card and the change are captured by value because they are used
    // after this call returns.
    Database().AfterCommit([car = shared_from_this(), change] { change(car->_row.Unsaved()); });
    return true;
}

bool UsedCar::Leave(State state) {
    // Only a listed card still has a row to delete. A withdrawn one can be bought without touching
    // the file.
    if (IsBought() || (_state == State::Listed && !_row.Delete())) return false;
    // Remembers the state before it is overwritten, so that an undone transaction puts the card
    // back as it was.
    Database().IfUndone([car = shared_from_this(), before = _state] { car->_state = before; });
    _state = state;
    return true;
}

}  // namespace Korvane::Tessivar::Game
