#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/storage/Resources.h"
#include "lib/services/json/Json.h"

namespace Velloria::ProjectSettings {

/// Settings that ship with the game, one file a record: "config/Velloria/NAME.json" below the assets.
class LoadHelper {
public:
    static std::string PathForSetting(std::string_view settingsName) { return "Velloria/" + std::string(settingsName); }

    /// Nothing when there is no such file or it cannot be read; the latter is logged.
    template <class T>
    static std::optional<T> Load(std::string_view objectName) {
        const std::string path = "config/" + PathForSetting(objectName) + ".json";
        const std::optional<std::string> text = Resources::Read(path);
        if (!text) return std::nullopt;
        const auto settings = JsonUtility::Json::Deserialize<T>(*text);
        if (settings) return settings.Value();
        Log::Error("The settings \"" + path + "\" cannot be read");
        return std::nullopt;
    }
};

}  // namespace Velloria::ProjectSettings
