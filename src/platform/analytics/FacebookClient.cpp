/*
 * Records app events for facebook and imitates the start of its client. `Initialize` posts a step
 * that marks the client ready and raises the event; the other calls do not wait for that. The two
 * logging methods add their own parameters to a copy of the caller's before sending it.
 */
#include "platform/analytics/FacebookClient.h"

#include "engine/tasks/MainThread.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentedCalls.h"

namespace Platform {
namespace {

struct FacebookState {
    ConsentedCalls calls{"facebook"};
    Behaviour behaviour = Behaviour::Answer;
    bool isInitialized = false;
    Event<> initialized;
};

FacebookState& SharedFacebook() {
    static PerRun<FacebookState> state;
    return state.Get();
}

}  // namespace

void FacebookClient::Initialize() {
    // The behaviour is read here, so it must be set before this call. `Fail` and `StaySilent` look
    // the same to the caller: no event and no error.
    if (SharedFacebook().behaviour != Behaviour::Answer) return;
    MainThread::Post([] {
        // Set before the event is raised, so that a handler asking `IsInitialized` gets true.
        SharedFacebook().isInitialized = true;
        SharedFacebook().initialized.Raise();
    });
}

bool FacebookClient::IsInitialized() {
    return SharedFacebook().isInitialized;
}
Event<>& FacebookClient::Initialized() {
    return SharedFacebook().initialized;
}

void FacebookClient::SetDataProcessingOptions(const std::vector<std::string>& options, int country, int state) {
    std::string joined;
    // Joins with commas and none at the ends: "a" and "b" give "a,b", an empty list gives an empty
    // text.
    for (const std::string& option : options)
        joined += (joined.empty() ? "" : ",") + option;
    SharedFacebook().calls.SendAnonymous("data_processing_options", {},
                                         {{"options", joined}, {"country", country}, {"state", state}});
}

void FacebookClient::ActivateApp() {
    SharedFacebook().calls.Send("activate_app");
}

void FacebookClient::LogAppEvent(std::string_view name, std::optional<float> valueToSum,
                                 const EventParameters& parameters) {
    EventParameters recorded = parameters;
    // Tests whether a value is present, so 0 is recorded too. It replaces a parameter of the same
    // name from the caller.
    if (valueToSum) recorded.Set("_valueToSum", *valueToSum);
    SharedFacebook().calls.Send("event", name, recorded);
}

void FacebookClient::LogPurchase(double amount, std::string_view currencyCode, const EventParameters& parameters) {
    EventParameters recorded = parameters;
    recorded.Set("_valueToSum", amount);
    // Without a code, a "fb_currency" among the caller's parameters stays as it is.
    if (!currencyCode.empty()) recorded.Set("fb_currency", currencyCode);
    SharedFacebook().calls.Send("purchase", {}, recorded);
}

void FacebookClient::SetBehaviour(Behaviour behaviour) {
    SharedFacebook().behaviour = behaviour;
}

}  // namespace Platform
