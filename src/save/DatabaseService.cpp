#include "save/DatabaseService.h"

#include <filesystem>
#include <stdexcept>

#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/tasks/Delay.h"
#include "engine/text/Numbers.h"
#include "save/Connection.h"
#include "save/GameData.h"
#include "save/Schema.h"
#include "save/Seeds.h"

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
    const bool isNew = Open();
    if (!isNew) Game::GameData::NewPlayerStatus = false;
    co_return;
}

Task<> DatabaseService::ReloadDatabase() {
    co_await NextUpdate();
    Open();
}

bool DatabaseService::Open() {
    const Lock lock(_lockObject);
    CloseConnection();
    try {
        auto connection = std::make_unique<Connection>(_databasePath);
        const int version = connection->Read<int>("PRAGMA user_version");
        const bool isNew = version == 0;
        if (isNew && connection->Read<int>("SELECT COUNT(*) FROM sqlite_master") > 0) {
            throw std::runtime_error("it holds tables but no version");
        }
        // TODO(save): bring older files up to date, step by step.
        if (!isNew && version < CURRENT_DATABASE_VERSION) {
            throw std::runtime_error("its version " + std::to_string(version) + " is too old for this game");
        }
        connection->UseWriteAheadLog();
        if (isNew) CreateDatabase(*connection);
        SavedTime::UseOffsetOf(*connection);
        _connection = std::move(connection);
        return isNew;
    } catch (const std::exception& error) {
        throw std::runtime_error("The save file " + _databasePath + " cannot be used: " + error.what());
    }
}

void DatabaseService::CreateDatabase(Connection& connection) {
    const Ref<Game::SettingsContainer> settings = Game::SettingsContainer::Instance;
    if (!settings) throw std::logic_error("the catalogues are not loaded yet");
    // An error leaves the transaction open: it ends, undone, with the connection.
    connection.Run("BEGIN");
    CreateTables(connection);
    SeedCatalogues(connection, *settings);
    connection.Run("PRAGMA user_version = " + std::to_string(CURRENT_DATABASE_VERSION));
    connection.Run("COMMIT");
    Preferences::SetString("first_login_version", Device::Version());
}

bool DatabaseService::CloseConnection() {
    const Lock lock(_lockObject);
    if (_isInTransaction) throw std::logic_error("the save file cannot be closed within a transaction");
    if (!_connection) return true;
    _connection.reset();
    return !std::filesystem::exists(_databasePath + "-wal");
}

void DatabaseService::ReopenConnection() {
    const Lock lock(_lockObject);
    CloseConnection();
    auto connection = std::make_unique<Connection>(_databasePath);
    connection->UseWriteAheadLog();
    _connection = std::move(connection);
}

template <class Work>
bool DatabaseService::Guarded(const char* prefix, Work work) {
    const Lock lock(_lockObject);
    if (!_connection || _isTransactionLost) return false;
    try {
        work(*_connection);
        return true;
    } catch (const SqlError& error) {
        Log::Error(prefix + std::string(error.what()));
        if (_isInTransaction && (error.IsOfStorage() || !_connection->IsInTransaction())) _isTransactionLost = true;
        return false;
    }
}

int DatabaseService::Execute(std::string_view sql, std::span<const SqlValue> values) {
    int changed = -1;
    Guarded(CommandFailed, [&](Connection& connection) { changed = connection.Execute(sql, values); });
    return changed;
}

std::optional<int> DatabaseService::DoInsert(std::string_view sql, std::span<const SqlValue> values) {
    std::optional<int> id;
    Guarded(CommandFailed, [&](Connection& connection) { id = connection.ExecuteInsert(sql, values); });
    return id;
}

std::optional<int> DatabaseService::InsertRow(const RowType& type, const void* row) {
    std::optional<int> id;
    Guarded(CommandFailed, [&](Connection& connection) { id = connection.InsertRow(type, row); });
    return id;
}

bool DatabaseService::UpdateRow(const RowType& type, const void* row) {
    bool isUpdated = false;
    Guarded(CommandFailed, [&](Connection& connection) { isUpdated = connection.UpdateRow(type, row); });
    return isUpdated;
}

void DatabaseService::ReadScalar(std::string_view sql, std::span<const SqlValue> values, ColumnType type,
                                 void* target) {
    Guarded(ScalarFailed, [&](Connection& connection) { connection.ReadValue(sql, values, type, target); });
}

bool DatabaseService::ReadRows(std::string_view sql, std::span<const SqlValue> values, const RowType& type,
                               const std::function<void*()>& next) {
    return Guarded(QueryFailed, [&](Connection& connection) { connection.ReadRows(sql, values, type, next); });
}

bool DatabaseService::RunInTransaction(const std::function<void()>& action) {
    const Lock lock(_lockObject);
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

bool DatabaseService::RunOutermost(const std::function<bool()>& function) {
    if (!_connection) return false;
    bool isCommitted = false;
    std::string problem;
    try {
        _connection->Run("BEGIN");
        _isInTransaction = true;
        const bool isWanted = function();
        if (_isTransactionLost) {
            problem = "it was undone after a failed statement";
        } else if (isWanted) {
            _connection->Run("COMMIT");
            isCommitted = true;
        }
    } catch (const std::exception& error) {
        problem = error.what();
    }
    _isInTransaction = false;
    _isTransactionLost = false;
    const std::vector<std::function<void()>> changes = std::exchange(_afterCommit, {});
    if (!isCommitted && _connection->IsInTransaction()) _connection->Run("ROLLBACK");
    if (!problem.empty()) Log::Error(TransactionFailed + problem);
    if (isCommitted) {
        for (const auto& change : changes) {
            try {
                change();
            } catch (const std::exception& error) {
                Log::Error(std::string("A change after a commit went wrong: ") + error.what());
            }
        }
    }
    return isCommitted;
}

bool DatabaseService::RunNested(const std::function<bool()>& function) {
    const std::size_t changes = _afterCommit.size();
    if (ExecuteCommand("SAVEPOINT part") < 0) return false;
    const bool isWanted = function();
    if (!isWanted) {
        _afterCommit.resize(changes);
        ExecuteCommand("ROLLBACK TO part");
    }
    return ExecuteCommand("RELEASE part") >= 0 && isWanted;
}

void DatabaseService::AfterCommit(std::function<void()> change) {
    const Lock lock(_lockObject);
    if (!_isInTransaction) return change();
    _afterCommit.push_back(std::move(change));
}

std::string DatabaseService::ConvertDouble(double value) {
    return FormatNumber(value, "0.0000", Culture::Invariant().Numbers());
}

}  // namespace Korvane::Tessivar::DataBase
