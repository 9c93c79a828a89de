#pragma once

#include <cstdint>

#include "markets/TradedAsset.h"

namespace Korvane::Tessivar::Game {

struct StocksDataTable : AssetDataTable {
    static constexpr const char* Table = "STOCKS_TABLE";

    double DividendPercent = 0;
    double GrowthPotential = 0;

    friend void Describe(DataBase::Columns<StocksDataTable>& columns);
};

/// A company in the market. Its lots are whole.
class Stock : public TradedAsset {
public:
    static constexpr double DividendPeriodHours = 3;

    explicit Stock(const StocksDataTable& row);

    /// Of the share price, for each dividend period.
    const double DividendPercent;
    /// 0 outside the growth category.
    double GrowthPotentialPercent;
    /// After each trade: lots bought, or minus the lots sold.
    Event<std::int64_t> OnStockOwnedValueChanged;

    bool IsFullyOwned() const { return SoldLotsCount == LotsCount; }
    /// For the player's lots, before tax.
    double DividendPerHour() const { return OwnedValue() * (DividendPercent / 100) / DividendPeriodHours; }
};

}  // namespace Korvane::Tessivar::Game
