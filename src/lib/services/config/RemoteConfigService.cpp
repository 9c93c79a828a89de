/*
 * Puts Firebase Remote Config behind the config service. Values are fetched and activated at the
 * start and again on demand; both ways log their failures instead of throwing them. Reads take the
 * client's current text and make JSON of it for the typed GetConfigValue.
 */
#include "lib/services/config/RemoteConfigService.h"

#include "engine/base/Log.h"
#include "engine/text/Utf8.h"
#include "platform/remote_config/RemoteConfigClient.h"

namespace Velloria::Config {
namespace {

using Platform::RemoteConfigClient;

Task<> FetchAtOnce() {
    try {
        // Zero accepts no cached values, however fresh. Fetched values come into force only with
        // the Activate after it.
        co_await RemoteConfigClient::Fetch(TimeSpan::Zero());
        co_await RemoteConfigClient::Activate();
    } catch (const std::exception& error) {
        Log::Warning(std::string("Failed to fetch new remote values: ") + error.what());
    }
}

}  // namespace

Task<> FirebaseRemoteConfigService::InitializeAsync() {
    try {
        co_await RemoteConfigClient::SetMinimumFetchInterval(TimeSpan::FromSeconds(6));
        const bool hasChanged = co_await RemoteConfigClient::FetchAndActivate();
        Log::Info(std::string("Firebase Remote Config initialized with result ") + (hasChanged ? "True" : "False"));
    } catch (const std::exception& error) {
        Log::Error(std::string("Failed to initialize Firebase Remote Config: ") + error.what());
    }
}

UtcTime FirebaseRemoteConfigService::GetLastFetchTime() const {
    return RemoteConfigClient::FetchTime();
}

void FirebaseRemoteConfigService::ForceFetchNewValues() {
    FetchAtOnce().Forget();
}

std::optional<std::string> FirebaseRemoteConfigService::TryGetConfigValue(std::string_view key) const {
    std::string text = RemoteConfigClient::GetText(key);
    if (Utf8::Trim(text).empty()) return std::nullopt;
    // The text 30 is valid JSON and stays as it is, while hello becomes "hello" in quotes. Blank
    // text has already counted as no value.
    return JsonUtility::Json::IsValid(text) ? text : JsonUtility::Json::Serialize(text);
}

}  // namespace Velloria::Config
