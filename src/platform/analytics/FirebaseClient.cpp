/*
 * Records analytics for firebase and answers two requests about its services. Events are sent
 * whatever the player's consent, after the identifier has been taken out where needed, while user
 * properties go through `Send`. The requests are coroutines that wait on `Respond` under the
 * behaviour set for the run.
 */
#include "platform/analytics/FirebaseClient.h"

#include "platform/base/PerRun.h"
#include "platform/consent/ConsentManager.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct FirebaseState {
    ConsentedCalls calls{"firebase"};
    Behaviour behaviour = Behaviour::Answer;
    Event<const std::string&> tokenReceived;
};

FirebaseState& SharedFirebase() {
    static PerRun<FirebaseState> state;
    return state.Get();
}

}  // namespace

Task<std::string> FirebaseClient::CheckDependencies() {
    // Kept in a local, so that a change during the wait cannot alter the answer.
    const Behaviour behaviour = SharedFirebase().behaviour;
    // A failure is reported as a returned name, not as an error, so the wait itself must succeed.
    // `StaySilent` is passed on and the task never ends.
    co_await Respond(behaviour == Behaviour::Fail ? Behaviour::Answer : behaviour, {});
    co_return behaviour == Behaviour::Fail ? "UnavailableOther" : "Available";
}

void FirebaseClient::LogEvent(std::string_view name, const EventParameters& parameters) {
    // Any answer but `Accepted` drops "session_id" and leaves the other parameters in their order.
    const bool mayKnowWho = ConsentManager::Answer() == ConsentAnswer::Accepted;
    EventParameters sent;
    for (const auto& [key, value] : parameters) {
        if (mayKnowWho || key != "session_id") sent.Set(key, value);
    }
    SharedFirebase().calls.SendAnonymous("event", name, sent);
}

void FirebaseClient::SetUserProperty(std::string_view name, std::string_view value) {
    SharedFirebase().calls.Send("user_property", name, {{"value", value}});
}

Task<std::string> FirebaseClient::GetMessagingToken() {
    co_await Respond(SharedFirebase().behaviour, "SERVICE_NOT_AVAILABLE");
    co_return "desktop-messaging-token";
}

Event<const std::string&>& FirebaseClient::MessagingTokenReceived() {
    return SharedFirebase().tokenReceived;
}

void FirebaseClient::SetBehaviour(Behaviour behaviour) {
    SharedFirebase().behaviour = behaviour;
}

}  // namespace Platform
