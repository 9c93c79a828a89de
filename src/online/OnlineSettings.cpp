#include "online/OnlineSettings.h"

#include "engine/storage/Resources.h"
#include "lib/services/json/Json.h"

namespace Korvane::Services {

OnlineSettings OnlineSettings::Load() {
    const std::string text = Resources::Read("config/OnlineSettings.json").value_or(std::string());
    const auto settings = Velloria::JsonUtility::Json::Deserialize<OnlineSettings>(text);
    return settings ? settings.Value() : OnlineSettings();
}

}  // namespace Korvane::Services
