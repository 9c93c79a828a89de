/*
 * Finds picture names for products, business kinds and currencies, and declares how the config
 * fills them. Products are matched by name, while the other two use the enum value as a position
 * in a list and share one bounds-checked path. The order of those lists therefore matters: moving
 * an entry gives its picture to another kind.
 */
#include "core/settings/LogosContainer.h"

#include "core/config/Fields.h"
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

std::string LogosContainer::GetBusinessIconByType(BusinessType type) const {
    return LogoAt(_businessesIcons, static_cast<std::size_t>(type), "business");
}

std::string LogosContainer::GetCurrencyLogoByType(Currency type) const {
    return LogoAt(_currenciesLogos, static_cast<std::size_t>(type), "currency");
}

std::string LogosContainer::LogoAt(const std::vector<std::string>& logos, std::size_t index, const char* kind) const {
    // A negative enum value would become a huge index in the cast, so this one comparison covers
    // both ends of the list.
    if (index < logos.size()) return logos[index];
    const std::string name = std::string(kind) + " " + std::to_string(index);
    // The set accepts a name once, so "currency 7" is logged on its first miss only. Business
    // logos and icons share the kind "business" and thus one entry for each index.
    if (_missing.insert(name).second) Log::Warning("No logo for " + name);
    return {};
}

void Describe(Fields<SpriteDictionaryEntry>& fields) {
    fields("key", &SpriteDictionaryEntry::key).Required().Unique();
    fields("sprite", &SpriteDictionaryEntry::sprite).Required().Picture();
}

void Describe(Fields<LogosContainer>& fields) {
    fields("productLogos", &LogosContainer::_productLogos);
    fields("currenciesLogos", &LogosContainer::_currenciesLogos).Required().Picture();
    fields("businessesLogos", &LogosContainer::_businessesLogos).Required().Picture();
    fields("businessesIcons", &LogosContainer::_businessesIcons).Required().Picture();
    fields("realEstateLogo", &LogosContainer::_realEstateLogo).Required().Picture();
    fields("stocksLogo", &LogosContainer::_stocksLogo).Required().Picture();
    fields.Check([](LogosContainer& logos, const Place& place, ConfigReport& report) {
        // A shorter list would leave the last kinds without a picture. Currency logos have no such
        // check and rely on the bounds test in LogoAt.
        if (logos._businessesLogos.size() != BusinessTypeCount) {
            report.Add(place.Member("businessesLogos"), "must hold one logo for each kind of business");
        }
        if (logos._businessesIcons.size() != BusinessTypeCount) {
            report.Add(place.Member("businessesIcons"), "must hold one icon for each kind of business");
        }
    });
}

const ConfigFile<LogosContainer> Settings::LogosContainer("LogosContainer");

}  // namespace Korvane::Tessivar::Game
