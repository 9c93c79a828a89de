#pragma once

#include <cstddef>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "business/framework/BusinessType.h"
#include "core/config/Catalogue.h"
#include "markets/Currency.h"

namespace Korvane::Tessivar::Game {

struct SpriteDictionaryEntry {
    /// The store's name of the product.
    std::string key;
    /// Picture name.
    std::string sprite;

    friend void Describe(Fields<SpriteDictionaryEntry>& fields);
};

/// Picture names of logos. A missing one gives an empty name and, the first time, a line in the log.
class LogosContainer {
public:
    /// Takes the store's name of the product. Not every product has a logo: a missing one is no fault.
    std::string GetProductLogo(std::string_view product) const;
    std::string GetBusinessLogoByType(BusinessType type) const;
    /// Of one colour, to be tinted.
    std::string GetBusinessIconByType(BusinessType type) const;
    std::string GetCurrencyLogoByType(Currency type) const;
    const std::string& GetRealEstateLogo() const { return _realEstateLogo; }
    const std::string& GetStocksLogo() const { return _stocksLogo; }

    friend void Describe(Fields<LogosContainer>& fields);

private:
    std::string LogoAt(const std::vector<std::string>& logos, std::size_t index, const char* kind) const;

    std::vector<SpriteDictionaryEntry> _productLogos;
    std::vector<std::string> _currenciesLogos;
    /// By `BusinessType`.
    std::vector<std::string> _businessesLogos;
    std::vector<std::string> _businessesIcons;
    std::string _realEstateLogo;
    std::string _stocksLogo;
    mutable std::set<std::string> _missing;
};

namespace Settings {
extern const ConfigFile<Game::LogosContainer> LogosContainer;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
