#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "platform/base/Behaviour.h"

namespace Platform {

enum class ConsentError {
    TimeoutError,
    RequestError,
    ServerError,
    FormCachingFailed,
    FormIsNotRequested,
    FormIsAlreadyBeingPresented,
    FormPresentationIsNotRequired,
    FormIsNotReady,
    InternalError,
    Unspecified,
    ActivityIsDestroyed
};
/// The enumerator's name.
std::string_view ToText(ConsentError error);

struct ConsentRequest {
    std::string appKey;
    bool isUnderAgeOfConsent = false;
    std::string sdkName;
    std::string sdkVersion;
};

enum class ConsentAnswer { Unknown, Accepted, Denied };

/// Asks once, and remembers, whether the player's data may serve personal adverts and analytics.
///
/// On a desktop the form is a window of the game: it opens on `FormRequested` (or, when it comes to life later, while
/// `IsFormOpen`) and calls `GiveAnswer`.
class ConsentManager {
public:
    /// Answered by one of the two events, in a later frame.
    static void RequestUpdate(ConsentRequest request);
    static Event<>& UpdateSucceeded();
    static Event<ConsentError>& UpdateFailed();

    /// Ends with `FormDismissed`, whose error is `FormPresentationIsNotRequired` when the answer is known already.
    static void LoadAndShowFormIfRequired();
    static Event<std::optional<ConsentError>>& FormDismissed();

    static Event<>& FormRequested();
    static bool IsFormOpen();
    /// Stores the answer and closes the form. Also works later, for a player who changes their mind.
    static void GiveAnswer(bool accepted);
    static ConsentAnswer Answer();
    /// Comes before `FormDismissed`. The outside services hear of it through `ConsentedCalls`.
    static Event<>& Answered();

    /// How an update is answered.
    static void SetBehaviour(Behaviour behaviour);
};

}  // namespace Platform
