#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Names.h"
#include "engine/base/TypeName.h"
#include "save/NumberLists.h"
#include "save/SavedTime.h"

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
    /// A `UtcTime`; the column says in which form it is kept.
    Time,
    /// A vector of numbers, kept as a text.
    List,
};

template <class T>
constexpr ColumnType ColumnTypeOf() {
    if constexpr (std::is_same_v<T, int>)
        return ColumnType::Int;
    else if constexpr (std::is_enum_v<T> && sizeof(T) == sizeof(int))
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
        static_assert(!sizeof(T),
                      "a column is an int, enum, std::int64_t, double, bool or std::string; times say their form");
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
        /// With how many decimals a double is written; -1 for all.
        int decimals = 2;
        Key key = Key::None;
        TimeForm form = TimeForm::UtcTicks;
        /// Set where old saves hold the time left: how long before the end the member's time lies.
        std::function<TimeSpan(const void* row)> beforeEnd = {};
        /// Of a list. Reading is false, and leaves the member alone, when the text is no such list.
        std::string (*toText)(const void* member) = nullptr;
        bool (*fromText)(std::string_view text, void* member) = nullptr;
    };

    using Getter = const RowType& (*)();
    /// Every row class that the program reads or writes, by its name: the tests hold each against the schema.
    static const std::multimap<std::string_view, Getter>& Known() { return Classes(); }

    const std::string& Table() const { return _table; }
    const std::vector<Column>& All() const { return _columns; }
    const Column* KeyColumn() const;
    /// "INSERT INTO … VALUES (?, …)" with all columns but an automatic key, in their order.
    const std::string& InsertText() const { return _insertText; }
    /// "UPDATE … SET … WHERE key = ?" with all columns but the key, in their order. Empty without a key.
    const std::string& UpdateText() const { return _updateText; }

protected:
    static std::multimap<std::string_view, Getter>& Classes();
    void Finish();

    std::string _table;
    std::vector<Column> _columns;

private:
    std::string _insertText;
    std::string _updateText;
};

/// The columns of a row class. Each is named once, in the row's `Describe(Columns<Row>&)`; reading, inserting and
/// updating rows and their comparison with the schema follow from it:
///
///     columns.Table("BANKS_TABLE");
///     columns.Key("ID", &Row::Id);
///     columns("STAGE", &Row::Stage);                            // numbers, enums, truth values, texts
///     columns("WOOD", &Row::Stock, &Materials::Wood);           // a member of a member
///     columns.List("STAGES", &Row::Stages);                     // a vector of numbers
///     columns.LocalTicks("OPEN_TIME", &Row::OpenTime);          // a `UtcTime`, by the form of its column
///     columns.LocalTicks("TIME_LEFT", &Row::End).OrTimeLeft();  // old saves hold milliseconds there
///
/// An enum takes any number that the file holds: check it before it indexes anything.
template <class Row>
class Columns : public RowType {
public:
    static const RowType& Get() {
        // Naming it is what makes the class known before the program starts.
        static_cast<void>(_known);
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

    /// A column of ticks in which old saves hold the milliseconds that were left when they were last paid. Reading
    /// such a row gives the time that is meant, and writes that into the file.
    class TicksColumn {
    public:
        explicit TicksColumn(Column& column) : _column(column) {}

        /// The member is when something ends.
        void OrTimeLeft() {
            _column.beforeEnd = [](const void*) { return TimeSpan::Zero(); };
        }
        /// The member is when something began that takes `duration(row)`.
        void OrTimeLeftOf(std::function<TimeSpan(const Row&)> duration) {
            _column.beforeEnd = [duration](const void* row) { return duration(*static_cast<const Row*>(row)); };
        }

    private:
        Column& _column;
    };

    void Key(const char* name, auto member) { Add(name, Of(member)).key = RowType::Key::Automatic; }
    void GivenKey(const char* name, auto member) { Add(name, Of(member)).key = RowType::Key::Given; }
    /// A double is written with two decimals.
    void operator()(const char* name, auto... members) { Add(name, Of(members...)); }
    /// A double that is written with four decimals.
    void Fraction(const char* name, auto... members) { Add<double>(name, Of(members...)).decimals = 4; }
    /// A double that is not rounded.
    void Exact(const char* name, auto... members) { Add<double>(name, Of(members...)).decimals = -1; }
    /// "0,2,1", doubles as "1.00,0.70". A text that is no list is logged and leaves the member's default. The length is
    /// the file's: pad it.
    void List(const char* name, auto... members) { AddList<false>(name, Of(members...)); }
    /// "[0,2,1]". An empty text leaves the default too.
    void JsonList(const char* name, auto... members) { AddList<true>(name, Of(members...)); }

    TicksColumn LocalTicks(const char* name, auto... members) {
        return TicksColumn(AddTime(name, Of(members...), TimeForm::LocalTicks));
    }
    TicksColumn UtcTicks(const char* name, auto... members) {
        return TicksColumn(AddTime(name, Of(members...), TimeForm::UtcTicks));
    }
    void UnixMillis(const char* name, auto... members) { AddTime(name, Of(members...), TimeForm::UnixMillis); }
    void LocalMillis(const char* name, auto... members) { AddTime(name, Of(members...), TimeForm::LocalMillis); }

private:
    static inline const auto _known = Classes().emplace(TypeName<Row>(), &Get);

    static const Row& Sample() {
        static const Row sample{};
        return sample;
    }
    static const auto& Of(auto... members) { return (Sample().*....*members); }

    Column& Add(const char* name, ColumnType type, const void* member) {
        const auto offset = static_cast<const std::byte*>(member) - reinterpret_cast<const std::byte*>(&Sample());
        return _columns.emplace_back(Column{name, type, static_cast<std::size_t>(offset)});
    }
    template <class T>
    Column& Add(const char* name, const T& member) {
        return Add(name, ColumnTypeOf<T>(), &member);
    }
    template <bool IsJson, class T>
    void AddList(const char* name, const std::vector<T>& list) {
        Column& column = Add(name, ColumnType::List, &list);
        column.toText = [](const void* member) {
            const auto& numbers = *static_cast<const std::vector<T>*>(member);
            if constexpr (IsJson)
                return '[' + JoinNumbers(numbers) + ']';
            else if constexpr (std::is_floating_point_v<T>)
                return JoinNumbers(numbers, std::chars_format::fixed, 2);
            else
                return JoinNumbers(numbers);
        };
        column.fromText = [](std::string_view text, void* member) {
            if (IsJson && text.empty()) return true;
            auto numbers = SplitNumbers<T>(text);
            if (numbers) *static_cast<std::vector<T>*>(member) = std::move(*numbers);
            return numbers.has_value();
        };
    }
    Column& AddTime(const char* name, const UtcTime& member, TimeForm form) {
        Column& column = Add(name, ColumnType::Time, &member);
        column.form = form;
        return column;
    }
};

}  // namespace Korvane::Tessivar::DataBase
