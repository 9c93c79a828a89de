#include "core/ISOConverter.h"

#include <map>

#include "engine/base/Names.h"
#include "engine/device/Device.h"
#include "engine/text/Culture.h"
#include "engine/text/Numbers.h"

namespace Korvane::Tessivar::Game {
namespace {

/// The first culture that uses each currency.
const std::map<std::string, Culture>& ISOCurrenciesToACultureMap() {
    static const std::map<std::string, Culture> cultures = [] {
        std::map<std::string, Culture> result;
        for (const Culture culture : Culture::AllSpecific()) {
            const std::string code = culture.CurrencyCode();
            if (!code.empty()) result.emplace(code, culture);
        }
        return result;
    }();
    return cultures;
}

}  // namespace

std::string ISOConverter::FormatCurrency(double amount, std::string_view currencyCode) {
    const std::string code = Culture::Invariant().ToUpper(currencyCode);
    // Like the store's prices, beside which it stands. The last is the store's for a region whose currency it lacks.
    for (const Culture culture : {Culture::ByName(Device::Locale()), Culture::ByName("en-US")}) {
        if (!code.empty() && culture.CurrencyCode() == code) return FormatNumber(amount, "C", culture.Numbers());
    }
    const auto& cultures = ISOCurrenciesToACultureMap();
    const auto found = cultures.find(code);
    if (found == cultures.end()) return FormatNumber(amount, "0.00");
    return FormatNumber(amount, "C", found->second.Numbers());
}

}  // namespace Korvane::Tessivar::Game
