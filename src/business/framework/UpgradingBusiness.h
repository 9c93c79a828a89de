#pragma once

#include "business/framework/BusinessOf.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {

/// A business with one paid upgrade at a time: a stage, a garage, a vault, an office. Its row says how long that takes
/// (`DescribeUpgrade`); the kind says when it may begin and what it brings:
///
///     bool ExpandGarage(int level) {
///         return BeginUpgrade(Prices[level], [level](TaxiRow& row) { row.UpgradeLevel = level; });
///     }
///     double UpgradePrice() const override { return Prices[Row().UpgradeLevel]; }
///     void CompleteUpgrade(TaxiRow& row) override {
///         row.Capacity += Places[row.UpgradeLevel];
///         Report("taxi_garage_expanded");
///     }
template <class RowType, class Base = DefaultBusiness>
class UpgradingBusiness : public BusinessOf<RowType, Base> {
public:
    Wait& Upgrade() { return _upgrade; }
    const Wait& Upgrade() const { return _upgrade; }

    bool IsUpdating() const { return this->Row().IsUpdating; }
    TimeSpan GetRemainingTime() const { return _upgrade.TimeLeft(); }
    bool SkipExpandTime() { return _upgrade.Complete(); }
    bool SkipExpandTimeForTickets() { return _upgrade.SkipForTickets(); }
    double GetMoneyInWork() const override { return IsUpdating() ? UpgradePrice() : 0; }

protected:
    /// The placements are those of a skip, as in `Wait::Rules`.
    UpgradingBusiness(const DefaultBusiness::Terms& terms, RowType row, std::string placement,
                      std::string advertPlacement = {})
        : BusinessOf<RowType, Base>(terms, std::move(row)),
          _upgrade(this->Waits(),
                   {[this] { return UpgradePeriod(); }, [this] { return EndUpgrade(); },
                    [this](Period to) { return this->Change([&](RowType& own) { MoveUpgrade(own, to); }); },
                    std::move(placement), std::move(advertPlacement)}) {}

    /// Pays and starts the wait. False, too, while one runs.
    bool BeginUpgrade(double price, auto change) {
        return !IsUpdating() && this->Buy(price, [&](RowType& row) {
            Begin(row);
            return DataBase::Apply(change, row);
        });
    }
    bool BeginUpgrade(double price) {
        return BeginUpgrade(price, [](RowType&) {});
    }
    /// One that costs nothing, and so begins whatever the balance.
    bool BeginFreeUpgrade() { return !IsUpdating() && this->Change(Begin); }
    /// Of the one that runs. Its end adds this to the capitalization.
    virtual double UpgradePrice() const { return 0; }
    /// The `change` that ends the wait, whether by time or by a skip.
    virtual void CompleteUpgrade(RowType& row) = 0;
    /// For a row that keeps more of the period than its start.
    virtual void MoveUpgrade(RowType& row, Period to) { row.UpgradeStartTime = to.start; }

private:
    static void Begin(RowType& row) {
        row.IsUpdating = true;
        row.UpgradeStartTime = Clock::UtcNow();
    }
    std::optional<Period> UpgradePeriod() const {
        if (!IsUpdating()) return std::nullopt;
        return Period::From(true, this->Row().UpgradeStartTime, this->Row().UpgradeDuration());
    }
    bool EndUpgrade() {
        return this->Change([this](RowType& row) {
            row.Capitalization += UpgradePrice();
            row.IsUpdating = false;
            CompleteUpgrade(row);
        });
    }

    Wait _upgrade;
};

}  // namespace Korvane::Tessivar::Game
