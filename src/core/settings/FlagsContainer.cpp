/*
 * Turns a country code into the name of its flag picture, through a map that the first lookup
 * builds from the configured list. The config check looks for repeats and small letters in that
 * list.
 */
#include "core/settings/FlagsContainer.h"

#include "core/config/Fields.h"
#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {

std::string FlagsContainer::GetFlagByString(std::string_view flagName) const {
    // The map is filled only while it is empty, so the list must be loaded before the first call;
    // later changes to it would go unseen.
    if (_flagMap.empty()) {
        for (const std::string& flag : _flags)
            _flagMap.emplace(flag, flag);
    }
    std::string code(flagName);
    for (char& c : code) {
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 'a' + 'A');
    }
    const auto [flag, isNew] = _flagMap.try_emplace(code);
    if (isNew) Log::Warning("No flag for the country \"" + code + "\"");
    return flag->second;
}

void Describe(Fields<FlagsContainer>& fields) {
    fields("flags", &FlagsContainer::_flags).Required().Picture();
    fields.Check([](FlagsContainer& flags, const Place& place, ConfigReport& report) {
        std::vector<std::string> sorted = flags._flags;
        std::sort(sorted.begin(), sorted.end());
        const auto twice = std::adjacent_find(sorted.begin(), sorted.end());
        if (twice != sorted.end()) report.Add(place.Member("flags"), "holds " + *twice + " twice");
        for (const std::string& flag : sorted) {
            // Requests are raised to capitals before the search, so a flag listed as "fr" would
            // not match the request "fr".
            const bool isCapital = std::all_of(flag.begin(), flag.end(), [](char c) { return c < 'a' || c > 'z'; });
            if (!isCapital) report.Add(place.Member("flags"), "holds " + flag + ", which is not in capital letters");
        }
    });
}

const ConfigFile<FlagsContainer> Settings::FlagsContainer("FlagsContainer");

}  // namespace Korvane::Tessivar::Game
