#pragma once

#include <string>

#include "markets/TradedAsset.h"

namespace Korvane::Tessivar::Game {

struct CryptoDataTable : AssetDataTable {
    static constexpr const char* Table = "CRYPTO_TABLE";

    std::string ShortTitle;
    double Volatility = 0;

    friend void Describe(DataBase::Columns<CryptoDataTable>& columns);
};

/// A coin in the market. Its lots have four decimals.
class Cryptocurrency : public TradedAsset {
public:
    explicit Cryptocurrency(const CryptoDataTable& row);

    /// The ticker, shown after quantities.
    const std::string ShortTitle;
    /// Half-width of the price's target band in percent of the declared price.
    const double Volatility;
    /// After each trade: lots bought, or minus the lots sold.
    Event<double> OnCryptoOwnedValueChanged;

    /// The player's lots as he reads them: "12.50 ETH", "0.0042 BTC".
    std::string HoldingText() const;
};

}  // namespace Korvane::Tessivar::Game
