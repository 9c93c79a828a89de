/*
 * Keeps the table of declared remote values and moves each between the client, the preferences and
 * its readers. Constructing a RemoteValue enters it in the table, which RemoteConfigService walks
 * to register defaults, install and apply. Apply checks what the client has and stores it; Get
 * reads the preference and checks again, since what is stored may be missing or damaged. The
 * RemoteText functions at the end do the parsing for both classes.
 */
#include "core/RemoteValue.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "platform/remote_config/RemoteConfigClient.h"

namespace Korvane::Services {
namespace {

using Platform::RemoteConfigClient;

// A local static is built on first use, so values declared in other files can register whatever
// the order in which files are initialized. It is complete before the first entry is, and so
// outlives the static entries, whose destructors still use it.
std::vector<const RemoteValueEntry*>& Table() {
    static std::vector<const RemoteValueEntry*> table;
    return table;
}

// Infinity and NaN count as no number.
std::optional<double> ParsePlain(std::string_view text) {
    const std::optional<double> number = ParseNumber(RemoteText::Trim(text), Culture::Invariant().Numbers());
    return number && std::isfinite(*number) ? number : std::nullopt;
}

/// Empty when one of them is no amount.
Amounts ParseAmounts(std::string_view text) {
    Amounts amounts;
    for (const std::string& piece : RemoteText::Split(text, ',')) {
        // Unreadable text becomes 0 and fails the same test as a real 0, so "5,x,75" and "5,0,75"
        // both give an empty list. Commas separate here, so decimals need a point.
        amounts.push_back(ParsePlain(piece).value_or(0));
        if (amounts.back() <= 0) return {};
    }
    return amounts;
}

}  // namespace

// Just the address is kept: the derived part is not built yet, so no virtual method may be called
// here.
RemoteValueEntry::RemoteValueEntry(std::string_view key) : _key(key) {
    Table().push_back(this);
}

RemoteValueEntry::~RemoteValueEntry() {
    std::erase(Table(), this);
}

// The live table, not a copy. Its order across files is not fixed, so entries must not depend on
// one another.
const std::vector<const RemoteValueEntry*>& RemoteValueEntry::All() {
    return Table();
}

// The branches return different types, which compiles because if constexpr drops those that do not
// fit T.
template <class T>
T RemoteValue<T>::Get() const {
    if constexpr (std::is_same_v<T, bool>) {
        return Preferences::GetInt(Preference(), BuiltIn()) >= 1;
    } else if constexpr (std::is_same_v<T, int>) {
        const int value = Preferences::GetInt(Preference(), BuiltIn());
        return value >= _options.least ? value : BuiltIn();
    } else if constexpr (std::is_same_v<T, float>) {
        const float value = Preferences::GetFloat(Preference(), BuiltIn());
        // The bound is narrowed like the stored value. Against a double bound of 0.7, a stored
        // 0.7f, which is about 0.69999999, would fail. NaN fails the comparison too and gives the
        // built-in value.
        return value >= static_cast<float>(_options.least) ? value : BuiltIn();
    } else if constexpr (std::is_same_v<T, Amounts>) {
        Amounts amounts = ParseAmounts(Preferences::GetString(Preference(), BuiltIn()));
        if (!amounts.empty()) return amounts;
        Log::Error(FormatInvariant("The amounts in \"{0}\" cannot be read; the built-in ones are used", Preference()));
        return ParseAmounts(BuiltIn());
    } else {
        return Preferences::GetString(Preference(), BuiltIn());
    }
}

// A bool goes in as 1 or 0, which Get reads back with its test for at least 1. Amounts are kept as
// text.
template <class T>
void RemoteValue<T>::Store(Written value) const {
    if constexpr (std::is_integral_v<T>) {
        Preferences::SetInt(Preference(), value);
    } else if constexpr (std::is_same_v<T, float>) {
        Preferences::SetFloat(Preference(), value);
    } else {
        Preferences::SetString(Preference(), value);
    }
}

// Gives the client the default, not BuiltIn: a value for the time before the first fetch has to
// end once Apply stores something.
template <class T>
void RemoteValue<T>::AddDefaultTo(Platform::EventParameters& defaults) const {
    if constexpr (std::is_same_v<T, float>) {
        // By way of its text, or the operators would read 0.30000001192092896 for 0.3.
        defaults.Set(Key(), ParsePlain(FormatInvariant("{0}", _default)).value_or(_default));
    } else {
        defaults.Set(Key(), _default);
    }
}

// Without the option the preference stays absent, and Get falls back to the built-in value.
template <class T>
void RemoteValue<T>::Install() const {
    if (_options.isStoredAtInstall) Reset();
}

template <class T>
void RemoteValue<T>::Apply() const {
    if constexpr (std::is_same_v<T, bool>) {
        Store(RemoteConfigClient::GetBool(Key()));
    } else if constexpr (std::is_same_v<T, int>) {
        if (const std::optional<int> value = RemoteText::FetchedInteger(Key(), _options.least)) Store(*value);
    } else if constexpr (std::is_same_v<T, float>) {
        const std::string text = RemoteConfigClient::GetText(Key());
        const double value = RemoteText::ParseWithAnyPoint(text).value_or(_default);
        // Tested as a double, before the cast, because converting a number beyond the range of
        // float is undefined.
        if (value < _options.least || value > std::numeric_limits<float>::max()) return RemoteText::Reject(Key(), text);
        Store(static_cast<float>(value));
    } else {
        const std::string text = RemoteConfigClient::GetText(Key());
        // Plain strings skip this test, so even an empty text is stored for them.
        if (std::is_same_v<T, Amounts> && ParseAmounts(text).empty()) return RemoteText::Reject(Key(), text);
        Store(text);
    }
}

// The members are defined in this file, so a RemoteValue of another type would not link without a
// line here.
template class RemoteValue<bool>;
template class RemoteValue<int>;
template class RemoteValue<float>;
template class RemoteValue<std::string>;
template class RemoteValue<Amounts>;

std::vector<std::string> RemoteText::Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (std::size_t start = 0;;) {
        const std::size_t end = text.find(separator, start);
        // Without a further separator the length is huge and substr cuts it to the rest. "a,,b"
        // gives three pieces and an empty text gives one.
        pieces.emplace_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return pieces;
        start = end + 1;
    }
}

std::string RemoteText::Trim(std::string_view text) {
    const std::size_t first = text.find_first_not_of(" \t\r\n");
    // For blank text substr would be given npos and throw.
    if (first == std::string_view::npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1));
}

// Each comma becomes a point, so "1,234.5" turns into "1.234.5" and is not read as a thousand.
std::optional<double> RemoteText::ParseWithAnyPoint(std::string_view text) {
    std::string withPoints(text);
    std::replace(withPoints.begin(), withPoints.end(), ',', '.');
    return ParsePlain(withPoints);
}

std::optional<int> RemoteText::FetchedInteger(std::string_view key, double least) {
    const std::string text = RemoteConfigClient::GetText(key);
    const std::optional<double> value = ParsePlain(text);
    // The range is checked before the cast, which is undefined for a double that does not fit an
    // int. "60.5" fails the test for a whole number.
    if (value && *value == std::floor(*value) && *value >= least && *value <= std::numeric_limits<int>::max())
        return static_cast<int>(*value);
    Reject(key, text);
    return std::nullopt;
}

// Just logs; the old value stays because callers return without storing. Returning void lets them
// write it as one return statement.
void RemoteText::Reject(std::string_view key, std::string_view text) {
    Log::Warning(FormatInvariant("[REMOTE_CONFIG] \"{0}\" cannot be \"{1}\": the last value stays", key, text));
}

}  // namespace Korvane::Services
