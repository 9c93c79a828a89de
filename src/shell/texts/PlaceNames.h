#pragma once

#include <string>

namespace Korvane::Localization {

/// A city or a country in the player's language. Catalogues and saves know it by its English name, and its text has
/// the key "geo_" and that name; a place without a text keeps the name.
std::string LocalizePlace(const std::string& englishName);

}  // namespace Korvane::Localization
