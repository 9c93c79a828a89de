#include "core/settings/LogosContainer.h"

#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {

std::string LogosContainer::GetProductLogo(std::string_view product) const {
    for (const SpriteDictionaryEntry& logo : _productLogos) {
        if (logo.key == product) return logo.sprite;
    }
    return {};
}

std::string LogosContainer::GetBusinessLogoByType(BusinessType type) const {
    return LogoAt(_businessesLogos, static_cast<std::size_t>(type), "business");
}

std::string LogosContainer::GetCurrencyLogoByType(Currency type) const {
    return LogoAt(_currenciesLogos, static_cast<std::size_t>(type), "currency");
}

std::string LogosContainer::LogoAt(const std::vector<std::string>& logos, std::size_t index, const char* kind) const {
    if (index < logos.size()) return logos[index];
    const std::string name = std::string(kind) + " " + std::to_string(index);
    if (_missing.insert(name).second) Log::Warning("No logo for " + name);
    return {};
}

}  // namespace Korvane::Tessivar::Game
