#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

/// What a column's value is turned into when it is read.
enum class ColumnType {
    /// Whole numbers lose a fraction; beyond the range they stop at its end.
    Int,
    Long,
    Double,
    /// True only for 1.
    Bool,
    Text,
};

template <class T>
constexpr ColumnType ColumnTypeOf() {
    if constexpr (std::is_same_v<T, int>)
        return ColumnType::Int;
    else if constexpr (std::is_same_v<T, std::int64_t>)
        return ColumnType::Long;
    else if constexpr (std::is_same_v<T, double>)
        return ColumnType::Double;
    else if constexpr (std::is_same_v<T, bool>)
        return ColumnType::Bool;
    else if constexpr (std::is_same_v<T, std::string>)
        return ColumnType::Text;
    else
        static_assert(!sizeof(T), "a column is read as int, std::int64_t, double, bool or std::string");
}

/// A table and the members of the row class that hold its columns.
class RowType {
public:
    enum class Key {
        None,
        /// The file numbers the rows; an insert leaves the column out.
        Automatic,
        /// The writer gives the number.
        Given,
    };
    struct Column {
        std::string name;
        ColumnType type;
        std::size_t offset;
        /// With how many decimals a double is written.
        int decimals;
        Key key;
    };

    const std::string& Table() const { return _table; }
    const std::vector<Column>& All() const { return _columns; }
    const Column* KeyColumn() const;
    /// "INSERT INTO … VALUES (?, …)" with all columns but an automatic key, in their order.
    const std::string& InsertText() const { return _insertText; }
    /// "UPDATE … SET … WHERE key = ?" with all columns but the key, in their order. Empty without a key.
    const std::string& UpdateText() const { return _updateText; }

protected:
    void Finish();

    std::string _table;
    std::vector<Column> _columns;

private:
    std::string _insertText;
    std::string _updateText;
};

/// The columns of a row class. Each is named once, in the row's `Describe(Columns<Row>&)`; reading, inserting and
/// updating rows and their comparison with the schema follow from it.
template <class Row>
class Columns : public RowType {
public:
    static const RowType& Get() {
        static const Columns columns = [] {
            Columns described;
            Describe(described);
            described.Finish();
            return described;
        }();
        return columns;
    }

    void Table(const char* name) { _table = name; }
    using RowType::Table;

    template <class Class, class T>
    void Key(const char* name, T Class::*member) {
        Add(name, member, 0, RowType::Key::Automatic);
    }
    template <class Class, class T>
    void GivenKey(const char* name, T Class::*member) {
        Add(name, member, 0, RowType::Key::Given);
    }
    template <class Class, class T>
    void operator()(const char* name, T Class::*member) {
        Add(name, member, 2, RowType::Key::None);
    }
    /// A double that is written with four decimals.
    template <class Class>
    void Fraction(const char* name, double Class::*member) {
        Add(name, member, 4, RowType::Key::None);
    }

private:
    template <class Class, class T>
    void Add(const char* name, T Class::*member, int decimals, RowType::Key key) {
        static const Row sample{};
        const auto* start = reinterpret_cast<const std::byte*>(&sample);
        const auto* place = reinterpret_cast<const std::byte*>(&(sample.*member));
        _columns.push_back({name, ColumnTypeOf<T>(), static_cast<std::size_t>(place - start), decimals, key});
    }
};

}  // namespace Korvane::Tessivar::DataBase
