#include "core/PrefsService.h"

#include <stdexcept>

#include "engine/storage/Preferences.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"

namespace Korvane::Services {

using namespace Tessivar::DataBase;

Task<> PrefsService::Init() {
    _databaseService = GameServices::Get<DatabaseService>();
    if (!ReloadValuesFromDatabase()) throw std::runtime_error("the preferences in the save file cannot be read");
    return Task<>::Completed();
}

bool PrefsService::ReloadValuesFromDatabase() {
    // Without its rows, the first reads would write defaults over what the player has.
    if (!_databaseService->ExecuteScalar<bool>("SELECT COUNT(*) >= 0 FROM PREFS_TABLE")) return false;
    _databaseKeys.clear();
    _intValues.clear();
    _doubleValues.clear();
    _stringValues.clear();
    for (PrefsDataTable& row : _databaseService->Query<PrefsDataTable>("SELECT * FROM PREFS_TABLE ORDER BY rowid")) {
        _databaseKeys.insert(row.Name);
        _intValues[row.Name] = row.IntValue;
        _doubleValues[row.Name] = row.DoubleValue;
        _stringValues[row.Name] = std::move(row.StringValue);
    }
    return true;
}

int PrefsService::GetIntValue(std::string_view key, int defaultValue) {
    const auto found = _intValues.find(key);
    if (found != _intValues.end()) return found->second;
    const int value = Preferences::GetInt(key, defaultValue);
    SetIntValue(key, value);
    return value;
}

void PrefsService::SetIntValue(std::string_view key, int value) {
    _intValues.insert_or_assign(std::string(key), value);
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
    _doubleValues.insert_or_assign(std::string(key), value);
    Write(key, "DOUBLE_VALUE", Money(value));
}

std::string PrefsService::GetStringValue(std::string_view key, std::string_view defaultValue) {
    const auto found = _stringValues.find(key);
    if (found != _stringValues.end()) return found->second.empty() ? std::string(defaultValue) : found->second;
    std::string value = Preferences::GetString(key, defaultValue);
    SetStringValue(key, value);
    return value;
}

void PrefsService::SetStringValue(std::string_view key, std::string_view value) {
    _stringValues.insert_or_assign(std::string(key), std::string(value));
    Write(key, "STRING_VALUE", value);
}

bool PrefsService::GetBoolValue(std::string_view key, bool defaultValue) {
    return GetIntValue(key, defaultValue ? 1 : 0) == 1;
}

void PrefsService::SetBoolValue(std::string_view key, bool value) {
    SetIntValue(key, value ? 1 : 0);
}

bool PrefsService::HasKey(std::string_view key) const {
    return _databaseKeys.contains(key) || Preferences::HasKey(key);
}

void PrefsService::Write(std::string_view key, const char* column, const SqlValue& value) {
    const std::string name = column;
    if (_databaseKeys.contains(key)) {
        // The row is missing when the transaction that inserted it was undone.
        const int changed =
            _databaseService->ExecuteCommand("UPDATE PREFS_TABLE SET " + name + " = ? WHERE NAME = ?", value, key);
        if (changed != 0) return;
    }
    const int added =
        _databaseService->ExecuteCommand("INSERT INTO PREFS_TABLE (NAME, " + name + ") VALUES (?, ?)", key, value);
    if (added > 0) _databaseKeys.emplace(key);
}

}  // namespace Korvane::Services
