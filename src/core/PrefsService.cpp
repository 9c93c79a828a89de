/*
 * Keeps the rows of PREFS_TABLE in memory, one map for each type of value and one for the row
 * numbers. Getters answer from the maps, and a key that is not there is fetched from the device
 * and stored through the setter. Setters change the map first and then the table, and each map
 * change registers its own undo with the database. Init must run before anything else, since it
 * supplies the database.
 */
#include "core/PrefsService.h"

#include <stdexcept>

#include "engine/storage/Preferences.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SavedFeature.h"

namespace Korvane::Services {

using namespace Tessivar::DataBase;

namespace {

struct NumberedPref : PrefsDataTable {
    int Row = 0;
};

void Describe(Columns<NumberedPref>& columns) {
    columns.Table("PREFS_TABLE");
    columns("ROW_NUMBER", &NumberedPref::Row);
    columns("NAME", &NumberedPref::Name);
    columns("INT_VALUE", &NumberedPref::IntValue);
    columns("DOUBLE_VALUE", &NumberedPref::DoubleValue);
    columns("STRING_VALUE", &NumberedPref::StringValue);
}

const SavedFeature::Registered saved({.name = "preferences", .keptTables = {"PREFS_TABLE"}});

/// Sets an entry so that it follows the transaction around it.
template <class Map>
void Remember(DatabaseService& database, Map& values, std::string_view key, typename Map::mapped_type value) {
    const auto found = values.find(key);
    const auto before = found == values.end() ? std::nullopt : std::optional(found->second);
    // The undo step keeps its own copy of the key and the earlier value. A value changed from 5 to
    // 7 returns to 5, and a key that was new disappears again.
    database.IfUndone([&values, name = std::string(key), before] {
        values.erase(name);
        if (before) values.emplace(name, *before);
    });
    values.insert_or_assign(std::string(key), std::move(value));
}

}  // namespace

Task<> PrefsService::Init() {
    _databaseService = GameServices::Get<DatabaseService>();
    ReloadValuesFromDatabase();
    return Task<>::Completed();
}

void PrefsService::ReloadValuesFromDatabase() {
    // Without its rows, the first reads would write defaults over what the player has.
    std::vector<NumberedPref> rows;
    _databaseService->RunLoader([&] {
        rows = _databaseService->Query<NumberedPref>("SELECT rowid AS ROW_NUMBER, * FROM PREFS_TABLE ORDER BY rowid");
    });
    // The maps are emptied only after the query has succeeded.
    _rows.clear();
    _intValues.clear();
    _doubleValues.clear();
    _stringValues.clear();
    for (NumberedPref& row : rows) {
        // If a name occurs in several rows, the one with the highest rowid wins. Each row fills
        // all three value maps, so after a reload a key once set as a number is also found by
        // GetStringValue, which then does not ask the device.
        _rows[row.Name] = row.Row;
        _intValues[row.Name] = row.IntValue;
        _doubleValues[row.Name] = row.DoubleValue;
        _stringValues[row.Name] = std::move(row.StringValue);
    }
}

int PrefsService::GetIntValue(std::string_view key, int defaultValue) {
    const auto found = _intValues.find(key);
    if (found != _intValues.end()) return found->second;
    const int value = Preferences::GetInt(key, defaultValue);
    SetIntValue(key, value);
    return value;
}

void PrefsService::SetIntValue(std::string_view key, int value) {
    Remember(*_databaseService, _intValues, key, value);
    Write(key, "INT_VALUE", value);
}

double PrefsService::GetFloatValue(std::string_view key, float defaultValue) {
    const auto found = _doubleValues.find(key);
    if (found != _doubleValues.end()) return found->second;
    const float value = Preferences::GetFloat(key, defaultValue);
    SetFloatValue(key, value);
    return value;
}

void PrefsService::SetFloatValue(std::string_view key, float value) {
    // The map holds the full float while the table gets it as Money, so a read after the next
    // reload can differ in the later decimals.
    Remember(*_databaseService, _doubleValues, key, value);
    Write(key, "DOUBLE_VALUE", Money(value));
}

std::string PrefsService::GetStringValue(std::string_view key, std::string_view defaultValue) {
    const auto found = _stringValues.find(key);
    // A stored empty text counts as found: the default is returned, but not written, and the
    // device is not asked.
    if (found != _stringValues.end()) return found->second.empty() ? std::string(defaultValue) : found->second;
    std::string value = Preferences::GetString(key, defaultValue);
    SetStringValue(key, value);
    return value;
}

void PrefsService::SetStringValue(std::string_view key, std::string_view value) {
    Remember(*_databaseService, _stringValues, key, std::string(value));
    Write(key, "STRING_VALUE", value);
}

bool PrefsService::GetBoolValue(std::string_view key, bool defaultValue) {
    return GetIntValue(key, defaultValue ? 1 : 0) == 1;
}

void PrefsService::SetBoolValue(std::string_view key, bool value) {
    SetIntValue(key, value ? 1 : 0);
}

bool PrefsService::HasKey(std::string_view key) const {
    // Reading a missing key through a getter stores it, so this can turn true without a setter
    // having been called.
    return _rows.contains(key) || Preferences::HasKey(key);
}

void PrefsService::Write(std::string_view key, const char* column, const SqlValue& value) {
    const std::string name = column;
    // By its number: a search by name would stumble over a damaged row of another key.
    if (const auto row = _rows.find(key); row != _rows.end()) {
        // The column name becomes part of the SQL text, so it must be one of the fixed names the
        // setters pass. The value and the row number are bound.
        const int changed = _databaseService->ExecuteCommand("UPDATE PREFS_TABLE SET " + name + " = ? WHERE rowid = ?",
                                                             value, row->second);
        // When the remembered row no longer exists, the update changes nothing and the value goes
        // into a new row below.
        if (changed != 0) return;
    }
    const std::optional<int> row =
        _databaseService->ExecuteInsert("INSERT INTO PREFS_TABLE (NAME, " + name + ") VALUES (?, ?)", key, value);
    // The row number follows the transaction too. Otherwise, after an undone insert, the key would
    // still point to a row that is gone.
    if (row) Remember(*_databaseService, _rows, key, *row);
}

}  // namespace Korvane::Services
