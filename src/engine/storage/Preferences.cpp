/*
 * Keeps small typed values in memory and mirrors them in one JSON file. The first access reads the
 * file through `Loaded`; after that the getters and setters work on the map alone, and changes
 * reach the disk only with `Save`. A damaged file is set aside and its readable lines are rescued.
 * The state is shared and has no lock, so calls must not overlap between threads.
 */
#include "engine/storage/Preferences.h"

#include <cmath>
#include <cstdint>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <sstream>
#include <variant>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"

namespace Engine {
namespace {

using Json = nlohmann::json;
using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

// `isChanged` means that the map differs from the file. `isInMemoryOnly` stops writing and
// renaming, but the file is still read.
struct State {
    Values values;
    bool isLoaded = false;
    bool isChanged = false;
    bool isInMemoryOnly = false;
};

State& Shared() {
    static State state;
    return state;
}

std::string Path() {
    return Device::DataFolder() + "/preferences.json";
}

// The notation decides the type: 3 becomes an int and 3.0 a float. Booleans, null, lists and
// objects give nothing.
std::optional<Value> ReadValue(const Json& json) {
    if (json.is_string()) return json.get<std::string>();
    if (json.is_number_float()) {
        const auto number = json.get<double>();
        // Checked as a double, since converting a number such as 1e300 to a float would be
        // undefined.
        if (std::abs(number) > std::numeric_limits<float>::max()) return std::nullopt;
        return static_cast<float>(number);
    }
    if (!json.is_number_integer()) return std::nullopt;
    // Read in 64 bits so that 3000000000, say, is still whole when compared with the range of an
    // int.
    const auto number = json.get<std::int64_t>();
    if (number < std::numeric_limits<int>::min() || number > std::numeric_limits<int>::max()) return std::nullopt;
    return static_cast<int>(number);
}

/// The file has one preference a line, so the lines around one that is no JSON can still be read.
Json ParseLines(const std::string& text) {
    Json members = Json::object();
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with(',')) line.pop_back();
        // The line `"volume": 0.5,` loses its comma and becomes `{"volume": 0.5}`. The file's own
        // opening and closing braces give invalid text here and are skipped. The `false` makes bad
        // text a discarded value instead of an exception.
        const Json member = Json::parse("{" + line + "}", nullptr, false);
        if (member.is_object()) members.update(member);
    }
    return members;
}

Values ReadValues(const Json& json) {
    Values values;
    for (const auto& [key, member] : json.items()) {
        std::optional<Value> value = ReadValue(member);
        if (value) {
            values.emplace(key, std::move(*value));
        } else {
            Log::Warning("The preference \"" + key + "\" is damaged and starts anew");
        }
    }
    return values;
}

Values Load() {
    const std::string path = Path();
    // A missing file is the normal first start, not damage.
    if (!Files::Exists(path)) return {};
    // A file that cannot be read counts as empty text. That is no JSON object, so it takes the
    // path for damaged files below.
    const std::string text = Files::Read(path).value_or("");
    const Json json = Json::parse(text, nullptr, false);
    if (json.is_object()) return ReadValues(json);
    if (!Shared().isInMemoryOnly) {
        Log::Warning("The preferences were damaged; the old file is kept as " + Files::SetAside(path));
    }
    // The rescued values are so far only in memory; this makes the next `Save` write them.
    Shared().isChanged = true;
    return ReadValues(ParseLines(text));
}

State& Loaded() {
    State& state = Shared();
    if (!state.isLoaded) {
        state.isLoaded = true;
        // Must be reset before `Load`, which sets it again when it had to rescue a damaged file.
        state.isChanged = false;
        state.values = Load();
    }
    return state;
}

template <class T>
T Get(std::string_view key, T fallback) {
    const Values& values = Loaded().values;
    const auto found = values.find(key);
    // Gives null when the stored type differs, so `GetInt` on a stored float returns the fallback
    // and converts nothing.
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

void Set(std::string_view key, Value value) {
    State& state = Loaded();
    const auto found = state.values.find(key);
    if (found == state.values.end()) {
        state.values.emplace(key, std::move(value));
    } else if (found->second == value) {
        return;
    } else {
        found->second = std::move(value);
    }
    state.isChanged = true;
}

}  // namespace

int Preferences::GetInt(std::string_view key, int fallback) {
    return Get(key, fallback);
}
float Preferences::GetFloat(std::string_view key, float fallback) {
    return Get(key, fallback);
}
std::string Preferences::GetString(std::string_view key, std::string_view fallback) {
    // The fallback decides the type looked up, so it has to become a `std::string`, the type the
    // map holds.
    return Get(key, std::string(fallback));
}

void Preferences::SetInt(std::string_view key, int value) {
    Set(key, value);
}
void Preferences::SetFloat(std::string_view key, float value) {
    // The file cannot hold it, and would be taken for a damaged one.
    if (!std::isfinite(value)) return Log::Error("A preference must be a finite number: " + std::string(key));
    Set(key, value);
}
void Preferences::SetString(std::string_view key, std::string_view value) {
    Set(key, std::string(value));
}

bool Preferences::HasKey(std::string_view key) {
    // True for a value of whatever type, so a getter of another type may still return its
    // fallback.
    return Loaded().values.contains(key);
}

void Preferences::DeleteKey(std::string_view key) {
    State& state = Loaded();
    const auto found = state.values.find(key);
    if (found == state.values.end()) return;
    state.values.erase(found);
    state.isChanged = true;
}

void Preferences::DeleteAll() {
    State& state = Loaded();
    if (state.values.empty()) return;
    state.values.clear();
    state.isChanged = true;
}

bool Preferences::Save() {
    State& state = Shared();
    // Also true when nothing had to be written. Without any access before, the file is not even
    // read.
    if (!state.isChanged || state.isInMemoryOnly) return true;
    Json json = Json::object();
    for (const auto& [key, value] : state.values) {
        std::visit([&json, &name = key](const auto& content) { json[name] = content; }, value);
    }
    // The indentation puts each preference on a line of its own, which `ParseLines` relies on;
    // line breaks within strings are escaped. Invalid UTF-8 is replaced, where the default would
    // throw. After a failure `isChanged` stays set, so a later call tries again.
    if (!Files::Write(Path(), json.dump(4, ' ', false, Json::error_handler_t::replace))) return false;
    state.isChanged = false;
    return true;
}

void Preferences::Reload() {
    // Drops unsaved changes and the memory-only mode too; the next access reads the file again.
    Shared() = {};
}

void Preferences::KeepInMemory() {
    // From now on `Save` reports success without writing. Values already loaded stay.
    Shared().isInMemoryOnly = true;
}

}  // namespace Engine
