#pragma once

#include <memory>
#include <string>

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// Writes IS_OWNED in the row of a record, of which `Row` is the row class; the record's flag follows once that is
/// committed. False when the row says so already, or the file refused.
template <class Row, class Record>
bool SaveOwnedFlag(DataBase::DatabaseService& database, const std::shared_ptr<Record>& record, bool Record::* flag,
                   bool isOwned) {
    static const std::string statement =
        "UPDATE " + DataBase::Columns<Row>::Get().Table() + " SET IS_OWNED = ? WHERE ID = ? AND (IS_OWNED IS 1) <> ?";
    if (database.ExecuteCommand(statement, isOwned, record->Id, isOwned) != 1) return false;
    database.AfterCommit([record, flag, isOwned] { (*record).*flag = isOwned; });
    return true;
}

}  // namespace Korvane::Tessivar::Game
