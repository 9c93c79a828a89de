/*
 * Reads and writes the shared flags and counters straight through to Preferences or PrefsService,
 * without a copy in memory. KeptValue picks the store call by its type at compile time; the tax
 * date and the release note marks have no fixed KeptValue and build their entries by hand.
 */
#include "save/GameData.h"

#include <charconv>

#include "core/PrefsService.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {
namespace {

// The spelling is part of the stored data: a changed key would no longer find dates already saved.
constexpr const char* AllTaxesPaidKey = "all_teaxes_paid_date_time";

std::string ReleaseNoteKey(std::string_view version) {
    return "release_note_" + std::string(version) + "_was_shown";
}

}  // namespace

template <class T>
T KeptValue<T>::Get() const {
    if constexpr (std::is_same_v<T, bool>) {
        return Preferences::GetInt(_key, _fallback ? 1 : 0) == 1;
    } else if constexpr (std::is_same_v<T, int>) {
        // Only int looks at _place; the other types go to Preferences whatever it says.
        if (_place == Place::SaveFile) return Prefs().GetIntValue(_key, _fallback);
        return Preferences::GetInt(_key, _fallback);
    } else if constexpr (std::is_same_v<T, float>) {
        return Preferences::GetFloat(_key, _fallback);
    } else {
        return Preferences::GetString(_key, _fallback);
    }
}

// Const, because assignment changes the store and not the object, which lets the constexpr members
// of GameData be assigned.
template <class T>
const KeptValue<T>& KeptValue<T>::operator=(const T& value) const {
    if constexpr (std::is_same_v<T, bool>) {
        Preferences::SetInt(_key, value ? 1 : 0);
    } else if constexpr (std::is_same_v<T, int>) {
        if (_place == Place::SaveFile) {
            Prefs().SetIntValue(_key, value);
        } else {
            Preferences::SetInt(_key, value);
        }
    } else if constexpr (std::is_same_v<T, float>) {
        Preferences::SetFloat(_key, value);
    } else {
        Preferences::SetString(_key, value);
    }
    return *this;
}

// The member definitions are in this source file, so another value type needs its own line here to
// link.
template class KeptValue<bool>;
template class KeptValue<int>;
template class KeptValue<float>;
template class KeptValue<std::string>;

UtcTime GameData::GetAllTaxesPaidDateTime() {
    const std::string text = Prefs().GetStringValue(AllTaxesPaidKey, "0");
    std::int64_t ticks = 0;
    // Text that does not start with a number leaves ticks at 0, the same as a missing entry.
    std::from_chars(text.data(), text.data() + text.size(), ticks);
    return UtcTime(ticks);
}

void GameData::SetAllTaxesPaidDateTime(UtcTime time) {
    Prefs().SetStringValue(AllTaxesPaidKey, std::to_string(time.Ticks()));
}

bool GameData::GetReleaseNoteWasShown(std::string_view version) {
    return Preferences::GetInt(ReleaseNoteKey(version)) == 1;
}

void GameData::SetReleaseNoteWasShown(std::string_view version, bool wasShown) {
    Preferences::SetInt(ReleaseNoteKey(version), wasShown ? 1 : 0);
}

}  // namespace Korvane::Tessivar::Game
