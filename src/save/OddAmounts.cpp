/*
 * Finds the amounts in the save that cannot be computed with and sets them to 0. The columns to
 * look at come from the schema, and one SQL condition serves both to find an odd value and to
 * choose the rows to change. All tables are searched before anything is written, because the copy
 * of the save has to show it unchanged.
 */
#include "save/OddAmounts.h"

#include <vector>

#include "engine/base/Log.h"
#include "save/Connection.h"
#include "save/Limits.h"
#include "save/SaveCopies.h"
#include "save/Schema.h"

namespace Korvane::Tessivar::DataBase {
namespace {

struct Amount {
    std::string table;
    std::string column;

    std::string IsOdd() const { return IsOddAmount(column); }
};

// PRICE counts as an amount whatever type its column is declared with.
std::vector<Amount> AmountsOf(const TableSchema& table) {
    std::vector<Amount> amounts;
    for (const auto& [name, type] : table.SplitColumns()) {
        if (type.starts_with("REAL") || name == "PRICE") amounts.push_back({table.name, name});
    }
    return amounts;
}

bool Exists(Connection& connection, const std::string& table, const std::string& condition) {
    try {
        return connection.Read<bool>("SELECT 1 FROM " + table + " WHERE " + condition);
    } catch (const SqlError& error) {
        // A failure of the device says nothing about this table, so it must not pass for "no odd
        // amount here".
        if (error.IsOfDevice()) throw;
        // What is wrong with the table itself shows when it is loaded.
        return false;
    }
}

}  // namespace

// A NULL compared by NOT BETWEEN gives NULL, which WHERE doesn't take as true. So only the 'null'
// in the list of types can make a missing value odd.
std::string IsOddAmount(const std::string& column) {
    const std::string largest = JoinNumbers<double>({LargestAmount});
    // Columns that a later version added are NULL in old rows. The balance never is, unless it was not a number.
    return "typeof(" + column + ") IN ('text', 'blob'" + (column == "BALANCE" ? ", 'null'" : "") + ") OR " + column +
           " NOT BETWEEN -" + largest + " AND " + largest;
}

void MendOddAmounts(Connection& connection, const std::string& path) {
    std::vector<Amount> odd;
    for (const TableSchema& table : AllTables()) {
        const std::vector<Amount> amounts = AmountsOf(table);
        // Begins with a condition that is false, so that each column can be added with OR in the
        // same way. For a table without odd values this single query is enough.
        std::string any = "0";
        for (const Amount& amount : amounts)
            any += " OR " + amount.IsOdd();
        if (amounts.empty() || !Exists(connection, table.name, any)) continue;
        for (const Amount& amount : amounts) {
            if (Exists(connection, table.name, amount.IsOdd())) odd.push_back(amount);
        }
    }
    // A save without odd amounts is neither copied nor written to.
    if (odd.empty()) return;

    const std::string copy = CopySaveAside(path);
    for (const Amount& amount : odd) {
        Log::Error(amount.column + " of " + amount.table +
                   " is no number and becomes 0; the save as it was is kept as " + copy);
        try {
            // The condition is repeated here so that the good values in the same column stay as
            // they are.
            connection.Run("UPDATE " + amount.table + " SET " + amount.column + " = 0 WHERE " + amount.IsOdd());
        } catch (const SqlError& error) {
            // Beside a damaged row it stays, and is read as 0.
            if (!error.IsOfDamage()) throw;
        }
    }
}

}  // namespace Korvane::Tessivar::DataBase
