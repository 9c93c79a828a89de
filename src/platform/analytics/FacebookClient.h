#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "platform/analytics/EventValue.h"
#include "platform/base/Behaviour.h"

namespace Platform {

/// Facebook's app events. On a desktop every call is recorded (see `CallRecorder`).
///
/// Nothing reaches it without the player's consent (see `ConsentedCalls`).
class FacebookClient {
public:
    /// Raises `Initialized` in a later frame.
    static void Initialize();
    static bool IsInitialized();
    static Event<>& Initialized();

    static void SetDataProcessingOptions(const std::vector<std::string>& options, int country, int state);
    static void ActivateApp();
    static void LogAppEvent(std::string_view name, std::optional<float> valueToSum, const EventParameters& parameters);
    static void LogPurchase(double amount, std::string_view currencyCode, const EventParameters& parameters);

    /// Anything but `Answer`: the client never gets ready.
    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
