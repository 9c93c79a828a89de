#include "save/SaveReplacement.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "save/DatabaseService.h"
#include "save/OddAmounts.h"
#include "save/Schema.h"

namespace Korvane::Tessivar::DataBase {

namespace fs = std::filesystem;

namespace {

void Require(bool holds, const std::string& otherwise) {
    if (!holds) throw std::runtime_error(otherwise);
}

void RemoveLog(const std::string& path) {
    fs::remove(path + "-wal");
    fs::remove(path + "-shm");
    fs::remove(path + "-journal");
}

}  // namespace

void CheckForeignSave(const std::string& path) {
    SQLite::Database file(path, SQLite::OPEN_READONLY);
    file.exec("PRAGMA trusted_schema = OFF");
    const auto number = [&file](const std::string& sql) { return file.execAndGet(sql).getInt(); };
    const int version = number("PRAGMA user_version");
    Require(version >= 1 && version <= CURRENT_DATABASE_VERSION, "its version is " + std::to_string(version));
    Require(number("SELECT COUNT(*) FROM sqlite_master WHERE lower(type) NOT IN ('table', 'index')") == 0,
            "it holds triggers or views");
    Require(file.execAndGet("PRAGMA quick_check(1)").getString() == "ok", "it is damaged");
    Require(number("SELECT COUNT(*) FROM PLAYER_TABLE") == 1, "it has not exactly one player");
    Require(number("SELECT COUNT(*) FROM PLAYER_TABLE WHERE " + IsOddAmount("BALANCE")) == 0,
            "its balance is no number");
    // An older file gets the tables and columns of the later versions when it is opened.
    if (version < CURRENT_DATABASE_VERSION) return;
    SQLite::Statement search(file, "SELECT 1 FROM pragma_table_info(?) WHERE name = ? COLLATE NOCASE");
    for (const TableSchema& table : AllTables()) {
        for (const TableSchema::Column& column : table.SplitColumns()) {
            search.reset();
            search.bind(1, table.name);
            search.bind(2, column.name);
            Require(search.executeStep(), "it lacks " + column.name + " of " + table.name);
        }
    }
}

std::string ReadWholeSave(DatabaseService& database) {
    const std::string& path = database.DatabasePath();
    Require(Files::Exists(path), "main.db not found at " + path);
    Require(database.IsAvailable(), "the save file is closed");
    std::optional<std::string> content;
    if (database.CloseConnection()) content = Files::Read(path);
    database.ReopenConnection();
    Require(content.has_value(), "the save file cannot be copied");
    return std::move(*content);
}

void RemoveSave(const std::string& path) {
    RemoveLog(path);
    fs::remove(path);
}

void SaveReplacement::Begin(const std::string& path, const std::string& replacement) {
    Require(!fs::exists(path + "-wal") && !fs::exists(replacement + "-wal"), "a save file has not taken in its log");
    fs::rename(path, path + DatabaseBackupSuffix);
    fs::rename(replacement, path);
}

void SaveReplacement::Confirm(const std::string& path) {
    fs::remove(path + DatabaseBackupSuffix);
}

void SaveReplacement::UndoUnconfirmed(const std::string& path) {
    if (!Files::Exists(path + DatabaseBackupSuffix)) return;
    // The log is the replacement's: the old file must never meet it.
    RemoveLog(path);
    fs::rename(path + DatabaseBackupSuffix, path);
    Log::Info("[DatabaseService] The save from before an unfinished restore is back in its place");
}

}  // namespace Korvane::Tessivar::DataBase
