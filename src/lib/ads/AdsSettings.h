#pragma once

#include <optional>
#include <string>

#include "lib/services/json/LoadHelper.h"

namespace Velloria::Ads {

/// The library's settings that ship with the game.
struct AdsSettings {
    static constexpr const char* SettingsObjectName = "AdsSettings";
    /// Flags of the formats that the game uses.
    enum AdFormats { Interstitial = 1, Banner = 2, RewardedVideo = 4, MRec = 8 };

    /// Optional, because a 0 in the file means none.
    std::optional<int> enabledAdTypes = Interstitial;
    /// The publisher's key; a build for the stores gets the real one.
    std::string maxSdkKey;

    bool IsEnabled(AdFormats format) const { return (*enabledAdTypes & format) != 0; }

    static AdsSettings Load() {
        return ProjectSettings::LoadHelper::Load<AdsSettings>(SettingsObjectName).value_or(AdsSettings());
    }

    void Describe(JsonUtility::JsonFields& fields) {
        fields("enabledAdTypes", enabledAdTypes);
        fields("maxSdkKey", maxSdkKey);
    }
};

}  // namespace Velloria::Ads
