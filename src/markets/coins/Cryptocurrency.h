#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "markets/coins/CryptocurrencyInfo.h"

namespace Korvane::Tessivar::Game {

/// A coin in the market. Lists and screens share the one object.
class Cryptocurrency {
public:
    /// A coin new to the market: nothing sold, no price history, not yet in the save file.
    explicit Cryptocurrency(const CryptocurrencyInfo& entry);
    Cryptocurrency(const Cryptocurrency&) = delete;
    Cryptocurrency& operator=(const Cryptocurrency&) = delete;

    std::string Title;
    /// The ticker, shown after quantities.
    std::string ShortTitle;
    /// Lots in circulation.
    double LotsCount = 0;
    /// Stored and written back unchanged.
    double LastPrice = 0;
    double DeclaredPrice = 0;
    /// Half-width of the price's target band in percent of the declared price.
    double Volatility = 0;
    /// Picture name of the logo, taken from the catalogue.
    std::string Image;
    std::shared_ptr<const StockParams> Params;
    /// -1 until the coin has a row.
    int Id = -1;
    /// Money for one unit now.
    double CurrentPrice = 0;
    /// After each price step and each trade.
    Event<> PriceChangeNotifier;
    /// Lots that the player holds, with four decimals.
    double SoldLotsCount = 0;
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
    /// After each trade: lots bought, or minus the lots sold.
    Event<double> OnCryptoOwnedValueChanged;
    /// What the held lots cost.
    double MoneySpentOnIt = 0;

    double Capitalization() const { return CurrentPrice * LotsCount; }
};

}  // namespace Korvane::Tessivar::Game
