#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/tasks/Task.h"
#include "engine/time/Instant.h"
#include "lib/services/json/Json.h"

namespace Velloria::Config {

using JsonUtility::DeserializeFailure;

/// Values that the operators of the game set, by key.
class IRemoteConfigService {
public:
    virtual ~IRemoteConfigService() = default;

    /// The value in force. A plain text need not be quoted.
    template <class T>
    Results::Result<T, DeserializeFailure> GetConfigValue(std::string_view key) const {
        return JsonUtility::Json::Deserialize<T>(TryGetConfigValue(key).value_or(std::string()));
    }

    /// When the values in force were fetched. While it stays the same, so do the values.
    virtual UtcTime GetLastFetchTime() const = 0;
    virtual void ForceFetchNewValues() = 0;

protected:
    /// The value as JSON; nothing when the key has none.
    virtual std::optional<std::string> TryGetConfigValue(std::string_view key) const = 0;
};

class FirebaseRemoteConfigService : public IRemoteConfigService {
public:
    /// Fetches and activates the values. Completes in any case; a failure is logged.
    Task<> InitializeAsync();

    UtcTime GetLastFetchTime() const override;
    void ForceFetchNewValues() override;

protected:
    std::optional<std::string> TryGetConfigValue(std::string_view key) const override;
};

}  // namespace Velloria::Config
