#pragma once

#include <optional>
#include <string>
#include <vector>

#include "lib/services/json/LoadHelper.h"

namespace Velloria::Cmp {

struct LocalizedTrackingUsageDescription {
    std::string locale;
    std::string description;

    void Describe(JsonUtility::JsonFields& fields) {
        fields("locale", locale);
        fields("description", description);
    }
};

/// The game's key at the consent manager, and the words that explain tracking to the player.
struct CmpSettings {
    static constexpr const char* DefaultDescription = "This uses device info for more personalized ads and content";

    /// Any key will do for the desktop's stand-in; without one the game starts without asking.
    std::string appKey;
    std::string trackingUsageDescription = DefaultDescription;
    std::vector<LocalizedTrackingUsageDescription> localizedTrackingUsageDescriptions = BuiltInTranslations();

    static std::optional<CmpSettings> Load() { return ProjectSettings::LoadHelper::Load<CmpSettings>("CmpSettings"); }
    static std::vector<LocalizedTrackingUsageDescription> BuiltInTranslations();

    void Describe(JsonUtility::JsonFields& fields) {
        fields("appKeyAndroid", appKey);
        fields("trackingUsageDescription", trackingUsageDescription);
        fields("localizedTrackingUsageDescriptions", localizedTrackingUsageDescriptions);
    }
};

}  // namespace Velloria::Cmp
