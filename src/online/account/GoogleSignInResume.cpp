/*
 * Runs the rest of an interrupted Google sign-in and routes its one answer: straight to a waiting
 * taker, or into `_parked` with `Completed` raised. An exception ends as a failure answer, so a
 * taker is never left without one.
 */
#include "online/account/GoogleSignInResume.h"

#include "engine/base/Log.h"

namespace Korvane::Services {

void GoogleSignInResume::TryStart() {
    if (_googleAuth.CanResume()) Resume().Forget();
}

Task<> GoogleSignInResume::Resume() {
    Log::Info("Google sign-in resume started");
    _inProgress = true;
    SignInAnswer answer = SignInAnswer::Failure();
    try {
        auto resuming = _googleAuth.Resume();
        const std::optional<Platform::TokenResponse> tokens = co_await resuming;
        if (!tokens || tokens->idToken.empty()) throw std::runtime_error("no token");
        auto signIn = _signIn({Platform::ProviderIds::Google, tokens->idToken, tokens->accessToken});
        answer = co_await signIn;
    } catch (const std::exception& error) {
        Log::Warning(std::string("Google sign-in resume failed: ") + error.what());
    }
    _inProgress = false;
    // The taker leaves the member before it is answered, so code that the answer sets off finds
    // the state already settled.
    if (const auto taker = std::exchange(_taker, std::nullopt)) {
        taker->TrySetResult(answer);
    } else {
        _parked = answer;
        Completed.Raise();
    }
}

std::optional<Task<SignInAnswer>> GoogleSignInResume::TryDeliver() {
    if (_parked) return Task<SignInAnswer>::Completed(*TryTake());
    if (!_inProgress) return std::nullopt;
    // An earlier request is answered as given up first; replacing its source unanswered would
    // leave it waiting.
    LeaveWaiting();
    return _taker.emplace().Task();
}

void GoogleSignInResume::LeaveWaiting() {
    if (const auto taker = std::exchange(_taker, std::nullopt)) taker->TrySetResult(SignInAnswer());
}

}  // namespace Korvane::Services
