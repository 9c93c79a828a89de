#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::DataBase {

/// Runs a change, which refuses by returning false or returns nothing.
template <class Function, class Row>
bool Apply(Function& change, Row& row) {
    if constexpr (std::is_void_v<decltype(change(row))>) {
        change(row);
        return true;
    } else {
        return change(row);
    }
}

/// A row of the save file that is an object's state: memory and file cannot part. The row has a `Describe` and its key
/// in `int Id`.
///
///     SavedRow<RegionRow> region({.OwnerId = Id()});
///     region.Insert();
///     region.Change([](RegionRow& row) { ++row.HubLevel; });
///     Show(region->HubLevel);
///
/// Every operation may be a part of a larger transaction, such as a payment. It shows at once, so that the next part
/// builds on it, and is taken back by itself when that transaction is undone. Announce it in `AfterCommit`.
template <class Row>
class SavedRow {
public:
    /// One that was read, or a new one with the id 0.
    explicit SavedRow(Row row) : _row(std::make_shared<Row>(std::move(row))) {}
    SavedRow(SavedRow&&) = default;
    SavedRow& operator=(SavedRow&&) = default;

    /// Oldest first. The condition is a constant text: `Read("OWNER_ID = ?", id)`.
    template <class... Values>
    static std::vector<Row> Read(const std::string& condition = "1", const Values&... values) {
        return Database().template Query<Row>("SELECT * FROM " + Table() + " WHERE " + condition + " ORDER BY rowid",
                                              values...);
    }

    const Row& operator*() const { return *_row; }
    const Row* operator->() const { return _row.get(); }

    /// Gives it its id. False when it has one.
    bool Insert() {
        if (_row->Id != 0) return false;
        const std::optional<int> id = Database().Insert(*_row);
        if (!id) return false;
        _row->Id = *id;
        Database().IfUndone([row = _row] { row->Id = 0; });
        return true;
    }

    /// Runs `change(row)` and writes the row. False, and nothing has changed, when `change` returns false, the file
    /// refuses or does not hold the row. Further rows that `change` writes stand and fall with it.
    template <class Function>
    bool Change(Function change) {
        DatabaseService& database = Database();
        return _row->Id != 0 && database.TryRunInTransaction([&, row = _row] {
            database.IfUndone([row, before = *row] { *row = before; });
            return Apply(change, *row) && database.Update(*row);
        });
    }

    /// False when the file did not hold it. The object keeps its values, and every later change is refused.
    bool Delete() {
        const std::string& key = Columns<Row>::Get().KeyColumn()->name;
        return Database().ExecuteCommand("DELETE FROM " + Table() + " WHERE " + key + " = ?", _row->Id) > 0;
    }

    /// For what is not written at once: the values of a row that has no id yet, a repair after reading.
    Row& Unsaved() { return *_row; }

private:
    static const std::string& Table() { return Columns<Row>::Get().Table(); }

    /// Shared with what takes a change back, which may outlive this object.
    std::shared_ptr<Row> _row;
};

}  // namespace Korvane::Tessivar::DataBase
