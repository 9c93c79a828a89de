/*
 * Runs SQL on a SQLite file and moves values between described rows and statements. A call fetches
 * its statement from a cache by its text, binds the values, steps through the result and resets
 * the statement when its `Use` ends. Writing takes members by their offsets through `ValueOf`;
 * reading puts columns back through `Store`, and `ReadRows` then converts old remaining times,
 * which may write to the file in the middle of a read. Exceptions of SQLiteCpp leave as
 * `SqlError`. The list of watchers is shared by all connections.
 */
#include "save/Connection.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <cmath>
#include <cstring>
#include <forward_list>
#include <limits>
#include <sqlite3.h>
#include <strings.h>

#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "save/Limits.h"

namespace Korvane::Tessivar::DataBase {
namespace {

// How long SQLite keeps retrying on a locked file before the statement fails with SQLITE_BUSY.
constexpr int BusyTimeoutMillis = 1000;
/// More texts than the whole game has; beyond it somebody splices values into them.
constexpr std::size_t MaxPrepared = 1024;

// With `is_transparent` here and `std::equal_to<>` in the map, a lookup by string_view needs no
// temporary string.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// Checks the count first, because SQLite treats a parameter without a value as NULL and would run
// the statement anyway.
void Bind(SQLite::Statement& statement, std::span<const SqlValue> values) {
    if (static_cast<std::size_t>(statement.getBindParameterCount()) != values.size()) {
        throw SqlError("expected " + std::to_string(statement.getBindParameterCount()) + " values, got " +
                           std::to_string(values.size()),
                       SQLITE_RANGE);
    }
    // SQLite numbers its parameters from 1, so the index is raised before its first use.
    int index = 0;
    for (const SqlValue& value : values) {
        ++index;
        switch (value.GetKind()) {
            case SqlValue::Kind::Null:
                statement.bind(index);
                break;
            case SqlValue::Kind::Integer:
                statement.bind(index, value.Integer());
                break;
            case SqlValue::Kind::Real:
                // It would be stored as NULL and read as 0: the player's money gone.
                if (!std::isfinite(value.Real())) {
                    throw SqlError("value " + std::to_string(index) + " is not a finite number", SQLITE_MISMATCH);
                }
                statement.bind(index, value.Real());
                break;
            case SqlValue::Kind::Text:
                statement.bind(index, std::string(value.Text()));
                break;
        }
    }
}

// `described` may be null only for types other than Time and List, which need its form or its
// parser. `ReadValue` passes none.
void Store(const SQLite::Column& column, ColumnType type, void* target, const RowType::Column* described = nullptr) {
    switch (type) {
        case ColumnType::Int: {
            using Limits = std::numeric_limits<int>;
            const std::int64_t value = column.getInt64();
            // A stored 3000000000 becomes 2147483647 instead of wrapping round to a negative
            // number.
            const int whole = static_cast<int>(std::clamp<std::int64_t>(value, Limits::min(), Limits::max()));
            // The target may be an enum.
            std::memcpy(target, &whole, sizeof whole);
            break;
        }
        case ColumnType::Long:
            *static_cast<std::int64_t*>(target) = column.getInt64();
            break;
        // The comparison is also false for NaN, so that ends as 0 just like an amount beyond the
        // limit.
        case ColumnType::Double:
            *static_cast<double*>(target) = std::abs(column.getDouble()) <= LargestAmount ? column.getDouble() : 0;
            break;
        case ColumnType::Bool:
            *static_cast<bool*>(target) = column.getInt64() == 1;
            break;
        case ColumnType::Text:
            *static_cast<std::string*>(target) = column.getString();
            break;
        case ColumnType::Time:
            *static_cast<UtcTime*>(target) = SavedTime::Read(column.getInt64(), described->form);
            break;
        case ColumnType::List:
            if (!described->fromText(column.getString(), target))
                Log::Warning("The column " + described->name + " holds no list of numbers");
            break;
    }
}

/// Keeps the texts of lists until they are bound.
using Texts = std::forward_list<std::string>;

// The value may refer to the row or to a text in `texts`, so both have to live until it is bound.
// Adding to the front of a forward_list moves no earlier text, so values made before stay good.
SqlValue ValueOf(const RowType::Column& column, const void* row, Texts& texts) {
    const void* member = static_cast<const std::byte*>(row) + column.offset;
    switch (column.type) {
        case ColumnType::Int: {
            int whole = 0;
            std::memcpy(&whole, member, sizeof whole);
            return whole;
        }
        case ColumnType::Long:
            return *static_cast<const std::int64_t*>(member);
        case ColumnType::Double:
            if (column.decimals < 0) return *static_cast<const double*>(member);
            return RoundedTo(column.decimals, *static_cast<const double*>(member));
        case ColumnType::Bool:
            return *static_cast<const bool*>(member);
        case ColumnType::Text:
            return *static_cast<const std::string*>(member);
        case ColumnType::Time:
            return SavedTime::Write(*static_cast<const UtcTime*>(member), column.form);
        case ColumnType::List:
            return texts.emplace_front(column.toText(member));
    }
    return nullptr;
}

/// Turns the milliseconds that an old save had left into a time, in the row and in the file: the moment that they count
/// from moves on with the next income step.
void ReplaceTimeLeft(Connection& connection, const RowType& type, const RowType::Column& column, std::byte* row,
                     std::int64_t millis) {
    const UtcTime saved =
        FromUnixMilliseconds(connection.Read<std::int64_t>("SELECT SAVED_TIME_STAMP FROM PLAYER_TABLE"));
    // The earlier of the two moments counts, so a save stamped in the future cannot lengthen the
    // wait. Saved at 10:00 and loaded at 12:00 with 1800000 ms left, the end is 10:30; a column
    // that holds the start of a two-hour job gets 08:30.
    const UtcTime end = std::min(saved, Clock::UtcNow()).AddMilliseconds(static_cast<double>(millis));
    *reinterpret_cast<UtcTime*>(row + column.offset) = end - column.beforeEnd(row);
    // Without a key the row in the file cannot be addressed, and only the object in memory is
    // converted.
    if (const RowType::Column* key = type.KeyColumn()) {
        Texts texts;
        connection.Run("UPDATE " + type.Table() + " SET " + column.name + " = ? WHERE " + key->name + " = ?",
                       ValueOf(column, row, texts), ValueOf(*key, row, texts));
    }
}

/// Ends a use of a kept statement: a half-read result would keep the log from folding back into the file.
class Use {
public:
    explicit Use(std::shared_ptr<SQLite::Statement> statement) : _statement(std::move(statement)) {}
    // `tryReset` returns an error code instead of throwing, which matters in a destructor that may
    // run while another error is on its way.
    ~Use() { _statement->tryReset(); }
    Use(const Use&) = delete;
    Use& operator=(const Use&) = delete;

    SQLite::Statement& operator*() const { return *_statement; }

private:
    std::shared_ptr<SQLite::Statement> _statement;
};

// Only SQLiteCpp's exceptions are translated; an `SqlError` from `Bind` or an error of a watcher
// passes through unchanged.
template <class Function>
auto Guarded(Function function) {
    try {
        return function();
    } catch (const SQLite::Exception& error) {
        throw SqlError(error.what(), error.getErrorCode());
    }
}

}  // namespace

bool SqlError::IsOfStorage() const {
    // The low byte of an extended code is the primary one: SQLITE_IOERR_READ is 266, and 266 &
    // 0xff is 10, SQLITE_IOERR.
    switch (_code & 0xff) {
        case SQLITE_FULL:
        case SQLITE_IOERR:
        case SQLITE_NOMEM:
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
        case SQLITE_CANTOPEN:
        case SQLITE_READONLY:
        case SQLITE_BUSY:
        case SQLITE_INTERRUPT:
            return true;
        default:
            return false;
    }
}

bool SqlError::IsOfDamage() const {
    return (_code & 0xff) == SQLITE_CORRUPT || (_code & 0xff) == SQLITE_NOTADB;
}

struct Connection::Parts {
    explicit Parts(const std::string& path)
        : database(path, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE, BusyTimeoutMillis) {}

    /// Whoever reads a statement keeps it when the others are cleared.
    std::shared_ptr<SQLite::Statement> Prepare(std::string_view sql) {
        Executing().Tell(sql);
        const auto found = prepared.find(sql);
        if (found != prepared.end()) return found->second;
        // The text that would be number 1025 empties the whole cache first; texts still needed are
        // simply prepared again.
        if (prepared.size() >= MaxPrepared) prepared.clear();
        const std::string text(sql);
        return prepared.try_emplace(text, std::make_shared<SQLite::Statement>(database, text)).first->second;
    }

    // The statements go before their database does.
    SQLite::Database database;
    std::unordered_map<std::string, std::shared_ptr<SQLite::Statement>, TextHash, std::equal_to<>> prepared;
};

Connection::Connection(const std::string& path) {
    _parts = Guarded([&] { return std::make_unique<Parts>(path); });
    sqlite3* handle = _parts->database.getHandle();
    // One switch covers queries and changes of rows, the other the statements that define the
    // schema.
    sqlite3_db_config(handle, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
    sqlite3_db_config(handle, SQLITE_DBCONFIG_DQS_DDL, 0, nullptr);
}

// Defined here because `unique_ptr` needs the complete `Parts` to delete it.
Connection::~Connection() = default;

void Connection::UseWriteAheadLog() {
    Read<std::string>("PRAGMA journal_mode = WAL");
    SetWaitingForDisk(false);
}

void Connection::SetWaitingForDisk(bool isWaiting) {
    Run(isWaiting ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
}

int Connection::Execute(std::string_view sql, std::span<const SqlValue> values) {
    return Guarded([&] {
        const Use use(_parts->Prepare(sql));
        SQLite::Statement& statement = *use;
        Bind(statement, values);
        // The count of changes of a statement that cannot change rows is still that of the one before.
        const int before = _parts->database.getTotalChanges();
        const int changed = statement.exec();
        // After an UPDATE of 3 rows, a BEGIN would report 3 again; the total has not moved, so it
        // returns 0.
        return _parts->database.getTotalChanges() == before ? 0 : changed;
    });
}

std::optional<int> Connection::ExecuteInsert(std::string_view sql, std::span<const SqlValue> values) {
    // SQLite keeps the last row id until another insert succeeds. Without this check, an insert
    // that was ignored would return the id of an earlier row.
    if (Execute(sql, values) <= 0) return std::nullopt;
    return static_cast<int>(_parts->database.getLastInsertRowid());
}

std::optional<int> Connection::InsertRow(const RowType& type, const void* row) {
    Texts texts;
    std::vector<SqlValue> values;
    values.reserve(type.All().size());
    for (const RowType::Column& column : type.All()) {
        // Skips the same column as `RowType::Finish` does, in the same order, so each value meets
        // its own placeholder.
        if (column.key != RowType::Key::Automatic) values.push_back(ValueOf(column, row, texts));
    }
    return ExecuteInsert(type.InsertText(), values);
}

// The row type must have a key, since the update text is empty without one.
bool Connection::UpdateRow(const RowType& type, const void* row) {
    Texts texts;
    std::vector<SqlValue> values;
    values.reserve(type.All().size());
    for (const RowType::Column& column : type.All()) {
        if (column.key == RowType::Key::None) values.push_back(ValueOf(column, row, texts));
    }
    // The key comes last because its placeholder stands in the WHERE clause, behind all
    // assignments.
    if (const RowType::Column* key = type.KeyColumn()) values.push_back(ValueOf(*key, row, texts));
    return Execute(type.UpdateText(), values) > 0;
}

// `next` is called once for each row, and its pointer is used only until the following call, so it
// may point into a vector that grows.
void Connection::ReadRows(std::string_view sql, std::span<const SqlValue> values, const RowType& type,
                          const std::function<void*()>& next) {
    Guarded([&] {
        const Use use(_parts->Prepare(sql));
        SQLite::Statement& statement = *use;
        Bind(statement, values);
        std::vector<const RowType::Column*> columns;
        while (statement.executeStep()) {
            // Columns are matched by name once, on the first row, and without regard to case. A
            // result column that the type does not know gets a null entry and is skipped.
            if (columns.empty()) {
                for (int i = 0; i < statement.getColumnCount(); ++i) {
                    const char* name = statement.getColumnName(i);
                    const auto found = std::find_if(type.All().begin(), type.All().end(), [&](const auto& column) {
                        return strcasecmp(column.name.c_str(), name) == 0;
                    });
                    columns.push_back(found == type.All().end() ? nullptr : &*found);
                }
            }
            auto* row = static_cast<std::byte*>(next());
            for (std::size_t i = 0; i < columns.size(); ++i) {
                const SQLite::Column value = statement.getColumn(static_cast<int>(i));
                if (columns[i] && !value.isNull()) Store(value, columns[i]->type, row + columns[i]->offset, columns[i]);
            }
            // Only now: a duration depends on the rest of the row.
            for (std::size_t i = 0; i < columns.size(); ++i) {
                if (!columns[i] || !columns[i]->beforeEnd) continue;
                // Reads the raw number again, because `Store` has already interpreted it as a
                // point in time.
                const std::int64_t saved = statement.getColumn(static_cast<int>(i)).getInt64();
                if (SavedTime::IsTimeLeft(saved)) ReplaceTimeLeft(*this, type, *columns[i], row, saved);
            }
        }
    });
}

bool Connection::ReadValue(std::string_view sql, std::span<const SqlValue> values, ColumnType type, void* target) {
    return Guarded([&] {
        const Use use(_parts->Prepare(sql));
        SQLite::Statement& statement = *use;
        Bind(statement, values);
        // Only the first row is ever fetched; `Use` drops the rest of the result.
        if (!statement.executeStep()) return false;
        const SQLite::Column value = statement.getColumn(0);
        if (value.isNull()) return false;
        Store(value, type, target);
        return true;
    });
}

std::vector<std::string> Connection::ReadTexts(std::string_view sql) {
    return Guarded([&] {
        const Use use(_parts->Prepare(sql));
        SQLite::Statement& statement = *use;
        std::vector<std::string> texts;
        while (statement.executeStep())
            texts.push_back(statement.getColumn(0).getString());
        return texts;
    });
}

void Connection::RunAsOne(const std::function<void()>& work) {
    // Stands before the try block: SQLite refuses a BEGIN inside a transaction, and that error
    // must not roll back the outer one. Calls therefore cannot be nested.
    Run("BEGIN");
    try {
        work();
        Run("COMMIT");
    } catch (...) {
        // Some failures, such as a full disk, can make SQLite end the transaction itself. A
        // ROLLBACK would then fail and its error would replace the one that matters.
        if (IsInTransaction()) Run("ROLLBACK");
        throw;
    }
}

bool Connection::IsInTransaction() const {
    // SQLite switches autocommit off at BEGIN and on again when the transaction ends, however that
    // happens.
    return sqlite3_get_autocommit(_parts->database.getHandle()) == 0;
}

Engine::SubscriptionId StatementWatchers::Subscribe(std::function<void(std::string_view)> watcher) {
    // Ids count up from 1 and are not handed out again after `Unsubscribe`, so an outdated id
    // cannot remove somebody else's watcher.
    _watchers.emplace(++_last, std::move(watcher));
    return _last;
}

// Calls watchers in the order in which they subscribed. One that throws stops the rest and the
// statement. A watcher must not unsubscribe itself here, as that erases the entry the loop stands
// on.
void StatementWatchers::Tell(std::string_view sql) const {
    for (const auto& [id, watcher] : _watchers)
        watcher(sql);
}

// Created at the first use and shared by all connections, so a watcher can subscribe before a file
// is open.
StatementWatchers& Connection::Executing() {
    static StatementWatchers executing;
    return executing;
}

}  // namespace Korvane::Tessivar::DataBase
