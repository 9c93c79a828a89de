#pragma once

// Includes the JSON library: only for the sources that describe or read records.

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <type_traits>
#include <vector>

#include "core/config/Catalogue.h"
#include "core/config/ConfigFiles.h"
#include "core/config/EnumNames.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

class ConditionContainer;

using Json = nlohmann::json;

/// Where a value stands in a file. Made on the way down, written out only when there is something to say.
struct Place {
    const Place* parent = nullptr;
    /// A member's name, or else a position in a list.
    const char* member = nullptr;
    std::size_t index = 0;
    /// The entry itself, whose name tells a reader more than its position.
    const Json* entry = nullptr;

    Place Member(const char* name) const { return {this, name, 0, nullptr}; }
    Place Entry(std::size_t position, const Json& value) const { return {this, nullptr, position, &value}; }
    /// "PaintingsContainer.json: Items[3] (Harbour Before the Rain): price"
    std::string ToText() const;
};

/// Collects what is wrong with the files, and the names that they mention.
class ConfigReport {
public:
    explicit ConfigReport(ConfigReferences* references) : _references(references) {}

    void Add(const Place& place, const std::string& reason) { _problems.push_back(place.ToText() + " " + reason); }
    const std::vector<std::string>& Problems() const { return _problems; }
    ConfigReferences* References() const { return _references; }

private:
    std::vector<std::string> _problems;
    ConfigReferences* _references;
};

/// What the files must hold for one member of a record, besides the right type.
class FieldRules {
public:
    explicit FieldRules(const char* name) : _name(name) {}

    /// The member may not be left out. A text or list may not be empty.
    FieldRules& Required() { return Set(_isRequired); }
    /// A number above 0; may not be left out.
    FieldRules& AboveZero() { return Required().Set(_isAboveZero); }
    /// No two entries of a list hold the same value.
    FieldRules& Unique() { return Set(_isUnique); }
    /// A localisation key, or the name of a picture, or a list of them.
    FieldRules& Key() { return Set(_isKey); }
    FieldRules& Picture() { return Set(_isPicture); }

    const char* Name() const { return _name; }
    bool IsRequired() const { return _isRequired; }
    bool IsUnique() const { return _isUnique; }
    void Check(const Json& value, const Place& place, ConfigReport& report) const;

private:
    FieldRules& Set(bool& rule) {
        rule = true;
        return *this;
    }

    const char* _name;
    bool _isRequired = false;
    bool _isAboveZero = false;
    bool _isUnique = false;
    bool _isKey = false;
    bool _isPicture = false;
};

// One `ReadValue` for each type that a member can have.
void ReadValue(const Json& json, bool& value, const Place& place, ConfigReport& report);
void ReadValue(const Json& json, int& value, const Place& place, ConfigReport& report);
void ReadValue(const Json& json, std::int64_t& value, const Place& place, ConfigReport& report);
void ReadValue(const Json& json, float& value, const Place& place, ConfigReport& report);
void ReadValue(const Json& json, double& value, const Place& place, ConfigReport& report);
void ReadValue(const Json& json, std::string& value, const Place& place, ConfigReport& report);
void ReadValue(const Json& json, Colour& value, const Place& place, ConfigReport& report);
/// The member "type" names the condition's class.
void ReadValue(const Json& json, std::shared_ptr<ConditionContainer>& value, const Place& place, ConfigReport& report);
template <class Enum>
requires std::is_enum_v<Enum>
void ReadValue(const Json& json, Enum& value, const Place& place, ConfigReport& report);
template <class Item>
void ReadValue(const Json& json, std::vector<Item>& value, const Place& place, ConfigReport& report);
template <class Record>
void ReadValue(const Json& json, std::shared_ptr<Record>& value, const Place& place, ConfigReport& report);
template <class Record>
requires std::is_class_v<Record>
void ReadValue(const Json& json, Record& value, const Place& place, ConfigReport& report);

/// All members of a record that a file can hold. Each is named once, here; reading, unknown and missing members and
/// rules all follow from it.
template <class Record>
class Fields {
public:
    using CheckFunction = std::function<void(Record&, const Place&, ConfigReport&)>;

    /// A member that any record may have: why its values are as they are.
    static constexpr const char* Note = "about";

    static const Fields& Get() {
        static const Fields fields = [] {
            Fields described;
            Describe(described);
            return described;
        }();
        return fields;
    }

    template <class Class, class Value>
    FieldRules& operator()(const char* name, Value Class::*member) {
        const auto read = [member](const Json& json, Record& record, const Place& place, ConfigReport& report) {
            ReadValue(json, record.*member, place, report);
        };
        _fields.push_back(std::make_unique<Field>(Field{FieldRules(name), read}));
        return _fields.back()->rules;
    }
    /// Runs after the members of a record are read. It may also fill in what follows from them.
    void Check(CheckFunction check) { _checks.push_back(std::move(check)); }

    void Read(const Json& json, Record& record, const Place& place, ConfigReport& report) const {
        if (!json.is_object()) return report.Add(place, "is not an object");
        std::size_t known = json.contains(Note) ? 1 : 0;
        for (const auto& field : _fields) {
            const auto found = json.find(field->rules.Name());
            if (found == json.end()) {
                if (field->rules.IsRequired()) report.Add(place.Member(field->rules.Name()), "is missing");
                continue;
            }
            ++known;
            const Place member = place.Member(field->rules.Name());
            field->rules.Check(*found, member, report);
            field->read(*found, record, member, report);
        }
        if (known != json.size()) ReportUnknown(json, place, report);
        for (const CheckFunction& check : _checks)
            check(record, place, report);
    }

    std::vector<const char*> UniqueNames() const {
        std::vector<const char*> names;
        for (const auto& field : _fields) {
            if (field->rules.IsUnique()) names.push_back(field->rules.Name());
        }
        return names;
    }

private:
    struct Field {
        FieldRules rules;
        std::function<void(const Json&, Record&, const Place&, ConfigReport&)> read;
    };

    void ReportUnknown(const Json& json, const Place& place, ConfigReport& report) const {
        for (const auto& member : json.items()) {
            const auto isIt = [&](const auto& field) { return member.key() == field->rules.Name(); };
            if (member.key() != Note && std::none_of(_fields.begin(), _fields.end(), isIt)) {
                report.Add(place.Member(member.key().c_str()), "is not known");
            }
        }
    }

    std::vector<std::unique_ptr<Field>> _fields;
    std::vector<CheckFunction> _checks;
};

void CheckUnique(const Json& list, const char* member, const Place& place, ConfigReport& report);

template <class Enum>
requires std::is_enum_v<Enum>
void ReadValue(const Json& json, Enum& value, const Place& place, ConfigReport& report) {
    std::string known;
    for (const auto& [candidate, name] : EnumNames(Enum{})) {
        if (json == name) {
            value = candidate;
            return;
        }
        known += (known.empty() ? "" : ", ") + std::string(name);
    }
    report.Add(place, "is " + json.dump() + ", not one of " + known);
}

template <class T>
struct RecordOf {
    using Type = T;
};
template <class T>
struct RecordOf<std::shared_ptr<T>> {
    using Type = T;
};

template <class Item>
void ReadValue(const Json& json, std::vector<Item>& value, const Place& place, ConfigReport& report) {
    if (!json.is_array()) return report.Add(place, "is not a list");
    value.clear();
    value.resize(json.size());
    for (std::size_t i = 0; i < json.size(); ++i)
        ReadValue(json[i], value[i], place.Entry(i, json[i]), report);

    using Record = typename RecordOf<Item>::Type;
    if constexpr (requires(Fields<Record> & fields) { Describe(fields); }) {
        for (const char* member : Fields<Record>::Get().UniqueNames())
            CheckUnique(json, member, place, report);
    }
}

template <class Record>
void ReadValue(const Json& json, std::shared_ptr<Record>& value, const Place& place, ConfigReport& report) {
    value = std::make_shared<Record>();
    ReadValue(json, *value, place, report);
}

template <class Record>
requires std::is_class_v<Record>
void ReadValue(const Json& json, Record& value, const Place& place, ConfigReport& report) {
    Fields<Record>::Get().Read(json, value, place, report);
}

template <class Record>
void Describe(Fields<Catalogue<Record>>& fields) {
    fields("Items", &Catalogue<Record>::Items).Required();
}

}  // namespace Korvane::Tessivar::Game
