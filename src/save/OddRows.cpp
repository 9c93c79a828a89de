/*
 * Goes through the tables of the schema and mends rows that SQLite can read but the game cannot
 * use, collecting a sentence for what it mends. In each table empty rows go first, then surplus
 * rows, then row numbers are put right, and amounts come last. The order matters, since each step
 * works on the rows that the one before has left. Tables whose keys are given from outside skip
 * the steps that would delete empty rows or renumber.
 */
#include "save/OddRows.h"

#include <algorithm>
#include <string_view>

#include "save/Connection.h"
#include "save/Limits.h"
#include "save/Schema.h"

namespace Korvane::Tessivar::DataBase {
namespace {

// The names must be spelled as in the schema, since they are compared with `TableSchema::name`.
constexpr std::string_view TablesOfOneRow[] = {"PLAYER_TABLE", "STATS_TABLE", "CLICKER_TABLE"};

using Mendings = std::vector<std::string>;

// Has to run before the rows are renumbered. Of rows -5 and 1 the first is -5; renumbered, it
// would become 2 and be the one deleted.
void KeepFirstRow(Connection& connection, const std::string& table, Mendings& mendings) {
    const int rows = connection.Read<int>("SELECT COUNT(*) FROM " + table);
    // The other two are empty after a wipe.
    if (rows == 0 && table == "PLAYER_TABLE") mendings.push_back(table + " has no row and gets a new player's");
    if (rows <= 1) return;
    mendings.push_back(table + " has more than one row and keeps the first");
    connection.Run("DELETE FROM " + table + " WHERE rowid > (SELECT MIN(rowid) FROM " + table + ")");
}

// Moves rows with a number outside 1 to `LargestId` to free numbers, and sets the table's counter
// back if that was out of range.
void RenumberOddRows(Connection& connection, const std::string& table, bool hasOddCounter, Mendings& mendings) {
    const std::string oddRow =
        "SELECT rowid FROM " + table + " WHERE rowid < 1 OR rowid > " + std::to_string(LargestId) + " LIMIT 1";
    if (!hasOddCounter && !connection.Finds(oddRow)) return;

    mendings.push_back("The numbers of the rows of " + table + " are out of range and given anew");
    // A gap is most likely where the row was: what belongs to it then finds it again.
    const int rows = connection.Read<int>("SELECT COUNT(*) FROM " + table);
    // When the number `id` is taken, OR IGNORE leaves the row as it is and the next number is
    // tried. Counting up to the number of rows is enough: with rows 1, 3 and -5 the 1 is taken,
    // and -5 becomes 2.
    for (int id = 1; id <= rows && connection.Finds(oddRow); ++id)
        connection.Run("UPDATE OR IGNORE " + table + " SET rowid = ? WHERE rowid = (" + oddRow + ")", id);
    // Only now, since the highest number would otherwise still be one of those out of range. An
    // empty table starts again from 0.
    if (hasOddCounter) {
        connection.Run(
            "UPDATE sqlite_sequence SET seq = (SELECT IFNULL(MAX(rowid), 0) FROM " + table + ") WHERE name = ?", table);
    }
}

/// Its keys are those of a catalogue.
bool HasGivenKeys(std::string_view columns) {
    // The comma is what counts: "ID INTEGER PRIMARY KEY, PRICE REAL" matches, while a key followed
    // by AUTOINCREMENT does not.
    return columns.find("PRIMARY KEY,") != columns.npos;
}

/// Where the disk has lost what stood in a row, only its number may be left.
void DropEmptyRows(Connection& connection, const TableSchema& table, Mendings& mendings) {
    // For the columns TITLE and PRICE this becomes " AND TITLE IS NULL AND PRICE IS NULL", which
    // is why the statement below begins with "WHERE 1".
    std::string isEmpty;
    for (const auto& [name, type] : table.SplitColumns()) {
        if (type.find("PRIMARY KEY") == type.npos && type.find("NOT NULL") == type.npos)
            isEmpty += " AND " + name + " IS NULL";
    }
    // Where every column always has a value, no row is empty.
    if (isEmpty.empty()) return;
    const int rows = connection.Run(std::string("DELETE FROM ") + table.name + " WHERE 1" + isEmpty);
    if (rows > 0) mendings.push_back(std::to_string(rows) + " rows of " + table.name + " are empty and left out");
}

// Asks once for the whole table and writes column by column only when something was found.
void ClearOddAmounts(Connection& connection, const TableSchema& table, Mendings& mendings) {
    std::vector<std::string> amounts;
    std::string anyIsOdd = "0";
    for (const auto& [name, type] : table.SplitColumns()) {
        if (!type.starts_with("REAL") && name != "PRICE" && name != "TICKET_BALANCE") continue;
        amounts.push_back(name);
        anyIsOdd += " OR " + IsOddAmount(name);
    }
    const std::string rows = std::string(" FROM ") + table.name + " WHERE ";
    if (amounts.empty() || !connection.Finds("SELECT 1" + rows + anyIsOdd)) return;
    for (const std::string& amount : amounts) {
        // The sentence is added only for columns in which a row was really changed.
        if (connection.Run(std::string("UPDATE ") + table.name + " SET " + amount + " = 0 WHERE " +
                           IsOddAmount(amount)) > 0)
            mendings.push_back(amount + " of " + table.name + " is no number and becomes 0");
    }
}

}  // namespace

std::vector<std::string> MendOddRows(Connection& connection) {
    Mendings mendings;
    // Read once, ahead of the loop, because the renumbering changes these counters.
    const std::vector<std::string> oddCounters =
        connection.ReadTexts("SELECT name FROM sqlite_sequence WHERE seq > " + std::to_string(LargestId));
    for (const TableSchema& table : AllTables()) {
        // Before the table is cut to one row: if the first row were an empty one, it would be kept
        // and the player's real row deleted.
        if (!HasGivenKeys(table.columns)) DropEmptyRows(connection, table, mendings);
        if (std::ranges::count(TablesOfOneRow, table.name) > 0) KeepFirstRow(connection, table.name, mendings);
        // Given keys carry a meaning of their own, and a new number would turn the row into
        // another item.
        if (!HasGivenKeys(table.columns)) {
            const bool hasOddCounter = std::ranges::count(oddCounters, table.name) > 0;
            RenumberOddRows(connection, table.name, hasOddCounter, mendings);
        }
        ClearOddAmounts(connection, table, mendings);
    }
    return mendings;
}

// The parts are joined by OR and stand without brackets. Callers can therefore put it right after
// WHERE or add it with another OR, but would need brackets to combine it with AND.
std::string IsOddAmount(const std::string& column) {
    const std::string largest = JoinNumbers<double>({LargestAmount});
    // Columns that a later version added are NULL in old rows. The balance never is, unless it was not a number.
    return "typeof(" + column + ") IN ('text', 'blob'" + (column == "BALANCE" ? ", 'null'" : "") + ") OR " + column +
           " NOT BETWEEN -" + largest + " AND " + largest;
}

}  // namespace Korvane::Tessivar::DataBase
