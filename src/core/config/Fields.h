#pragma once

// For the sources that describe records or define a `ConfigFile`. The JSON library itself stays in Fields.cpp.

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <type_traits>
#include <vector>

#include "core/config/Catalogue.h"
#include "core/config/ConfigFiles.h"
#include "core/config/EnumNames.h"
#include "engine/drawing/Geometry.h"

namespace Korvane::Tessivar::Game {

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

// What the templates below ask of a value of a file.
/// Gives the parsed text to `read`. An empty text is passed over, a malformed one reported.
void ParseFile(const std::string& text, const Place& place, ConfigReport& report,
               const std::function<void(const Json&)>& read);
/// The entries of a list; none, with a report, for anything else.
std::vector<const Json*> EntriesOf(const Json& json, const Place& place, ConfigReport& report);
/// The member of that name; null when there is none.
const Json* MemberOf(const Json& json, const char* name);
/// Which of the names the value is; nothing, with a report, when it is none of them.
std::optional<std::size_t> FindName(const Json& json, const std::vector<std::string>& names, const Place& place,
                                    ConfigReport& report);

/// What `Fields` is for every type of record.
class FieldTable {
public:
    /// Reports the entries of a list of such records that repeat a unique member.
    void CheckUnique(const Json& list, const Place& place, ConfigReport& report) const;

protected:
    using Reader = std::function<void(const Json&, void* record, const Place&, ConfigReport&)>;

    FieldRules& Add(const char* name, Reader read);
    /// False when the value is no object.
    bool ReadMembers(const Json& json, void* record, const Place& place, ConfigReport& report, const char* tag) const;

private:
    struct Field {
        FieldRules rules;
        Reader read;
    };

    std::vector<std::unique_ptr<Field>> _fields;
};

/// All members of a record that a file can hold. Each is named once, here; reading, unknown and missing members and
/// rules all follow from it. Any record may also have a member "about": why its values are as they are.
template <class Record>
class Fields : public FieldTable {
public:
    using CheckFunction = std::function<void(Record&, const Place&, ConfigReport&)>;

    static const Fields& Get() {
        static const Fields fields = [] {
            Fields described;
            Describe(described);
            return described;
        }();
        return fields;
    }

    template <class Class, class Value>
    FieldRules& operator()(const char* name, Value Class::* member) {
        return Add(name, [member](const Json& json, void* record, const Place& place, ConfigReport& report) {
            ReadValue(json, static_cast<Record*>(record)->*member, place, report);
        });
    }
    /// Runs after the members of a record are read. It may also fill in what follows from them.
    void Check(CheckFunction check) { _checks.push_back(std::move(check)); }

    /// `tag` names a member that the caller has read itself.
    void Read(const Json& json, Record& record, const Place& place, ConfigReport& report, const char* tag = "") const {
        if (!ReadMembers(json, &record, place, report, tag)) return;
        for (const CheckFunction& check : _checks)
            check(record, place, report);
    }

private:
    std::vector<CheckFunction> _checks;
};

template <class Enum>
    requires std::is_enum_v<Enum>
void ReadValue(const Json& json, Enum& value, const Place& place, ConfigReport& report) {
    const auto known = EnumNames(Enum{});
    std::vector<std::string> names;
    for (const auto& entry : known)
        names.emplace_back(entry.second);
    if (const auto index = FindName(json, names, place, report)) value = known[*index].first;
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
    const std::vector<const Json*> entries = EntriesOf(json, place, report);
    value.clear();
    value.resize(entries.size());
    for (std::size_t i = 0; i < entries.size(); ++i)
        ReadValue(*entries[i], value[i], place.Entry(i, *entries[i]), report);

    using Record = typename RecordOf<Item>::Type;
    if constexpr (requires(Fields<Record>& fields) { Describe(fields); }) {
        Fields<Record>::Get().CheckUnique(json, place, report);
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

template <class Container>
ConfigFile<Container>::ConfigFile(const char* name, CrossCheck check)
    : ConfigFileBase(
          name,
          [](const std::string& text, const Place& place, ConfigReport& report) -> std::shared_ptr<void> {
              auto content = std::make_shared<Container>();
              ParseFile(text, place, report, [&](const Json& json) { ReadValue(json, *content, place, report); });
              return content;
          },
          [check](void* content, const Place& place, ConfigReport& report) {
              if (check) check(*static_cast<Container*>(content), place, report);
          }) {}

}  // namespace Korvane::Tessivar::Game
