/*
 * Binds the coin catalogue to its config file and states what a valid one must hold. Rules on
 * single fields come first; a check over the whole list then compares the tickers with the
 * Currency enum.
 */
#include "markets/coins/CryptocurrencyInfo.h"

#include "core/config/Fields.h"
#include "markets/Currency.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<CryptocurrencyInfo>& fields) {
    fields("Title", &CryptocurrencyInfo::Title).Required().Unique();
    fields("ShortTitle", &CryptocurrencyInfo::ShortTitle).Required().Unique();
    fields("LotsCount", &CryptocurrencyInfo::LotsCount).AboveZero();
    fields("Volatility", &CryptocurrencyInfo::Volatility).AboveZero();
    fields("DeclaredPrice", &CryptocurrencyInfo::DeclaredPrice).AboveZero();
    fields("Image", &CryptocurrencyInfo::Image).Required().Picture();
}

void Describe(Fields<CryptocurrencyValueContainer>& fields) {
    fields("cryptocurrencies", &CryptocurrencyValueContainer::_cryptocurrencies).Required();
    fields.Check([](CryptocurrencyValueContainer& coins, const Place& place, ConfigReport& report) {
        std::map<std::string, std::string> titles;
        for (const auto& coin : coins._cryptocurrencies)
            titles[coin->ShortTitle] = coin->Title;
        // This loop must run before the title lookups below it: operator[] inserts a missing
        // ticker with an empty title, and contains would then find it. The test goes one way, so a
        // coin whose ticker is no Currency is accepted.
        for (const auto& [currency, name] : EnumNames(Currency{})) {
            if (!titles.contains(name)) report.Add(place, "has no coin with the short title " + std::string(name));
        }
        // The prices of NFTs are found by these titles.
        if (titles["ETH"] != "Ethereum") report.Add(place, "must call ETH Ethereum");
        if (titles["TRB"] != "TRB") report.Add(place, "must call TRB TRB");
    });
}

const ConfigFile<CryptocurrencyValueContainer> Settings::cryptocurrencyValueContainer("CryptocurrencyValueContainer");

}  // namespace Korvane::Tessivar::Game
