#pragma once

#include <array>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "engine/base/Subscriber.h"
#include "engine/time/Instant.h"
#include "save/Columns.h"
#include "save/SqlValue.h"

namespace Korvane::Tessivar::DataBase {

class Connection;
class SqlError;

/// The save file `main.db`, which holds the whole game. A feature says what it keeps there in a `SavedFeature`.
///
/// Statements are constant texts with a `?` for each value; a text between double quotes is an error. Amounts of money
/// are given as `Money(x)`, other fractions as `Fraction(x)`:
///
///     database->ExecuteCommand("UPDATE BANKS_TABLE SET PROFIT = ? WHERE ID = ?", Money(profit), id);
///
/// What must stand or fall together runs in one `RunInTransaction`. A failing statement is logged and tells so by its
/// result; nothing is thrown. While the file is closed nothing runs and nothing is logged.
class DatabaseService : public Services::IGameService, public Subscriber {
public:
    DatabaseService();
    ~DatabaseService() override;

    /// Opens the save file of the data folder, and creates it with its first rows when there is none. A damaged one is
    /// mended, see `MendSave`, and emptied lists get their first rows again. Fails when the file cannot be read at all
    /// or is older than this version of the game knows; it is then unchanged.
    Task<> Init() override;

    bool IsAvailable() const { return _connection != nullptr; }
    const std::string& DatabasePath() const { return _databasePath; }
    void SetDatabasePath(std::string path) { _databasePath = std::move(path); }

    /// Runs a statement. Returns the number of rows that it changed, or -1 when it failed.
    template <class... Values>
    int ExecuteCommand(std::string_view sql, const Values&... values) {
        return Execute(sql, Bound<Values...>{SqlValue(values)...});
    }
    /// Runs an INSERT. Returns the id of the new row, or nothing when none was made: the object then has no id.
    template <class... Values>
    std::optional<int> ExecuteInsert(std::string_view sql, const Values&... values) {
        return DoInsert(sql, Bound<Values...>{SqlValue(values)...});
    }
    /// The first column of the first row: an int, std::int64_t, double, bool or std::string. Its zero value when there
    /// is no row, when it is NULL and after a failure.
    template <class T, class... Values>
    T ExecuteScalar(std::string_view sql, const Values&... values) {
        T result{};
        ReadScalar(sql, Bound<Values...>{SqlValue(values)...}, ColumnTypeOf<T>(), &result);
        return result;
    }
    /// One object for each row of the result; none after a failure. The row class names its columns in
    /// `Describe(Columns<Row>&)`.
    template <class Row, class... Values>
    std::vector<Row> Query(std::string_view sql, const Values&... values) {
        std::vector<Row> rows;
        const auto next = [&rows]() -> void* { return &rows.emplace_back(); };
        ReadRows(sql, Bound<Values...>{SqlValue(values)...}, Columns<Row>::Get(), next, [&rows] { rows.clear(); });
        return rows;
    }
    /// For loaders: the row of a table that has exactly one. Where there is none that can be read, `fresh` becomes it.
    template <class Row>
    Row ReadOnlyRow(const Row& fresh) {
        const std::string& table = Columns<Row>::Get().Table();
        const std::vector<Row> rows = Query<Row>("SELECT * FROM " + table);
        if (!rows.empty()) return rows.front();
        ExecuteCommand("DELETE FROM " + table);
        Insert(fresh);
        return fresh;
    }
    /// Runs a loader. Within it a query that fails throws an `SqlError`, which comes out of here even when the loader
    /// catches it: a table that cannot be read must not pass for an empty one.
    void RunLoader(const std::function<void()>& load);
    /// Inserts a whole row. Returns its id as `ExecuteInsert` does.
    template <class Row>
    std::optional<int> Insert(const Row& row) {
        return InsertRow(Columns<Row>::Get(), &row);
    }
    /// Writes a whole row over the one with the same key; false when there is none or the statement failed.
    template <class Row>
    bool Update(const Row& row) {
        return UpdateRow(Columns<Row>::Get(), &row);
    }

    /// Runs the action as one transaction: all of its statements or none reach the file. It is undone when the action
    /// throws (which is logged, not passed on) or the disk fails; a single statement that fails does not undo the
    /// others. Inside a transaction it becomes a part of that one, and an error then undoes the whole.
    /// Returns whether the changes are in the file, or in the transaction around.
    bool RunInTransaction(const std::function<void()>& action);
    /// The same for a function that may refuse: its changes are undone when it returns false, also alone inside another
    /// transaction.
    bool TryRunInTransaction(const std::function<bool()>& function);
    /// The same, but the commit waits for the disk, and so outlasts a loss of power too. That is slow: it is for what
    /// somebody outside the game will rely on. Not within a transaction.
    bool TryRunInDurableTransaction(const std::function<bool()>& function);
    /// Changes what is in memory once the statements before it are safe: when the running transaction has reached the
    /// file, at once outside of one, and never when it is undone. An error of one change is logged; the next still
    /// runs.
    void AfterCommit(std::function<void()> change);
    /// Takes back what had to change in memory at once, should the running transaction be undone; the last first.
    void IfUndone(std::function<void()> takeBack);

    /// The disk is refusing what the game writes. It stays so until writing has worked again for a while.
    bool IsSavingFailing() const { return _lastFailedWrite.has_value(); }
    bool IsInTransaction() const { return _isInTransaction; }

    int GetDatabaseVersion() { return ExecuteScalar<int>("PRAGMA user_version"); }

    /// Folds everything into the one file, which may then be copied or replaced. False when the disk did not take it:
    /// the file is then incomplete on its own and must be left alone until it is opened again. Not within a
    /// transaction.
    bool CloseConnection();
    /// Opens the file again that `CloseConnection` closed. Throws when it cannot be opened.
    void ReopenConnection();
    /// Opens the file after it was replaced, a frame later; a damaged one fails. Who awaits it loads the new game at
    /// once: a frame in between would write the old game's money into the new file.
    Task<> ReloadDatabase();

    /// Gives up a save that cannot be used: it stays beside the new one that the next `Init` makes. Throws when the
    /// disk refuses.
    void SetAside();

    /// With a point and four decimals in every culture ("2.5000").
    static std::string ConvertDouble(double value);

    /// Erases the player's progress from the file in one transaction: empties every table that no feature keeps, runs
    /// each feature's `wipe`, then `also`. False when nothing was erased. Memory follows through `LoadedGame`.
    bool ClearProgress(const std::function<void()>& also = {});

private:
    template <class... Values>
    using Bound = std::array<SqlValue, sizeof...(Values)>;
    enum class Access { Write, Scalar, Query };
    using Lock = std::lock_guard<std::recursive_mutex>;

    int Execute(std::string_view sql, std::span<const SqlValue> values);
    std::optional<int> DoInsert(std::string_view sql, std::span<const SqlValue> values);
    void ReadScalar(std::string_view sql, std::span<const SqlValue> values, ColumnType type, void* target);
    void ReadRows(std::string_view sql, std::span<const SqlValue> values, const RowType& type,
                  const std::function<void*()>& next, const std::function<void()>& clear);
    std::optional<int> InsertRow(const RowType& type, const void* row);
    bool UpdateRow(const RowType& type, const void* row);
    /// Runs `work` on the connection; false when it is closed or the work failed, which is logged.
    template <class Work>
    bool Guarded(Access access, Work work);

    bool RunOutermost(const std::function<bool()>& function);
    bool RunNested(const std::function<bool()>& function);

    void TakeBack(std::size_t kept);
    void NoteFailedWrite(const SqlError& error);
    void NoteWrite();

    /// Opens the file and makes sure that it has the current schema. True when it is new.
    bool Open(bool mendsDamage);
    void CreateDatabase(Connection& connection);

    std::string _databasePath;
    std::unique_ptr<Connection> _connection;
    std::recursive_mutex _lockObject;
    bool _isInTransaction = false;
    /// The disk failed within the transaction: nothing of it may reach the file any more.
    bool _isTransactionLost = false;
    std::vector<std::function<void()>> _afterCommit;
    std::vector<std::function<void()>> _ifUndone;
    bool _isLoading = false;
    std::exception_ptr _loadError;
    std::optional<UtcTime> _lastFailedWrite;
};

}  // namespace Korvane::Tessivar::DataBase

namespace Korvane {

/// The save file. Who may run before start-up has opened it, or after the end, asks `GameServices` instead.
inline Tessivar::DataBase::DatabaseService& Database() {
    return *Services::GameServices::Get<Tessivar::DataBase::DatabaseService>();
}

}  // namespace Korvane
