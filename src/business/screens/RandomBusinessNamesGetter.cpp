/*
 * Picks a random company name from a text resource with one name to a line. The list is chosen by
 * the kind of business, or by the sport for a sport club, and is read anew on each call.
 */
#include "business/screens/RandomBusinessNamesGetter.h"

#include <sstream>
#include <vector>

#include "business/sport/SportClubType.h"
#include "core/config/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/storage/Resources.h"
#include "engine/text/Utf8.h"

namespace Korvane::Tessivar::Game {

std::string RandomBusinessNamesGetter::GetRandomNameForBusiness(BusinessType businessType, int businessLevel) {
    const std::string list = businessType == BusinessType::SportClub
                                 ? NameOf(static_cast<SportClubType>(businessLevel + 1))
                                 : NameOf(businessType);
    const std::optional<std::string> text = Resources::Read("names/CompanyNames/" + list + ".txt");
    std::vector<std::string> names;
    // A list that cannot be read counts as empty text, so it ends in the same error and empty name
    // as one with blank lines only. Callers must be ready for an empty name.
    std::istringstream lines(text.value_or(""));
    for (std::string line; std::getline(lines, line);) {
        if (std::string name = Utf8::Trim(line); !name.empty()) names.push_back(std::move(name));
    }
    if (names.empty()) {
        Log::Error("There are no company names for \"" + list + "\"");
        return {};
    }
    return Random::Pick(names);
}

}  // namespace Korvane::Tessivar::Game
