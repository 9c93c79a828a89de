#pragma once

#include <string>

#include "markets/PriceWalk.h"
#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

/// The columns that the rows of coins and stocks have in common.
struct AssetDataTable {
    /// -1 until it has a row.
    int Id = -1;
    std::string Title;
    double LotsCount = 0;
    double SoldLotsCount = 0;
    double DeclaredPrice = 0;
    UtcTime LastUpdateTime;
    double MoneySpentOnIt = 0;
    double LastDiff = 0;
    double LastDiffPercent = 0;
    std::string LastPrices;

protected:
    template <class Row>
    static void DescribeAsset(DataBase::Columns<Row>& columns) {
        columns.Key("ID", &Row::Id);
        columns("TITLE", &Row::Title);
        columns.Fraction("LOTS_COUNT", &Row::LotsCount);
        columns.Fraction("SOLD_LOTS_COUNT", &Row::SoldLotsCount);
        columns.Fraction("DECLARED_PRICE", &Row::DeclaredPrice);
        columns.LocalMillis("LAST_UPDATE_MILLIS", &Row::LastUpdateTime);
        columns.Fraction("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
        columns.Fraction("LAST_DIFF", &Row::LastDiff);
        columns.Fraction("LAST_DIFF_PERCENT", &Row::LastDiffPercent);
        columns("LAST_PRICES", &Row::LastPrices);
    }
};

/// A coin or a stock: a walking price, and the lots of it that the player holds. Lists and screens share the one
/// object; only its `Market` changes the holding.
class TradedAsset : public PriceWalk {
public:
    const int Id;
    const std::string Title;
    /// Picture name of the logo; empty when the catalogue does not know the title any more.
    const std::string Image;
    /// Of a quantity: 0 where lots are whole.
    const int LotDecimals;
    /// Lots in circulation.
    const double LotsCount;
    /// Lots that the market has sold to the player.
    double SoldLotsCount;
    /// What they cost. After a sale, what the rest was worth then.
    double MoneySpentOnIt;

    double Capitalization() const { return CurrentPrice * LotsCount; }
    double OwnedValue() const { return CurrentPrice * SoldLotsCount; }
    /// Negative for a loss.
    double Gain() const { return OwnedValue() - MoneySpentOnIt; }
    double GainPercent() const { return PercentOf(Gain(), OwnedValue()); }

    /// 0 of a whole that is 0.
    static double PercentOf(double part, double whole) { return whole > 0 ? part / whole * 100 : 0; }

protected:
    /// Throws for a row without a price or without lots.
    TradedAsset(const AssetDataTable& row, const char* table, std::string image, int lotDecimals, double bandShare);

private:
    friend class Market;

    void UpdateDB() final;
    bool SaveHolding() const;

    const std::string _table;
};

}  // namespace Korvane::Tessivar::Game
