#pragma once

#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/tasks/Task.h"
#include "platform/analytics/EventValue.h"
#include "platform/base/Behaviour.h"

namespace Platform {

/// Firebase Analytics and its push messaging. On a desktop every call is recorded (see `CallRecorder`).
///
/// Without the player's consent it counts events with no identifier and gets no user property (see `ConsentedCalls`).
class FirebaseClient {
public:
    /// Whether the services that Firebase needs are there: "Available", or the name of what is wrong.
    static Task<std::string> CheckDependencies();

    static void LogEvent(std::string_view name, const EventParameters& parameters = {});
    static void SetUserProperty(std::string_view name, std::string_view value);

    /// The token under which this install receives messages.
    static Task<std::string> GetMessagingToken();
    static Event<const std::string&>& MessagingTokenReceived();

    /// How the two requests above are answered.
    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
