#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// Small values of this device under text keys, kept in the file "preferences.json" of the data folder. Changes stay in
/// memory until `Save`, which the app also calls when it goes to the background or ends. Main thread only.
/// A value of the file that cannot be read costs only itself.
class Preferences {
public:
    /// The fallback is returned when the key is missing or holds a value of another kind.
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetString(std::string_view key, std::string_view fallback = {});

    static void SetInt(std::string_view key, int value);
    /// Infinity and not-a-number are refused with an error in the log.
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);

    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    static void DeleteAll();

    /// Writes the file if anything changed; false when that failed (the next call tries again).
    static bool Save();
    /// Forgets what is in memory, unsaved changes included; the next access reads the file of the data folder.
    static void Reload();
    /// Until the next `Reload` the file is only read: it belongs to another process.
    static void KeepInMemory();
};

}  // namespace Engine
