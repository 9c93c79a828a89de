#include "save/OddRows.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Log.h"
#include "save/Connection.h"
#include "save/Limits.h"
#include "save/SaveCopies.h"
#include "save/Schema.h"

namespace Korvane::Tessivar::DataBase {
namespace {

constexpr std::string_view TablesOfOneRow[] = {"PLAYER_TABLE", "STATS_TABLE", "CLICKER_TABLE"};

/// Tells what is about to be mended.
using AnnounceMending = std::function<void(const std::string&)>;

void KeepFirstRow(Connection& connection, const std::string& table, const AnnounceMending& announce) {
    if (connection.Read<int>("SELECT COUNT(*) FROM " + table) <= 1) return;
    announce(table + " has more than one row and keeps the first");
    connection.Run("DELETE FROM " + table + " WHERE rowid > (SELECT MIN(rowid) FROM " + table + ")");
}

void RenumberOddRows(Connection& connection, const std::string& table, const AnnounceMending& announce) {
    const std::string oddRow =
        "SELECT rowid FROM " + table + " WHERE rowid < 1 OR rowid > " + std::to_string(LargestId) + " LIMIT 1";
    const std::string oddCounter = " WHERE name = ? AND seq > " + std::to_string(LargestId);
    if (!connection.Finds(oddRow) && !connection.Finds("SELECT 1 FROM sqlite_sequence" + oddCounter, table)) return;

    announce("The numbers of the rows of " + table + " are out of range and given anew");
    // A gap is most likely where the row was: what belongs to it then finds it again.
    const int rows = connection.Read<int>("SELECT COUNT(*) FROM " + table);
    for (int id = 1; id <= rows && connection.Finds(oddRow); ++id)
        connection.Run("UPDATE OR IGNORE " + table + " SET rowid = ? WHERE rowid = (" + oddRow + ")", id);
    connection.Run("UPDATE sqlite_sequence SET seq = (SELECT IFNULL(MAX(rowid), 0) FROM " + table + ")" + oddCounter,
                   table);
}

/// Its keys are those of a catalogue.
bool HasGivenKeys(std::string_view columns) {
    return columns.find("PRIMARY KEY,") != columns.npos;
}

}  // namespace

void MendOddRows(Connection& connection, const std::string& path) {
    std::string copy;
    const AnnounceMending announce = [&](const std::string& mending) {
        if (copy.empty()) copy = CopySaveAside(path);
        Log::Error(mending + "; the save as it was is kept as " + copy);
    };
    for (const TableSchema& table : AllTables()) {
        connection.RunUnlessUnreadable([&] {
            if (std::ranges::count(TablesOfOneRow, table.name) > 0) KeepFirstRow(connection, table.name, announce);
            if (!HasGivenKeys(table.columns)) RenumberOddRows(connection, table.name, announce);
        });
    }
}

}  // namespace Korvane::Tessivar::DataBase
