#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/tasks/Task.h"
#include "engine/time/Instant.h"
#include "engine/time/TimeSpan.h"
#include "platform/analytics/EventValue.h"
#include "platform/base/Behaviour.h"

namespace Platform {

/// Values that the operators change without a release. `Fetch` gets them, `Activate` puts them in force; until then,
/// and also after a restart without network, the last activated ones stay. A key that has no value takes its default.
///
/// On a desktop the operators' values are those of "config/RemoteConfig.json" and, over them, of "remote_config.json"
/// in the data folder: an object with one member a key. That file holds only what somebody has changed there.
class RemoteConfigClient {
public:
    /// A fetch that follows the last one sooner than this changes nothing.
    static Task<> SetMinimumFetchInterval(TimeSpan interval);
    static Task<> SetDefaults(EventParameters defaults);

    /// Fails without network. The expiration takes the place of the minimum interval.
    static Task<> Fetch(std::optional<TimeSpan> cacheExpiration = std::nullopt);
    /// Whether there was something new to put in force.
    static Task<bool> Activate();
    static Task<bool> FetchAndActivate();
    /// When the values in force were fetched; the beginning of time when none were in this run.
    static UtcTime FetchTime();

    /// A text as it is, anything else as JSON; empty when there is neither value nor default.
    static std::string GetText(std::string_view key);
    static std::int64_t GetInteger(std::string_view key);
    static double GetDouble(std::string_view key);
    /// True for 1, true, t, yes, y and on, in any case.
    static bool GetBool(std::string_view key);

    /// How a fetch is answered.
    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
