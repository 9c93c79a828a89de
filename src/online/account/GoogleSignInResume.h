#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "platform/sign_in/AuthClient.h"
#include "platform/sign_in/BrowserSignIn.h"

namespace Korvane::Services {

/// How a sign-in ended: with the user; or without one, and with the key of a text unless the player gave up himself.
struct SignInAnswer {
    std::optional<Platform::AuthUser> user = {};
    std::string message = {};

    static SignInAnswer Failure(std::string key = "sign_in_failed_desc") { return {std::nullopt, std::move(key)}; }
};

/// Finishes a sign-in with Google during which the system ended the game, and keeps the answer for exactly one taker.
class GoogleSignInResume : public Subscriber {
public:
    using SignIn = std::function<Task<SignInAnswer>(Platform::Credential)>;

    GoogleSignInResume(Platform::BrowserSignIn& googleAuth, SignIn signIn)
        : _googleAuth(googleAuth), _signIn(std::move(signIn)) {}

    /// An answer waits for `TryTake`.
    Event<> Completed;

    /// Nothing unless the browser's redirect has started this run.
    void TryStart();
    bool HasUnfinishedSignIn() const { return _inProgress || _parked; }
    std::optional<SignInAnswer> TryTake() { return std::exchange(_parked, std::nullopt); }
    /// The answer that waits or is on its way; nothing when there is no unfinished sign-in. A later request takes the
    /// place of one that still waits.
    std::optional<Task<SignInAnswer>> TryDeliver();
    /// A request that still waits ends as if the player had given up; the answer is for the next taker.
    void LeaveWaiting();

private:
    Task<> Resume();

    Platform::BrowserSignIn& _googleAuth;
    SignIn _signIn;
    bool _inProgress = false;
    std::optional<SignInAnswer> _parked;
    std::optional<TaskSource<SignInAnswer>> _taker;
};

}  // namespace Korvane::Services
