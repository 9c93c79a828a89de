#pragma once

#include <functional>
#include <memory>

#include "business/dealer/CarDealerDataTables.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

/// A card of the used-car market. Its operations are parts of a dealer's transaction: call those of
/// `CarDealerBusiness`.
///
/// A refresh may withdraw a card while the player is looking at it. Whoever still holds it can then go on with it as
/// before; only the file no longer knows of it.
class UsedCar : public std::enable_shared_from_this<UsedCar> {
public:
    using DataTable = UsedCarMarketCarsDataTable;

    /// Throws for a hopeless row.
    explicit UsedCar(DataTable row);

    const DataTable& Row() const { return *_row; }
    bool IsBought() const { return _state == State::Bought; }
    /// What the player knows of one assembly, and of all on average.
    CarDealership::Range Bounds(std::size_t assembly) const;
    CarDealership::Range AverageBounds() const;
    double DiagnosticsPrice() const;

    /// It would narrow a range. Once only.
    bool CanBeDiagnosed() const;
    bool PerformDiagnostics();
    bool ToggleFavorite();

private:
    friend class UsedCarMarket;
    enum class State { Listed, Withdrawn, Bought };

    bool Change(const std::function<void(DataTable&)>& change);
    /// Takes it off the market, for the one reason or the other. False once it is bought.
    bool Leave(State state);

    DataBase::SavedRow<DataTable> _row;
    State _state = State::Listed;
};

}  // namespace Korvane::Tessivar::Game
