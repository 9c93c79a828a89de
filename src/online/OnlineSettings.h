#pragma once

#include <string>

#include "lib/services/json/JsonFields.h"

namespace Korvane::Services {

/// The publisher's accounts and addresses: "config/OnlineSettings.json". The desktop's stand-ins take any key.
struct OnlineSettings {
    /// Where support mail goes when the remote values name nobody; several are separated by commas.
    std::string supportEmails;
    std::string tikTokAppId;
    std::string tikTokAppSecret;

    static OnlineSettings Load();

    void Describe(Velloria::JsonUtility::JsonFields& fields) {
        fields("supportEmails", supportEmails);
        fields("tikTokAppId", tikTokAppId);
        fields("tikTokAppSecret", tikTokAppSecret);
    }
};

}  // namespace Korvane::Services
