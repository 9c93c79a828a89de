#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// The table of a record's members in assets/config. A record names its own in `Describe(Fields<Record>&)`.
template <class Record>
class Fields;

struct Place;
class ConfigReport;

/// What `ConfigFile` is for every type of content.
class ConfigFileBase {
public:
    ConfigFileBase(const ConfigFileBase&) = delete;
    ConfigFileBase& operator=(const ConfigFileBase&) = delete;

protected:
    /// Makes the content from the text of the file.
    using Reader = std::shared_ptr<void> (*)(const std::string& text, const Place&, ConfigReport&);
    using Checker = std::function<void(void* content, const Place&, ConfigReport&)>;

    ConfigFileBase(const char* name, Reader read, Checker check);
    /// Throws before the files are read.
    const std::shared_ptr<void>& Content() const;

private:
    friend class ConfigLoader;

    std::string _fileName;
    Reader _read;
    Checker _check;
    mutable std::shared_ptr<void> _content;
};

/// A file of assets/config. It is read and checked with all others when the game starts. A feature declares it beside
/// its records:
///
///     namespace Settings {
///     extern const ConfigFile<Catalogue<TaxiCar>> TaxiCarsValuesContainer;
///     }
///
/// defines it in the source, which includes "core/config/Fields.h":
///
///     void Describe(Fields<TaxiCar>& fields) {
///         fields("Price", &TaxiCar::Price).AboveZero();
///     }
///     const ConfigFile<Catalogue<TaxiCar>> Settings::TaxiCarsValuesContainer("TaxiCarsValuesContainer",
///     CheckCategories);
///
/// and reads it anywhere: `Settings::TaxiCarsValuesContainer->Items`.
template <class Container>
class ConfigFile : public ConfigFileBase {
public:
    using CrossCheck = std::function<void(Container&, const Place&, ConfigReport&)>;

    /// The name is without ".json". The check runs when all files are read, so it may look into any other: it reports
    /// what does not fit, and may fill in what follows from them.
    explicit ConfigFile(const char* name, CrossCheck check = {});

    const Container& operator*() const { return *static_cast<const Container*>(Content().get()); }
    const Container* operator->() const { return &**this; }
    std::shared_ptr<const Container> Shared() const { return std::static_pointer_cast<const Container>(Content()); }
};

/// Records that several lists and screens share.
template <class Record>
using Records = std::vector<std::shared_ptr<Record>>;

/// Gives each record its position, counted from 1, as its id.
template <class Record>
void NumberFromOne(const Records<Record>& records) {
    int id = 0;
    for (const auto& record : records)
        record->Id = ++id;
}

/// A designer's list of one kind of record. The records are shared: who changes one changes it for all.
template <class Record>
struct Catalogue {
    std::vector<std::shared_ptr<Record>> Items;

    /// A new list of the same records, in the designer's order.
    std::vector<std::shared_ptr<Record>> GetItemsList() const { return Items; }
};

}  // namespace Korvane::Tessivar::Game
