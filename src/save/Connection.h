#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "save/Columns.h"
#include "save/SqlValue.h"

namespace Korvane::Tessivar::DataBase {

/// A statement that failed. `what` is the database's own message.
class SqlError : public std::runtime_error {
public:
    SqlError(const std::string& message, int code) : std::runtime_error(message), _code(code) {}

    /// The disk, the file or the memory failed, not this one statement: a transaction cannot go on.
    bool IsOfStorage() const;
    /// The device is full, busy or refuses: nothing need be wrong with the file.
    bool IsOfDevice() const { return IsOfStorage() && !IsOfDamage(); }
    /// Bytes of the file are not what was written.
    bool IsOfDamage() const;
    int Code() const { return _code; }

private:
    int _code;
};

/// Hears each statement before it runs. Unlike with an event, an error of a watcher is not kept back: it is the
/// statement's, as if the disk had failed.
class StatementWatchers {
public:
    Engine::SubscriptionId Subscribe(std::function<void(std::string_view)> watcher);
    void Unsubscribe(Engine::SubscriptionId id) { _watchers.erase(id); }
    void Tell(std::string_view sql) const;

private:
    std::map<Engine::SubscriptionId, std::function<void(std::string_view)>> _watchers;
    Engine::SubscriptionId _last = 0;
};

/// An open save file. Every failure throws an `SqlError`. Each text of a statement is prepared once and kept, so texts
/// are constant and values are bound. A text between double quotes is an error, not a value.
class Connection {
public:
    /// Opens the file for reading and writing, and creates it when it is missing. The file is not touched yet.
    explicit Connection(const std::string& path);
    ~Connection();

    /// Commits become fast and safe against a killed process from here on.
    void UseWriteAheadLog();
    /// Whether a commit returns only when the disk has it. Fails within a transaction.
    void SetWaitingForDisk(bool isWaiting);

    /// Runs a statement without results and returns the number of rows that it changed.
    int Execute(std::string_view sql, std::span<const SqlValue> values = {});
    template <class... Values>
    int Run(std::string_view sql, const Values&... values) {
        return Execute(sql, std::array<SqlValue, sizeof...(Values)>{SqlValue(values)...});
    }
    /// Runs an insert and returns the id of the new row, or nothing when none was made.
    std::optional<int> ExecuteInsert(std::string_view sql, std::span<const SqlValue> values);
    std::optional<int> InsertRow(const RowType& type, const void* row);
    template <class Row>
    std::optional<int> Insert(const Row& row) {
        return InsertRow(Columns<Row>::Get(), &row);
    }
    /// Writes all members of the row with the same key; false when there is none.
    bool UpdateRow(const RowType& type, const void* row);

    /// For each row of the result, fills the members of the object that `next` gives. Members without a column in the
    /// result and those whose column is NULL stay as they are.
    void ReadRows(std::string_view sql, std::span<const SqlValue> values, const RowType& type,
                  const std::function<void*()>& next);
    /// Fills `target` with the first column of the first row; false when there is none or it is NULL.
    bool ReadValue(std::string_view sql, std::span<const SqlValue> values, ColumnType type, void* target);
    template <class T>
    T Read(std::string_view sql) {
        T value{};
        ReadValue(sql, {}, ColumnTypeOf<T>(), &value);
        return value;
    }

    /// Whether the query has a row.
    template <class... Values>
    bool Finds(std::string_view sql, const Values&... values) {
        int first = 0;
        return ReadValue(sql, std::array<SqlValue, sizeof...(Values)>{SqlValue(values)...}, ColumnType::Int, &first);
    }

    /// The first column of every row.
    std::vector<std::string> ReadTexts(std::string_view sql);

    /// Runs `work` as one transaction, which is undone when it throws.
    void RunAsOne(const std::function<void()>& work);

    /// False also after a failure of the disk that has ended the transaction.
    bool IsInTransaction() const;

    /// Told before each statement of any connection, with its text. For tests and figures; the listener runs no
    /// statement itself.
    static StatementWatchers& Executing();

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace Korvane::Tessivar::DataBase
