/*
 * Turns parsed JSON into C++ values and gathers what is wrong on the way, so one run can report
 * many faults. `ParseFile` hands the root value to a reader; for a record,
 * `FieldTable::ReadMembers` walks the described members, applies the rules of each and calls its
 * reader, which may lead back here for nested records and lists. A `ReadValue` in this source that
 * meets the wrong type reports it and leaves the target as it was. Each `Place` points to its
 * parent further up the call stack, so it must be turned into text while those parents still
 * exist.
 */
#include "core/config/Fields.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>
#include <unordered_map>

namespace Korvane::Tessivar::Game {

namespace {

/// The text that tells a reader which entry is meant.
std::string EntryName(const Json& entry) {
    // The order decides: the first of these members that holds a text names the entry. A value
    // that is no object gets `end()` and so falls through to the empty name.
    for (const char* member : {"Name", "Title", "enName", "NameEn", "carName", "personName", "nameKey", "key"}) {
        const auto found = entry.is_object() ? entry.find(member) : entry.end();
        if (found != entry.end() && found->is_string()) return found->get<std::string>();
    }
    return {};
}

template <class Number>
void ReadInteger(const Json& json, Number& value, const Place& place, ConfigReport& report) {
    if (!json.is_number_integer()) return report.Add(place, "is not a whole number");
    // An unsigned number above the largest int64 wraps to a negative one here:
    // 18446744073709551615 becomes -1. The last condition of `fits` catches that, since the JSON
    // value still says that it is unsigned.
    const auto whole = json.get<std::int64_t>();
    const bool fits = whole >= std::numeric_limits<Number>::min() && whole <= std::numeric_limits<Number>::max() &&
                      !(json.is_number_unsigned() && whole < 0);
    if (!fits) return report.Add(place, "is out of range");
    value = static_cast<Number>(whole);
}

void CheckUniqueMember(const Json& list, const char* member, const Place& place, ConfigReport& report) {
    std::unordered_map<std::string, std::size_t> first;
    for (std::size_t i = 0; i < list.size(); ++i) {
        // Entries without the member are passed over; only `Required` asks for its presence.
        const auto value = list[i].is_object() ? list[i].find(member) : list[i].end();
        if (!list[i].is_object() || value == list[i].end()) continue;
        // Compares the JSON text of the values, so 1 and "1" differ. `emplace` keeps the first
        // position: if entries 0, 2 and 5 are alike, both 2 and 5 are reported as like entry 0.
        const auto [known, isNew] = first.emplace(value->dump(), i);
        if (isNew) continue;
        report.Add(place.Entry(i, list[i]).Member(member),
                   "is " + known->first + " like that of entry " + std::to_string(known->second));
    }
}

}  // namespace

std::string Place::ToText() const {
    // The root is the file, and its colon tells the next step to put a space instead of a dot. A
    // named entry ends in a colon as well, an unnamed one does not: "A.json:", then "A.json:
    // Items", "A.json: Items[3]" and "A.json: Items[3].price".
    if (!parent) return std::string(member) + ":";
    const std::string before = parent->ToText();
    if (member) return before + (before.ends_with(':') ? " " : ".") + member;
    const std::string name = entry ? EntryName(*entry) : std::string();
    return before + "[" + std::to_string(index) + "]" + (name.empty() ? "" : " (" + name + "):");
}

void FieldRules::Check(const Json& value, const Place& place, ConfigReport& report) const {
    // For a JSON text `empty()` is false even when it has no characters, hence the comparison with
    // "".
    if (_isRequired && (value.is_string() || value.is_array()) && (value.empty() || value == "")) {
        report.Add(place, "is empty");
    }
    // Only numbers are tested; for another type the reader reports the mismatch.
    if (_isAboveZero && value.is_number() && !(value.get<double>() > 0)) report.Add(place, "must be above 0");
    // Names are collected only when the caller of the load asked for them.
    if (!report.References() || (!_isKey && !_isPicture)) return;
    auto& names = _isKey ? report.References()->localisationKeys : report.References()->pictures;
    const auto note = [&](const Json& name) {
        // Stored as a pair with its place, so a name mentioned in two places is kept twice, once
        // for each.
        if (name.is_string() && name != "") names.emplace(name.get<std::string>(), place.ToText());
    };
    if (value.is_array()) {
        for (const Json& name : value)
            note(name);
    } else {
        note(value);
    }
}

void ReadValue(const Json& json, bool& value, const Place& place, ConfigReport& report) {
    if (!json.is_boolean()) return report.Add(place, "is neither true nor false");
    value = json.get<bool>();
}

void ReadValue(const Json& json, int& value, const Place& place, ConfigReport& report) {
    ReadInteger(json, value, place, report);
}

void ReadValue(const Json& json, std::int64_t& value, const Place& place, ConfigReport& report) {
    ReadInteger(json, value, place, report);
}

void ReadValue(const Json& json, float& value, const Place& place, ConfigReport& report) {
    // Starts from the present value, so that a failed read below writes the same value back.
    double number = value;
    ReadValue(json, number, place, report);
    value = static_cast<float>(number);
}

void ReadValue(const Json& json, double& value, const Place& place, ConfigReport& report) {
    if (!json.is_number()) return report.Add(place, "is not a number");
    value = json.get<double>();
}

void ReadValue(const Json& json, std::string& value, const Place& place, ConfigReport& report) {
    if (!json.is_string()) return report.Add(place, "is not a text");
    value = json.get<std::string>();
    // Such a text is reported but still stored.
    if (value.find('"') != std::string::npos) report.Add(place, "holds a double quote");
}

void ReadValue(const Json& json, Colour& value, const Place& place, ConfigReport& report) {
    const auto colour = json.is_string() ? Colour::Parse(json.get<std::string>()) : std::nullopt;
    if (!colour) return report.Add(place, "is no colour like \"#3498DB\"");
    value = *colour;
}

void ParseFile(const std::string& text, const Place& place, ConfigReport& report,
               const std::function<void(const Json&)>& read) {
    if (text.empty()) return;
    try {
        // The reader runs inside the `try` too: a JSON exception thrown while values are read
        // becomes a problem of this file, and what was read before it stays.
        read(Json::parse(text));
    } catch (const Json::exception& error) {
        report.Add(place, error.what());
    }
}

std::vector<const Json*> EntriesOf(const Json& json, const Place& place, ConfigReport& report) {
    std::vector<const Json*> entries;
    if (!json.is_array()) {
        report.Add(place, "is not a list");
        return entries;
    }
    // The pointers lead into `json` and are good only as long as it lives.
    for (const Json& entry : json)
        entries.push_back(&entry);
    return entries;
}

const Json* MemberOf(const Json& json, const char* name) {
    const auto found = json.find(name);
    return found == json.end() ? nullptr : &*found;
}

std::optional<std::size_t> FindName(const Json& json, const std::vector<std::string>& names, const Place& place,
                                    ConfigReport& report) {
    std::string known;
    for (std::size_t i = 0; i < names.size(); ++i) {
        // Capital and small letters count here, unlike in `ParseEnum`.
        if (json == names[i]) return i;
        known += (known.empty() ? "" : ", ") + names[i];
    }
    report.Add(place, "is " + json.dump() + ", not one of " + known);
    return std::nullopt;
}

FieldRules& FieldTable::Add(const char* name, Reader read) {
    // Each field has its own allocation, because the caller goes on setting rules through the
    // returned reference while later calls make the vector grow.
    _fields.push_back(std::make_unique<Field>(Field{FieldRules(name), std::move(read)}));
    return _fields.back()->rules;
}

bool FieldTable::ReadMembers(const Json& json, void* record, const Place& place, ConfigReport& report,
                             const char* tag) const {
    if (!json.is_object()) {
        report.Add(place, "is not an object");
        return false;
    }
    std::size_t known = 0;
    for (const auto& field : _fields) {
        const Place member = place.Member(field->rules.Name());
        if (const Json* value = MemberOf(json, field->rules.Name())) {
            ++known;
            // Rules come before the reader and do not stop it: a number that must be above 0 is
            // reported and stored all the same.
            field->rules.Check(*value, member, report);
            field->read(*value, record, member, report);
        } else if (field->rules.IsRequired()) {
            report.Add(member, "is missing");
        }
    }
    // With as many known members as the object has in all, none can be unknown and the search is
    // spared. An "about" or a tag makes the counts differ; the loop below then lets it pass.
    if (known == json.size()) return true;
    for (const auto& member : json.items()) {
        const auto isIt = [&](const auto& field) { return member.key() == field->rules.Name(); };
        if (member.key() != "about" && member.key() != tag && std::none_of(_fields.begin(), _fields.end(), isIt)) {
            report.Add(place.Member(member.key().c_str()), "is not known");
        }
    }
    // True even after problems, so the checks of `Fields::Read` also run on records with missing
    // or wrong members and must cope with them.
    return true;
}

void FieldTable::CheckUnique(const Json& list, const Place& place, ConfigReport& report) const {
    // `EntriesOf` has already reported a value that is no list.
    if (!list.is_array()) return;
    for (const auto& field : _fields) {
        if (field->rules.IsUnique()) CheckUniqueMember(list, field->rules.Name(), place, report);
    }
}

}  // namespace Korvane::Tessivar::Game
