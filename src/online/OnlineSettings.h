#pragma once

#include <string>

#include "lib/services/json/JsonFields.h"

namespace Korvane::Services {

/// The publisher's accounts and addresses: "config/OnlineSettings.json". The desktop's stand-ins take any key.
struct OnlineSettings {
    /// Where support mail goes when the remote values name nobody; several are separated by commas.
    std::string supportEmails;
    /// The game's pages on social networks, and an invitation to the players' chat. Only https addresses count.
    std::string vkUrl;
    std::string telegramUrl;
    std::string facebookUrl;
    std::string discordUrl;
    /// The game's page in the store.
    std::string playMarketUrl;
    /// The "gs://" address of the folder that holds the players' saves.
    std::string saveFolderPath;
    std::string tikTokAppId;
    std::string tikTokAppSecret;
    /// The S3-compatible storage that content is downloaded from. Without an address the game shows the pictures that
    /// it ships with.
    std::string contentAddress;
    std::string contentRegion = "us-east-1";
    std::string contentAccessKeyId;
    std::string contentSecretAccessKey;

    static OnlineSettings Load();

    void Describe(Velloria::JsonUtility::JsonFields& fields) {
        fields("supportEmails", supportEmails);
        fields("vkUrl", vkUrl);
        fields("telegramUrl", telegramUrl);
        fields("facebookUrl", facebookUrl);
        fields("discordUrl", discordUrl);
        fields("playMarketUrl", playMarketUrl);
        fields("saveFolderPath", saveFolderPath);
        fields("tikTokAppId", tikTokAppId);
        fields("tikTokAppSecret", tikTokAppSecret);
        fields("contentAddress", contentAddress);
        fields("contentRegion", contentRegion);
        fields("contentAccessKeyId", contentAccessKeyId);
        fields("contentSecretAccessKey", contentSecretAccessKey);
    }
};

}  // namespace Korvane::Services
