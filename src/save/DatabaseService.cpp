/*
 * Owns the single connection to the save file and runs statements, loaders and transactions on it.
 * The public templates hand their statements to Guarded, which takes the recursive lock, turns an
 * SqlError into a logged failure and may mark the running transaction as lost. RunOutermost reads
 * that mark before it commits; afterwards it runs the changes queued by AfterCommit or, if undone,
 * those registered with IfUndone. Inner transactions either join the outer one or become
 * savepoints. Open prepares a connection completely before publishing it, so statements sent to
 * the service before that are refused.
 */
#include "save/DatabaseService.h"

#include <filesystem>
#include <set>
#include <stdexcept>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Numbers.h"
#include "engine/time/Clock.h"
#include "save/Connection.h"
#include "save/GameData.h"
#include "save/OddRows.h"
#include "save/SaveMending.h"
#include "save/SaveReplacement.h"
#include "save/SavedFeature.h"
#include "save/Schema.h"
#include "save/migration/Migration.h"

namespace Korvane::Tessivar::DataBase {
namespace {

constexpr const char* CommandFailed = "[DatabaseService] General execution error: ";
constexpr const char* ScalarFailed = "[DatabaseService] General Scalar Error: ";
constexpr const char* QueryFailed = "[DatabaseService] General Error: ";
constexpr const char* TransactionFailed = "[DatabaseService] Transaction failed: ";

}  // namespace

DatabaseService::DatabaseService() = default;
DatabaseService::~DatabaseService() = default;

Task<> DatabaseService::Init() {
    std::filesystem::create_directories(Device::DataFolder());
    _databasePath = Device::DataFolder() + "/main.db";
    CloseConnection();
    SaveReplacement::UndoUnconfirmed(_databasePath);
    const bool isNew = Open(true);
    // The flag falls back to true, so only an existing save has to switch it off.
    if (!isNew) Game::GameData::NewPlayerStatus = false;
    co_return;
}

Task<> DatabaseService::ReloadDatabase() {
    co_await NextUpdate();
    Open(false);
}

// Works on a local connection and publishes it as the last step, so an error on the way leaves the
// service closed. With mendsDamage the file goes through MendSave first; without it, migration,
// the column check and the mending of odd rows happen here.
bool DatabaseService::Open(bool mendsDamage) {
    const Lock lock(_lockObject);
    CloseConnection();
    const std::string problem = "The save file " + _databasePath + " cannot be used: ";
    try {
        if (mendsDamage) MendSave(_databasePath);
        auto connection = std::make_unique<Connection>(_databasePath);
        // SQLite reports 0 for a file whose version was never set. CreateDatabase sets it in the
        // same transaction as the tables, so a creation that was cut short reads as new again,
        // while tables beside a 0 belong to something else and are refused.
        const int version = connection->Read<int>("PRAGMA user_version");
        const bool isNew = version == 0;
        if (isNew && connection->Read<int>("SELECT COUNT(*) FROM sqlite_master") > 0) {
            throw std::runtime_error("it holds tables but no version");
        }
        // A save that is mended, or was sound, has been through this.
        if (!isNew && !mendsDamage) {
            // Migration comes before the column check, which would otherwise reject an old save
            // for columns that a migration adds.
            if (version < CURRENT_DATABASE_VERSION) UpdateDatabase(*connection, version);
            RequireAllColumns(*connection);
            connection->RunAsOne([&] {
                for (const std::string& mending : MendOddRows(*connection))
                    Log::Warning(mending);
            });
        }
        if (!isNew) connection->RunAsOne([&] { Seed(*connection); });
        // SQLite cannot switch to the write-ahead log inside a transaction, so this precedes the
        // BEGIN in CreateDatabase.
        connection->UseWriteAheadLog();
        if (isNew) CreateDatabase(*connection);
        SavedTime::UseOffsetOf(*connection);
        _connection = std::move(connection);
        return isNew;
    } catch (const SqlError& error) {
        // Handled apart from other exceptions so that the error code survives the added path.
        throw SqlError(problem + error.what(), error.Code());
    } catch (const std::filesystem::filesystem_error&) {
        throw;
    } catch (const std::exception& error) {
        throw std::runtime_error(problem + error.what());
    }
}

void DatabaseService::CreateDatabase(Connection& connection) {
    // An error leaves the transaction open: it ends, undone, with the connection.
    connection.Run("BEGIN");
    CreateTables(connection);
    Seed(connection);
    connection.Run("PRAGMA user_version = " + std::to_string(CURRENT_DATABASE_VERSION));
    // On the disk before the save is: whoever has one without it passes for an old player.
    Preferences::SetString("first_login_version", Device::Version());
    SavedFeature::PrepareNewSave();
    connection.Run("COMMIT");
}

bool DatabaseService::CloseConnection() {
    const Lock lock(_lockObject);
    // The lock is recursive and would let the action of a transaction get here on its own thread.
    // RunOutermost still uses _connection after the action, so it must not vanish meanwhile.
    if (_isInTransaction) throw std::logic_error("the save file cannot be closed within a transaction");
    if (!_connection) return true;
    _connection.reset();
    // SQLite folds the log into the main file and deletes it when the last connection closes. A
    // "-wal" file that remains means that the main file lacks changes.
    return !std::filesystem::exists(_databasePath + "-wal");
}

void DatabaseService::SetAside() {
    CloseConnection();
    Log::Warning("The game starts anew; the old save is kept as " + MoveSaveAside(_databasePath));
}

// Does no version check, migration or seeding, unlike Open, so it suits only a file whose schema
// is already current.
void DatabaseService::ReopenConnection() {
    const Lock lock(_lockObject);
    CloseConnection();
    auto connection = std::make_unique<Connection>(_databasePath);
    connection->UseWriteAheadLog();
    _connection = std::move(connection);
}

// Refuses silently when the file is closed or the transaction is lost. Only SqlError becomes a
// false result; any other exception from the work passes through to the caller.
template <class Work>
bool DatabaseService::Guarded(Access access, Work work) {
    const Lock lock(_lockObject);
    if (!_connection || _isTransactionLost) return false;
    try {
        work(*_connection);
        // Inside a transaction nothing has been committed yet, so RunOutermost notes the write
        // after its COMMIT.
        if (access == Access::Write && !_isInTransaction) NoteWrite();
        return true;
    } catch (const SqlError& error) {
        const char* prefix = access == Access::Write   ? CommandFailed
                             : access == Access::Query ? QueryFailed
                                                       : ScalarFailed;
        Log::Error(prefix + std::string(error.what()));
        if (access == Access::Write) NoteFailedWrite(error);
        if (access == Access::Query && _isLoading) _loadError = std::current_exception();
        // SQLite ends a transaction by itself after some errors. Later statements would then each
        // commit on their own, so the mark makes Guarded refuse them until RunOutermost has
        // cleaned up.
        if (_isInTransaction && (error.IsOfStorage() || !_connection->IsInTransaction())) _isTransactionLost = true;
        return false;
    }
}

// The -1 stays when Guarded refuses or fails. An UPDATE that matches no row gives 0, so failure is
// tested with "< 0", as RunNested does.
int DatabaseService::Execute(std::string_view sql, std::span<const SqlValue> values) {
    int changed = -1;
    Guarded(Access::Write, [&](Connection& connection) { changed = connection.Execute(sql, values); });
    return changed;
}

std::optional<int> DatabaseService::DoInsert(std::string_view sql, std::span<const SqlValue> values) {
    std::optional<int> id;
    Guarded(Access::Write, [&](Connection& connection) { id = connection.ExecuteInsert(sql, values); });
    return id;
}

std::optional<int> DatabaseService::InsertRow(const RowType& type, const void* row) {
    std::optional<int> id;
    Guarded(Access::Write, [&](Connection& connection) { id = connection.InsertRow(type, row); });
    return id;
}

bool DatabaseService::UpdateRow(const RowType& type, const void* row) {
    bool isUpdated = false;
    Guarded(Access::Write, [&](Connection& connection) { isUpdated = connection.UpdateRow(type, row); });
    return isUpdated;
}

void DatabaseService::ReadScalar(std::string_view sql, std::span<const SqlValue> values, ColumnType type,
                                 void* target) {
    Guarded(Access::Scalar, [&](Connection& connection) { connection.ReadValue(sql, values, type, target); });
}

void DatabaseService::ReadRows(std::string_view sql, std::span<const SqlValue> values, const RowType& type,
                               const std::function<void*()>& next, const std::function<void()>& clear) {
    const bool isRead =
        Guarded(Access::Query, [&](Connection& connection) { connection.ReadRows(sql, values, type, next); });
    // A failure halfway leaves the rows read so far in the caller's vector; a part must not pass
    // for the whole.
    if (!isRead) clear();
    // The error stays stored, so after one failed query each later one in the same loader throws
    // too, and RunLoader still finds it if the loader swallows it.
    if (_loadError) std::rethrow_exception(_loadError);
}

void DatabaseService::RunLoader(const std::function<void()>& load) {
    // Guarded reports a closed file without an error, so the loader would take each table for an
    // empty one.
    if (!_connection) throw std::runtime_error("the save file is closed");
    _isLoading = true;
    try {
        load();
    } catch (...) {
        // A stored query error is the cause and wins over whatever the loader threw because of it.
        if (!_loadError) _loadError = std::current_exception();
    }
    _isLoading = false;
    if (_loadError) std::rethrow_exception(std::exchange(_loadError, nullptr));
}

void DatabaseService::NoteFailedWrite(const SqlError& error) {
    if (error.IsOfStorage()) _lastFailedWrite = Clock::UtcNow();
}

void DatabaseService::NoteWrite() {
    // On a disk that is nearly full, small writes get through between the income steps that do not.
    constexpr double CalmSeconds = 20;
    // The absolute difference copes with a clock that was set back. After a failure at 12:00:00 a
    // write at 12:00:15 changes nothing and one at 12:00:21 clears the mark; so does one at
    // 11:00:00, 3600 seconds away.
    if (_lastFailedWrite && std::abs((Clock::UtcNow() - *_lastFailedWrite).TotalSeconds()) > CalmSeconds) {
        _lastFailedWrite.reset();
    }
}

bool DatabaseService::ClearProgress(const std::function<void()>& also) {
    std::set<std::string> kept;
    for (const SavedFeature& feature : SavedFeature::All())
        kept.insert(feature.keptTables.begin(), feature.keptTables.end());
    return RunInTransaction([&] {
        for (const TableSchema& table : AllTables()) {
            if (!kept.contains(table.name)) ExecuteCommand("DELETE FROM " + std::string(table.name));
        }
        for (const SavedFeature& feature : SavedFeature::All()) {
            if (feature.wipe) feature.wipe(*this);
        }
        if (also) also();
    });
}

bool DatabaseService::RunInTransaction(const std::function<void()>& action) {
    const Lock lock(_lockObject);
    // The action gives no verdict, so it counts as wanted; only an exception, a lost transaction
    // or a failing BEGIN or COMMIT prevents success.
    const auto always = [&action] {
        action();
        return true;
    };
    if (!_isInTransaction) return RunOutermost(always);
    // An error goes on to the outermost transaction and undoes it.
    return always() && !_isTransactionLost;
}

bool DatabaseService::TryRunInTransaction(const std::function<bool()>& function) {
    const Lock lock(_lockObject);
    return _isInTransaction ? RunNested(function) : RunOutermost(function);
}

bool DatabaseService::TryRunInDurableTransaction(const std::function<bool()>& function) {
    const Lock lock(_lockObject);
    const auto wait = [this](bool isWaiting) {
        // Runs as Scalar because a successful Write would go to NoteWrite and count as proof that
        // the disk accepts data.
        return Guarded(Access::Scalar, [=](Connection& connection) { connection.SetWaitingForDisk(isWaiting); });
    };
    if (!wait(true)) return false;
    const bool isCommitted = RunOutermost(function);
    // The setting belongs to the connection and would slow down later commits.
    wait(false);
    return isCommitted;
}

bool DatabaseService::RunOutermost(const std::function<bool()>& function) {
    if (!_connection) return false;
    bool isCommitted = false;
    std::string problem;
    try {
        _connection->Run("BEGIN");
        _isInTransaction = true;
        const bool isWanted = function();
        // Failed statements only show in their results, which the function may ignore and still
        // return true, so the mark is checked first.
        if (_isTransactionLost) {
            problem = "it was undone after a failed statement";
        } else if (isWanted) {
            _connection->Run("COMMIT");
            isCommitted = true;
            NoteWrite();
        }
    } catch (const SqlError& error) {
        problem = error.what();
        NoteFailedWrite(error);
    } catch (const std::exception& error) {
        problem = error.what();
    }
    _isInTransaction = false;
    _isTransactionLost = false;
    // The flags and the queue are reset before callbacks run, since a callback may start a
    // transaction of its own. It would otherwise count as nested in one that has ended.
    const std::vector<std::function<void()>> changes = std::exchange(_afterCommit, {});
    // SQLite may already have rolled back, and a second ROLLBACK would be an error.
    if (!isCommitted && _connection->IsInTransaction()) _connection->Run("ROLLBACK");
    if (!problem.empty()) Log::Error(TransactionFailed + problem);
    if (!isCommitted) {
        TakeBack(0);
        return false;
    }
    // Emptied before the changes run: if one of them starts a transaction that fails, its
    // TakeBack(0) would otherwise reverse what has just been committed.
    _ifUndone.clear();
    for (const auto& change : changes)
        RunGuarded("A change after a commit", change);
    return true;
}

// With five entries and kept at 2, the fifth, fourth and third run in that order and the first two
// stay.
void DatabaseService::TakeBack(std::size_t kept) {
    for (; _ifUndone.size() > kept; _ifUndone.pop_back())
        RunGuarded("Taking a change back", _ifUndone.back());
}

bool DatabaseService::RunNested(const std::function<bool()>& function) {
    // The sizes mark where this part begins. If three changes were queued and the part adds two,
    // undoing it cuts the list back to three.
    const std::size_t changes = _afterCommit.size();
    const std::size_t takeBacks = _ifUndone.size();
    // One name serves at any depth, because SQLite picks the most recent savepoint of that name.
    if (ExecuteCommand("SAVEPOINT part") < 0) return false;
    const auto undo = [&] {
        _afterCommit.resize(changes);
        TakeBack(takeBacks);
        ExecuteCommand("ROLLBACK TO part");
    };
    bool isWanted = false;
    try {
        isWanted = function();
    } catch (...) {
        // Whoever catches it undoes his own part, which this one's savepoint would stand in for.
        undo();
        ExecuteCommand("RELEASE part");
        throw;
    }
    if (!isWanted) undo();
    // ROLLBACK TO leaves the savepoint in place, so it is released after an undo too. In a lost
    // transaction Guarded refuses the RELEASE, which gives -1 and so false.
    return ExecuteCommand("RELEASE part") >= 0 && isWanted;
}

void DatabaseService::AfterCommit(std::function<void()> change) {
    const Lock lock(_lockObject);
    if (_isInTransaction) {
        _afterCommit.push_back(std::move(change));
    } else {
        RunGuarded("A change after a commit", change);
    }
}

void DatabaseService::IfUndone(std::function<void()> takeBack) {
    const Lock lock(_lockObject);
    // Outside a transaction there is nothing left to undo, so the function is dropped.
    if (_isInTransaction) _ifUndone.push_back(std::move(takeBack));
}

std::string DatabaseService::ConvertDouble(double value) {
    return FormatNumber(value, "0.0000", Culture::Invariant().Numbers());
}

}  // namespace Korvane::Tessivar::DataBase
