#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A coin of the cryptocurrency catalogue.
class CryptocurrencyInfo {
public:
    /// Also links a saved coin to its catalogue entry.
    std::string Title;
    /// The ticker. NFTs are paid in coins whose ticker is a `Currency`.
    std::string ShortTitle;
    /// Lots in circulation.
    std::int64_t LotsCount = 0;
    /// Half-width of the price's target band in percent of the declared price.
    double Volatility = 0;
    double DeclaredPrice = 0;
    /// Picture name of the logo.
    std::string Image;

    friend void Describe(Fields<CryptocurrencyInfo>& fields);
};

class CryptocurrencyValueContainer {
public:
    /// A new list of the same coins, in the designer's order.
    std::vector<std::shared_ptr<CryptocurrencyInfo>> GetCryptocurrencyInfoList() const { return _cryptocurrencies; }

    friend void Describe(Fields<CryptocurrencyValueContainer>& fields);

private:
    std::vector<std::shared_ptr<CryptocurrencyInfo>> _cryptocurrencies;
};

namespace Settings {
extern const ConfigFile<CryptocurrencyValueContainer> cryptocurrencyValueContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
