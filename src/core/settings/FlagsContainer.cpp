#include "core/settings/FlagsContainer.h"

#include "engine/base/Log.h"

namespace Korvane::Tessivar::Game {

std::string FlagsContainer::GetFlagByString(std::string_view flagName) const {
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

}  // namespace Korvane::Tessivar::Game
