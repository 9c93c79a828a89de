#include "platform/analytics/FirebaseClient.h"

#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct State {
    ConsentedCalls calls{"firebase"};
    Behaviour behaviour = Behaviour::Answer;
    Event<const std::string&> tokenReceived;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

}  // namespace

Task<std::string> FirebaseClient::CheckDependencies() {
    const Behaviour behaviour = Shared().behaviour;
    co_await Respond(behaviour == Behaviour::Fail ? Behaviour::Answer : behaviour, {});
    co_return behaviour == Behaviour::Fail ? "UnavailableOther" : "Available";
}

void FirebaseClient::LogEvent(std::string_view name, const EventParameters& parameters) {
    Shared().calls.SendAnonymous("event", name, parameters);
}

void FirebaseClient::SetUserProperty(std::string_view name, std::string_view value) {
    Shared().calls.Send("user_property", name, {{"value", value}});
}

Task<std::string> FirebaseClient::GetMessagingToken() {
    co_await Respond(Shared().behaviour, "SERVICE_NOT_AVAILABLE");
    co_return "desktop-messaging-token";
}

Event<const std::string&>& FirebaseClient::MessagingTokenReceived() {
    return Shared().tokenReceived;
}

void FirebaseClient::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}

}  // namespace Platform
