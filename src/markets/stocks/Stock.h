#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "markets/stocks/StockInfo.h"

namespace Korvane::Tessivar::Game {

/// A company in the market. Lists and screens share the one object.
class Stock {
public:
    /// A company new to the market: nothing sold, no price history, not yet in the save file.
    explicit Stock(const StockInfo& entry);
    Stock(const Stock&) = delete;
    Stock& operator=(const Stock&) = delete;

    std::string Title;
    /// Lots in circulation.
    std::int64_t LotsCount = 0;
    /// Dividend percent per period of three hours.
    double DividendPercent = 0;
    double DeclaredPrice = 0;
    /// Picture name of the logo, taken from the catalogue.
    std::string Image;
    std::shared_ptr<const StockParams> Params;
    /// -1 until the stock has a row.
    int Id = -1;
    /// Stored and written back unchanged.
    double LastPrice = 0;
    /// Price of one share now.
    double CurrentPrice = 0;
    /// After each price step and each trade.
    Event<> PriceChangeNotifier;
    /// After each trade: lots bought, or minus the lots sold.
    Event<std::int64_t> OnStockOwnedValueChanged;
    /// Lots that the player owns.
    std::int64_t SoldLotsCount = 0;
    /// Where the price is heading.
    double PriceToReach = 0;
    /// Price history, oldest first.
    std::vector<double> LastPriceStack;
    /// Change of the last price step in money and percent.
    double LastDiff = 0;
    double LastDiffPercent = 0;
    /// Time of the last price step on the local clock; milliseconds since 1970.
    int LastUpdateHour = 0;
    int LastUpdateMinute = 0;
    std::int64_t LastUpdateMillis = 0;
    /// What the owned lots cost.
    double MoneySpentOnIt = 0;

    double GrowthPotentialPercent() const { return _growthPotentialPercent; }
    double Capitalization() const { return CurrentPrice * static_cast<double>(LotsCount); }

private:
    /// 0 outside the growth category.
    double _growthPotentialPercent = 0;
};

}  // namespace Korvane::Tessivar::Game
