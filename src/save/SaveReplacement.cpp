#include "save/SaveReplacement.h"

#include <filesystem>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/OddRows.h"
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

void CheckSave(const std::string& path) {
    Connection file(path);
    file.Run("PRAGMA trusted_schema = OFF");
    const auto count = [&file](const std::string& what) { return file.Read<int>("SELECT COUNT(*) FROM " + what); };
    Require(count("sqlite_master WHERE lower(type) NOT IN ('table', 'index')") == 0, "it holds triggers or views");
    // They would refuse what the game writes later.
    Require(
        count("sqlite_master WHERE sql LIKE '%CHECK%(%'") == 0 &&
            count("sqlite_master AS tables, pragma_index_list(tables.name) AS indexes WHERE indexes.[unique]") == 0 &&
            count("pragma_table_list WHERE strict OR (wr AND type = 'table')") == 0,
        "its tables have constraints of their own");
    Require(file.Read<std::string>("PRAGMA quick_check(1)") == "ok", "it is damaged");
    Require(count("PLAYER_TABLE") == 1, "it has not exactly one player");
    Require(count("PLAYER_TABLE WHERE " + IsOddAmount("BALANCE")) == 0, "its balance is no number");
    // An older file gets the tables and columns of the later versions when it is opened.
    if (file.Read<int>("PRAGMA user_version") < CURRENT_DATABASE_VERSION) return;
    RequireAllColumns(file);
    Require(count("PLAYER_TABLE WHERE " + IsOddAmount("TICKET_BALANCE")) == 0, "its tickets are no number");
}

void CheckForeignSave(const std::string& path) {
    const int version = Connection(path).Read<int>("PRAGMA user_version");
    Require(version >= 1 && version <= CURRENT_DATABASE_VERSION, "its version is " + std::to_string(version));
    CheckSave(path);
}

std::string ReadWholeSave(DatabaseService& database) {
    const std::string& path = database.DatabasePath();
    Require(Files::Exists(path), "main.db not found at " + path);
    Require(database.IsAvailable(), "the save file is closed");
    std::optional<std::string> content;
    std::exception_ptr damage;
    try {
        if (database.CloseConnection()) {
            CheckSave(path);
            content = Files::Read(path);
        }
    } catch (...) {
        damage = std::current_exception();
    }
    database.ReopenConnection();
    if (damage) std::rethrow_exception(damage);
    Require(content.has_value(), "the save file cannot be copied");
    return std::move(*content);
}

void RemoveSave(const std::string& path) {
    RemoveLog(path);
    fs::remove(path);
}

std::string MoveSaveAside(const std::string& path) {
    const std::string name = Files::NameAside(path);
    // The log first: a new save must never meet the old one's.
    if (fs::exists(path + "-wal")) fs::rename(path + "-wal", name + "-wal");
    fs::remove(path + "-shm");
    if (fs::exists(path)) fs::rename(path, name);
    return name;
}

void RemoveSavesAside(const std::string& path) {
    const std::string names = fs::path(path).filename().string() + ".damaged";
    std::vector<fs::path> aside;
    for (const auto& file : fs::directory_iterator(fs::path(path).parent_path())) {
        if (file.path().filename().string().starts_with(names)) aside.push_back(file.path());
    }
    for (const fs::path& file : aside)
        fs::remove(file);
}

void SaveReplacement::Begin(const std::string& path, const std::string& replacement) {
    Require(!fs::exists(path + "-wal") && !fs::exists(replacement + "-wal"), "a save file has not taken in its log");
    fs::rename(path, path + DatabaseBackupSuffix);
    fs::rename(replacement, path);
}

void SaveReplacement::Confirm(const std::string& path) {
    fs::remove(path + DatabaseBackupSuffix);
}

std::string SaveReplacement::ConfirmAndKeep(const std::string& path) {
    const std::string name = Files::NameAside(path);
    fs::rename(path + DatabaseBackupSuffix, name);
    return name;
}

void SaveReplacement::UndoUnconfirmed(const std::string& path) {
    if (!Files::Exists(path + DatabaseBackupSuffix)) return;
    // The log is the replacement's: the old file must never meet it.
    RemoveLog(path);
    fs::rename(path + DatabaseBackupSuffix, path);
    Log::Info("[DatabaseService] The save from before an unfinished restore is back in its place");
}

}  // namespace Korvane::Tessivar::DataBase
