/*
 * Asks for the player's consent once per run and lets startup wait for the end of it. A Question
 * requests an update, shows the form if one is required and resolves when it is dismissed. Missing
 * settings, errors and a silent server resolve it too, so waiters learn that the question is over,
 * not how it was answered.
 */
#include "lib/services/consent/ConsentGate.h"

#include <optional>

#include "engine/base/Log.h"
#include "engine/tasks/Delay.h"
#include "lib/services/consent/CmpSettings.h"
#include "platform/base/PerRun.h"
#include "platform/consent/ConsentManager.h"

namespace Velloria::Cmp {
namespace {

using Platform::ConsentError;
using Platform::ConsentManager;

// Limits the wait for the update only, not the time the player spends on the form.
constexpr TimeSpan LongestUpdate = TimeSpan::FromSeconds(30);

class Question : public Subscriber {
public:
    Question() {
        try {
            Start();
        } catch (const std::exception& error) {
            Log::Warning(std::string("#cmp - consent flow failed: ") + error.what() + ". Continuing startup.");
            // A failed start counts as resolved, or whoever awaits the gate would wait forever.
            _resolved.TrySetResult();
        }
    }

    Task<> Resolved() const { return _resolved.Task(); }

private:
    void Start() {
        const std::optional<CmpSettings> settings = CmpSettings::Load();
        if (!settings || settings->appKey.empty()) {
            Log::Warning("#cmp - Appodeal app key is empty. Starting without a consent form.");
            _resolved.TrySetResult();
            return;
        }
        // Subscribed before the request, so that an answer that comes at once is not missed.
        ConsentManager::UpdateSucceeded().Subscribe(this, &Question::OnUpdated);
        ConsentManager::UpdateFailed().Subscribe(this, &Question::OnUpdateFailed);
        ConsentManager::RequestUpdate(
            {.appKey = settings->appKey, .isUnderAgeOfConsent = false, .sdkName = "Appodeal", .sdkVersion = "4.4.0"});
        LimitUpdate().Forget();
    }

    /// Ends with the subscriptions, at the first answer. The form stays open as long as the player likes.
    Task<> LimitUpdate() {
        co_await Delay(LongestUpdate);
        // Dropped before startup goes on, so a late update can no longer open the form in the
        // middle of the game.
        EndSubscriptions();
        Log::Info("#cmp - The consent server does not answer. Continuing startup.");
        _resolved.TrySetResult();
    }

    void OnUpdated() {
        // Also ends the time limit, before the form can open.
        EndSubscriptions();
        ConsentManager::FormDismissed().Subscribe(this, &Question::OnFormDismissed);
        ConsentManager::LoadAndShowFormIfRequired();
    }

    void OnUpdateFailed(ConsentError cause) {
        EndSubscriptions();
        Log::Warning("#cmp - consent update failed: " + std::string(ToText(cause)) + ". Continuing startup.");
        _resolved.TrySetResult();
    }

    void OnFormDismissed(std::optional<ConsentError> error) {
        EndSubscriptions();
        // A form that was not required is the normal case for many players, so it resolves without
        // a warning.
        if (error && *error != ConsentError::FormPresentationIsNotRequired)
            Log::Warning("#cmp - consent form dismissed: " + std::string(ToText(*error)) + ". Continuing startup.");
        _resolved.TrySetResult();
    }

    TaskSource<> _resolved;
};

}  // namespace

Task<> ConsentGate::WhenResolved() {
    // Created by the first call, which starts the flow; later calls in the run get the task of the
    // same question.
    static Platform::PerRun<Question> question;
    return question.Get().Resolved();
}

}  // namespace Velloria::Cmp
