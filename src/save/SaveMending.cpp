#include "save/SaveMending.h"

#include <algorithm>
#include <limits>
#include <set>
#include <vector>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"
#include "save/Connection.h"
#include "save/Limits.h"
#include "save/LostPages.h"
#include "save/OddRows.h"
#include "save/SaveReplacement.h"
#include "save/SavedFeature.h"
#include "save/Schema.h"
#include "save/migration/Migration.h"

namespace Korvane::Tessivar::DataBase {
namespace {

using Names = std::vector<std::string>;

/// A file that is shorter than its head says is refused whole otherwise.
constexpr const char* OpenWithoutEnd = "PRAGMA writable_schema = ON";

/// False when the work met damage, which it then has not changed. What the device refuses is thrown.
bool Succeeds(Connection& connection, const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const SqlError& error) {
        if (connection.IsInTransaction()) connection.Run("ROLLBACK");
        if (error.IsOfDevice()) throw;
        return false;
    }
}

void Upgrade(Connection& save) {
    const int version = save.Read<int>("PRAGMA user_version");
    if (version < CURRENT_DATABASE_VERSION) UpdateDatabase(save, version);
}

bool IsSound(Connection& save) {
    bool isSound = false;
    Succeeds(save, [&] {
        if (save.Read<std::string>("PRAGMA quick_check(1)") != "ok") return;
        save.Run("PRAGMA writable_schema = OFF");
        Upgrade(save);
        save.Run("BEGIN");
        isSound = FindLostColumns(save).empty() && MendOddRows(save).empty();
        save.Run("ROLLBACK");
    });
    return isSound;
}

struct RowSearch {
    std::set<std::int64_t> ids = {};
    /// Some were out of reach; the numbers between them may or may not be rows.
    bool isCut = false;
};

RowSearch FindRows(Connection& save, const std::string& table) {
    RowSearch search;
    // False when damage ended the walk. A damaged number may also lead back to rows that were there already.
    const auto walk = [&](std::int64_t& id, const char* onwards) {
        const std::string sql = "SELECT rowid FROM main." + table + " WHERE rowid " + onwards + " LIMIT 1";
        std::set<std::int64_t> passed;
        const bool isWhole = Succeeds(save, [&] {
            for (SqlValue last = id; save.ReadValue(sql, {&last, 1}, ColumnType::Long, &id); last = id) {
                if (!passed.insert(id).second) return;
            }
        });
        search.ids.merge(passed);
        return isWhole;
    };
    // What lies behind a damaged page is reached from the other end.
    std::int64_t first = std::numeric_limits<std::int64_t>::min();
    std::int64_t last = std::numeric_limits<std::int64_t>::max();
    const bool isWalked = walk(first, "> ? ORDER BY rowid");
    const std::size_t walked = search.ids.size();
    search.isCut = !walk(last, "< ? ORDER BY rowid DESC") || !isWalked || search.ids.size() > walked;
    if (!search.isCut) return search;
    // And what lies between two such pages, only by its number.
    constexpr std::int64_t LongestGap = 10000;
    first = std::clamp<std::int64_t>(first, 0, LargestId);
    for (std::int64_t id = first + 1; id < std::min(last, first + LongestGap); ++id)
        search.ids.insert(id);
    return search;
}

void CopyRows(Connection& save, const std::string& table) {
    const std::string copy =
        "INSERT OR REPLACE INTO mended." + table + " SELECT * FROM main." + table + " WHERE rowid = ?";
    const RowSearch search = FindRows(save, table);
    int copied = 0;
    bool isWhole = !search.isCut;
    for (const std::int64_t id : search.ids)
        isWhole &= Succeeds(save, [&] { copied += save.Run(copy, id); });
    if (!isWhole) Log::Error(table + " is damaged; " + std::to_string(copied) + " of its rows could be read");
}

void CopyReadable(Connection& save, const std::string& target) {
    save.Run("ATTACH ? AS mended", target);
    // Each row is a write of its own, and it may as well be lost again: `Complete` waits for the disk.
    save.Run("PRAGMA mended.synchronous = OFF");
    save.Read<std::string>("PRAGMA mended.journal_mode = OFF");
    const std::string tables = " FROM main.sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite@_%' ESCAPE '@'";
    // As the file has them: one of a later version keeps what that has added, an older one is yet to be upgraded.
    for (const std::string& columns : save.ReadTexts("SELECT substr(sql, length('CREATE TABLE ') + 1)" + tables))
        Succeeds(save, [&] { save.Run("CREATE TABLE mended." + columns); });
    // A number that was given once is not given again, lest a new thing find what belonged to a lost one. Without a
    // condition the rows would be taken over byte for byte, and spoil the new table too.
    Succeeds(save, [&] {
        save.Run("INSERT INTO mended.sqlite_sequence SELECT * FROM main.sqlite_sequence WHERE name IS NOT NULL");
    });
    for (const std::string& table : save.ReadTexts("SELECT name" + tables))
        CopyRows(save, table);
}

void MakeLostColumns(Connection& save) {
    std::set<std::string> incomplete;
    for (const LostColumn& lost : FindLostColumns(save))
        incomplete.insert(lost.table);
    for (const std::string& table : incomplete)
        Log::Error(table + " lacks columns, which are made anew");
    CreateTables(save);
    for (const auto& [table, column] : FindLostColumns(save))
        save.Run("ALTER TABLE " + table + " ADD COLUMN " + column.name + " " + column.type);
}

/// A list that the game was sold with gets the entries again that were lost, as a new player has them.
void RefillLists(Connection& save) {
    for (const SavedFeature& feature : SavedFeature::All()) {
        const std::string& name = feature.keyColumn;
        if (name.empty()) continue;
        for (const std::string& table : feature.keptTables) {
            save.Run("CREATE TEMP TABLE READABLE AS SELECT * FROM " + table);
            save.Run("DELETE FROM " + table);
            feature.seed(save);
            // One whose name was cut is the only lost entry that begins so.
            save.Run(FormatInvariant(
                "UPDATE READABLE SET {0} = IFNULL((SELECT CASE count(*) WHEN 1 THEN min(new.{0}) END FROM {1} new "
                "WHERE substr(CAST(new.{0} AS BLOB), 1, {2} - 1) = substr(CAST(READABLE.{0} AS BLOB), 1, {2} - 1) "
                "AND new.{0} NOT IN (SELECT {0} FROM READABLE WHERE {0} IS NOT NULL)), {0}) WHERE {2} > 1",
                name, table, "instr(CAST(READABLE." + name + " AS BLOB), x'00')"));
            // A row that was cut has its first texts, and gets the others from the new one.
            for (const std::string& text :
                 save.ReadTexts("SELECT name FROM pragma_table_info('" + table + "') WHERE type = 'TEXT'")) {
                save.Run("UPDATE READABLE SET " + text + " = (SELECT new." + text + " FROM " + table +
                         " new WHERE new." + name + " = READABLE." + name + ") WHERE instr(CAST(" + text +
                         " AS BLOB), x'00') > 0 AND " + name + " IN (SELECT " + name + " FROM " + table + ")");
            }
            save.Run("DELETE FROM " + table + " WHERE " + name + " IN (SELECT " + name + " FROM READABLE)");
            // One whose name was overwritten can't be told from the new ones.
            // All are without one when the column was lost.
            const std::string hasNames = "(SELECT count(" + name + ") FROM READABLE)";
            save.Run("INSERT INTO " + table + " SELECT * FROM READABLE WHERE instr(CAST(" + name +
                     " AS BLOB), x'00') = 0 OR " + hasNames + " = 0");
            save.Run("DROP TABLE READABLE");
        }
    }
}

void Complete(Connection& save, int version) {
    save.Run("PRAGMA user_version = " + std::to_string(version));
    if (!Succeeds(save, [&] { Upgrade(save); })) {
        // A step has missed a table. What is there already, it leaves as it is.
        CreateTables(save);
        Upgrade(save);
    }
    save.RunAsOne([&] {
        MakeLostColumns(save);
        for (const std::string& mending : MendOddRows(save))
            Log::Error(mending);
        RefillLists(save);
        Seed(save);
    });
}

}  // namespace

void MendSave(const std::string& path) {
    const std::string mended = path + ".mended";
    const std::string readable = path + ".readable";
    RemoveSave(mended);
    RemoveSave(readable);
    if (!Files::Exists(path)) return;
    int version = 0;
    Names roots;
    {
        Connection save(path);
        save.Run(OpenWithoutEnd);
        if (save.Read<int>("PRAGMA user_version") == 0 || IsSound(save)) return;
        // The check may have upgraded it.
        version = save.Read<int>("PRAGMA user_version");
        roots = save.ReadTexts("SELECT rootpage FROM sqlite_master");
    }
    {
        Connection save(CopyWithLostPages(path, roots, readable) ? readable : path);
        save.Run(OpenWithoutEnd);
        CopyReadable(save, mended);
        Connection whole(mended);
        Complete(whole, version);
    }
    RemoveSave(readable);
    SavedFeature::PrepareNewSave();
    SaveReplacement::Begin(path, mended);
    Log::Error("The save was damaged and is mended; as it was it is kept as " + SaveReplacement::ConfirmAndKeep(path));
}

}  // namespace Korvane::Tessivar::DataBase
