#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/GameServices.h"
#include "save/SqlValue.h"

namespace Korvane::Tessivar::DataBase {
class DatabaseService;
}

namespace Korvane::Services {

/// Small values under text keys that travel with the save file. Reading costs nothing; each change is written at once,
/// and stands and falls with the transaction around it.
///
/// The first read of a key that the file lacks takes the device's preference of that name, or the fallback, and keeps
/// it. Main thread only.
class PrefsService : public IGameService {
public:
    /// Throws when the save file does not give its values.
    Task<> Init() override;
    /// Forgets everything and reads the file again: it was replaced. When that fails, it throws, and the values stay.
    void ReloadValuesFromDatabase();

    int GetIntValue(std::string_view key, int defaultValue);
    void SetIntValue(std::string_view key, int value);
    /// The file keeps two decimals.
    double GetFloatValue(std::string_view key, float defaultValue);
    void SetFloatValue(std::string_view key, float value);
    /// An empty text reads as the default.
    std::string GetStringValue(std::string_view key, std::string_view defaultValue);
    void SetStringValue(std::string_view key, std::string_view value);
    /// True only for 1.
    bool GetBoolValue(std::string_view key, bool defaultValue);
    void SetBoolValue(std::string_view key, bool value);

    /// In the save file or among the device's preferences.
    bool HasKey(std::string_view key) const;

private:
    void Write(std::string_view key, const char* column, const Tessivar::DataBase::SqlValue& value);

    /// The number of each key's row.
    std::map<std::string, int, std::less<>> _rows;
    std::map<std::string, int, std::less<>> _intValues;
    std::map<std::string, double, std::less<>> _doubleValues;
    std::map<std::string, std::string, std::less<>> _stringValues;
    Tessivar::DataBase::DatabaseService* _databaseService = nullptr;
};

}  // namespace Korvane::Services

namespace Korvane {

/// The save's preferences. Who may run before start-up has read them, or after the end, asks `GameServices` instead.
inline Services::PrefsService& Prefs() {
    return *Services::GameServices::Get<Services::PrefsService>();
}

}  // namespace Korvane
