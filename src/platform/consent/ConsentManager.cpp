/*
 * Plays the consent service on a desktop, with the player's answer kept in the preferences.
 * `LoadAndShowFormIfRequired` opens the form only while no answer is stored, and `GiveAnswer`
 * stores one, announces it and closes the form. Results that need no player are posted to the main
 * thread instead of being raised inside the call that asked for them.
 */
#include "platform/consent/ConsentManager.h"

#include <array>

#include "engine/storage/Preferences.h"
#include "engine/tasks/MainThread.h"
#include "platform/base/PerRun.h"

namespace Platform {
namespace {

// A missing key means that the player has not answered; 1 is yes, and another number counts as no.
constexpr std::string_view AnswerKey = "data_consent";

struct State {
    Behaviour behaviour = Behaviour::Answer;
    bool isFormOpen = false;
    Event<> updateSucceeded;
    Event<ConsentError> updateFailed;
    Event<> formRequested;
    Event<> answered;
    Event<std::optional<ConsentError>> formDismissed;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

}  // namespace

std::string_view ToText(ConsentError error) {
    // In the order of the enumerators, whose values are the indices: `ServerError` is 2 and gives
    // "ServerError". A new enumerator needs its name at the same place and a larger array.
    constexpr std::array<std::string_view, 11> Names = {"TimeoutError",
                                                        "RequestError",
                                                        "ServerError",
                                                        "FormCachingFailed",
                                                        "FormIsNotRequested",
                                                        "FormIsAlreadyBeingPresented",
                                                        "FormPresentationIsNotRequired",
                                                        "FormIsNotReady",
                                                        "InternalError",
                                                        "Unspecified",
                                                        "ActivityIsDestroyed"};
    return Names[static_cast<std::size_t>(error)];
}

void ConsentManager::RequestUpdate(ConsentRequest) {
    const Behaviour behaviour = Shared().behaviour;
    // Neither event follows, so a caller that must go on needs a time limit of its own.
    if (behaviour == Behaviour::StaySilent) return;
    MainThread::Post([behaviour] {
        if (behaviour == Behaviour::Answer) {
            Shared().updateSucceeded.Raise();
        } else {
            Shared().updateFailed.Raise(ConsentError::TimeoutError);
        }
    });
}

Event<>& ConsentManager::UpdateSucceeded() {
    return Shared().updateSucceeded;
}
Event<ConsentError>& ConsentManager::UpdateFailed() {
    return Shared().updateFailed;
}

void ConsentManager::LoadAndShowFormIfRequired() {
    if (Answer() != ConsentAnswer::Unknown) {
        MainThread::Post([] { Shared().formDismissed.Raise(ConsentError::FormPresentationIsNotRequired); });
        return;
    }
    // Set before the event, because a handler may call `GiveAnswer` straight away. That call has
    // to find the form open, or it would raise no `formDismissed` and the flag would stay set
    // afterwards.
    Shared().isFormOpen = true;
    Shared().formRequested.Raise();
}

Event<std::optional<ConsentError>>& ConsentManager::FormDismissed() {
    return Shared().formDismissed;
}
Event<>& ConsentManager::FormRequested() {
    return Shared().formRequested;
}
bool ConsentManager::IsFormOpen() {
    return Shared().isFormOpen;
}

void ConsentManager::GiveAnswer(bool accepted) {
    // Stored before `answered` is raised, since `ConsentedCalls` reads the answer back through
    // `Answer` when it hears of it.
    Preferences::SetInt(AnswerKey, accepted ? 1 : 0);
    Preferences::Save();
    Shared().answered.Raise();
    // A player who changes their mind without the form causes `answered` but no dismissal.
    if (!Shared().isFormOpen) return;
    Shared().isFormOpen = false;
    Shared().formDismissed.Raise(std::nullopt);
}

ConsentAnswer ConsentManager::Answer() {
    if (!Preferences::HasKey(AnswerKey)) return ConsentAnswer::Unknown;
    return Preferences::GetInt(AnswerKey) == 1 ? ConsentAnswer::Accepted : ConsentAnswer::Denied;
}

Event<>& ConsentManager::Answered() {
    return Shared().answered;
}

void ConsentManager::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}

}  // namespace Platform
