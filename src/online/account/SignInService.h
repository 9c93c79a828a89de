#pragma once

#include "core/GameServices.h"
#include "online/account/GoogleSignInResume.h"
#include "online/account/SocialNet.h"
#include "platform/sign_in/SystemSignIn.h"

namespace Korvane::Services {

enum class DeleteAccountResult { Success, Offline, NotSignedIn, NeedsReauth, Failed };

/// Signs the player in with a provider, links further ones, signs him out and deletes his account. No task of it fails:
/// each tells by its result how it ended. Before `Init`, and for good on a device without Firebase, nobody signs in.
class SignInService : public IGameService, public Subscriber {
public:
    SignInService();

    /// Signs out whoever has not decided between device and cloud, then resumes an interrupted sign-in.
    Task<> Init() override;

    /// Links the provider to the account that is signed in; without one, or when the provider's user has an account
    /// already, signs in to his.
    Task<SignInAnswer> SignIn(SocialNet net) { return Ask(net, false); }
    /// Has the player prove that he is the one who is signed in.
    Task<SignInAnswer> Reauthenticate(SocialNet net) { return Ask(net, true); }
    GoogleSignInResume& GoogleResume() { return _googleResume; }
    /// The player does something else: where a provider's page is still open, it counts as given up.
    void LeavePage() {
        ++_visit;
        _googleResume.LeaveWaiting();
    }
    /// The player is back from a provider's page with an answer; what it stands for is asked for now.
    Event<> PageAnswered;

    /// Unlinks the provider; when it is the account's last, signs out.
    Task<> SignOut(SocialNet net);
    /// Out of everything, at once.
    void ForceSignOut();

    /// The cloud's copy first, then the account. Where that stays, uploads go on and put the copy back.
    Task<DeleteAccountResult> DeleteCurrentAccountAsync();

    /// A nonce for Apple.
    static std::string GenerateRandomString(std::size_t length);

private:
    using Credential = Platform::Credential;

    Task<SignInAnswer> Ask(SocialNet net, bool reauthenticates);
    Task<std::optional<Credential>> GetCredential(SocialNet net, bool canResume);
    Task<SignInAnswer> FirebaseSignIn(Credential credential);
    Task<SignInAnswer> SignInResumedGoogleCredential(Credential credential);
    Platform::BrowserSignIn* BrowserClientOf(SocialNet net);

    Platform::BrowserSignIn _googleAuth{Platform::ProviderIds::Google};
    Platform::BrowserSignIn _facebookAuth{Platform::ProviderIds::Facebook};
    Platform::PlayGamesClient _playGames;
    GoogleSignInResume _googleResume;
    bool _isAvailable = false;
    /// Grows when pages that are open no longer count.
    int _visit = 0;
};

}  // namespace Korvane::Services
