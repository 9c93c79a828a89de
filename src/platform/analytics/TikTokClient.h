#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/analytics/EventValue.h"
#include "platform/base/Behaviour.h"

namespace Platform {

struct TikTokSettings {
    std::string accessToken;
    std::string appId;
    std::string tikTokAppId;
    bool debugMode = false;
};

/// TikTok's business analytics. On a desktop every call is recorded (see `CallRecorder`).
///
/// Nothing reaches it without the player's consent (see `ConsentedCalls`).
class TikTokClient {
public:
    using Completed = std::function<void(bool success, int code, const std::string& message)>;

    /// `completed` may be called on any thread.
    static void Start(const TikTokSettings& settings, Completed completed);
    static void SendAdRevenue(const EventParameters& record);
    static void SendEvent(std::string_view name);

    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
