/*
 * Keeps the registry of row classes and builds their INSERT and UPDATE texts once, after the
 * columns are described.
 */
#include "save/Columns.h"

#include <algorithm>

namespace Korvane::Tessivar::DataBase {

// A local static exists from the first call on, so classes can register during static
// initialization in whatever order their files are initialized.
std::multimap<std::string_view, RowType::Getter>& RowType::Classes() {
    static std::multimap<std::string_view, Getter> classes;
    return classes;
}

const RowType::Column* RowType::KeyColumn() const {
    const auto key = std::find_if(_columns.begin(), _columns.end(), [](const Column& c) { return c.key != Key::None; });
    return key == _columns.end() ? nullptr : &*key;
}

// With table T, automatic key ID and column STAGE this gives "INSERT INTO T (STAGE) VALUES (?)"
// and "UPDATE T SET STAGE = ? WHERE ID = ?".
void RowType::Finish() {
    std::string names;
    std::string places;
    std::string assignments;
    for (const Column& column : _columns) {
        if (column.key != Key::Automatic) {
            names += (names.empty() ? "" : ", ") + column.name;
            places += places.empty() ? "?" : ", ?";
        }
        if (column.key == Key::None) assignments += (assignments.empty() ? "" : ", ") + column.name + " = ?";
    }
    _insertText = "INSERT INTO " + _table + " (" + names + ") VALUES (" + places + ")";
    if (const Column* key = KeyColumn()) {
        _updateText = "UPDATE " + _table + " SET " + assignments + " WHERE " + key->name + " = ?";
    }
}

}  // namespace Korvane::Tessivar::DataBase
