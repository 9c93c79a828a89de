/*
 * Turns a provider's answer into a credential and the credential into a Firebase user, and takes
 * both apart again on sign-out and deletion. A request runs through `Ask`, which gets the
 * credential from `GetCredential` and gives it to `FirebaseSignIn` or, for a proof of identity, to
 * a re-authentication. `_visit` ties a request to the page it opened, so that late answers are
 * dropped. Whatever changes the user by signing out or unlinking ends with
 * `AccountLink::FollowUser`. `Init` has to run first, or `Ask` refuses.
 */
#include "online/account/SignInService.h"

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/text/Format.h"
#include "online/account/AccountLink.h"
#include "online/cloud/CloudSaveService.h"
#include "platform/base/Secrets.h"
#include "save/SavedFeature.h"

namespace Korvane::Services {

using namespace Platform;
using Tessivar::Game::Saves::CloudSaveService;

namespace {

/// The entries of an account with one provider: that one and the account's own.
constexpr std::size_t EntriesOfOneProvider = 2;
constexpr std::size_t NonceLength = 32;

/// A new save in the place of one that was lost or damaged must not go over the cloud's copy: the next sign-in asks.
void ForgetAccount() {
    // The link is asked about before the sign-out below, while there still is one to give a reason
    // for.
    if (AccountLink::IsLinked()) AccountLink::KeepSignOutReason("signed_out_damaged_save_desc");
    AccountLink::Undecide();
    if (auto* signIn = GameServices::Get<SignInService>()) signIn->ForceSignOut();
}

const Tessivar::DataBase::SavedFeature::Registered savedAccount({.name = "account", .created = ForgetAccount});

void LogUser(std::string_view what, const AuthUser& user) {
    Log::Info(FormatInvariant("{0}: {1} ({2})", what, user.displayName, user.userId));
}

/// The user of a request that has succeeded, or else the failure, which is logged.
Task<SignInAnswer> AnswerOf(Task<AuthUser> request, std::string succeeded, std::string failed) {
    try {
        SignInAnswer answer;
        answer.user = co_await request;
        LogUser(succeeded, *answer.user);
        co_return answer;
    } catch (const std::exception& error) {
        Log::Warning(failed + error.what());
    }
    co_return SignInAnswer::Failure();
}

Task<SignInAnswer> CompleteSignInWithCredential(const Credential& credential) {
    return AnswerOf(AuthClient::SignIn(credential), "User signed in successfully",
                    "SignInAndRetrieveDataWithCredentialAsync encountered an error: ");
}

Task<SignInAnswer> ReauthenticateWithCredential(const Credential& credential) {
    return AnswerOf(AuthClient::Reauthenticate(credential), "User signed in again", "ReauthenticateAsync failed: ");
}

}  // namespace

// The resume keeps a reference to `_googleAuth` and a handler with `this`: `_googleAuth` must stay
// declared before it, and the service must stay at its address.
SignInService::SignInService()
    : _googleResume(_googleAuth, [this](Credential credential) { return SignInResumedGoogleCredential(credential); }) {}

Task<> SignInService::Init() {
    _isAvailable = true;
    const bool hasTraces = AuthClient::CurrentUser() || AccountLink::IsLinked();
    // This comes before the resume because `ForceSignOut` signs out `_googleAuth` as well, which
    // the resume is about to use.
    if (hasTraces && AccountLink::DecidedUserId().empty()) ForceSignOut();
    _googleResume.TryStart();
    return Task<>::Completed();
}

Task<SignInAnswer> SignInService::Ask(SocialNet net, bool reauthenticates) {
    const bool isPlayGames = net == SocialNet::PlayServiceGameCenter;
    const auto failure = SignInAnswer::Failure(isPlayGames ? "sign_in_pgs_failed_desc" : "sign_in_failed_desc");
    if (!_isAvailable) co_return failure;
    if (_googleResume.HasUnfinishedSignIn()) {
        // Only a plain Google sign-in can take the resumed answer. A tap on Facebook meanwhile, or
        // a re-authentication, fails at once and leaves that answer to its taker.
        if (net != SocialNet::Google || reauthenticates) co_return SignInAnswer::Failure();
        auto resumed = *_googleResume.TryDeliver();
        co_return co_await resumed;
    }

    // `LeavePage` raises `_visit`. If it was 0 here and is 1 after the wait, the player has moved
    // on, and the request ends with an empty answer. That is tested before `hasFailed`, so an
    // error from an abandoned page brings no message.
    const int visit = _visit;
    std::optional<Credential> credential;
    bool hasFailed = false;
    try {
        // Resumed in another run, a re-authentication would pass for a sign-in.
        auto asking = GetCredential(net, net == SocialNet::Google && !reauthenticates);
        credential = co_await asking;
    } catch (const TaskCancelled&) {
        // A later request has taken the provider's window.
    } catch (const std::exception& error) {
        Log::Error(std::string("Sign-In Error: ") + error.what());
        hasFailed = true;
    }
    if (visit != _visit) co_return SignInAnswer();
    if (hasFailed) co_return failure;
    // No credential from Play Games means that authentication failed, which the player is told.
    // From the others it counts as his own cancelling, and the answer carries no message.
    if (!credential) {
        Log::Info(isPlayGames ? "Failed to sign in to Play Games Services" : "User cancelled login");
        co_return isPlayGames ? failure : SignInAnswer();
    }
    auto signIn = reauthenticates ? ReauthenticateWithCredential(*credential) : FirebaseSignIn(*credential);
    co_return co_await signIn;
}

Task<std::optional<Credential>> SignInService::GetCredential(SocialNet net, bool canResume) {
    Credential credential{InfoOf(net).providerId};
    // The visit is captured at the start, so a page that answers after `LeavePage` does not raise
    // the event.
    const auto onAnswered = [this, visit = _visit] {
        if (visit == _visit) PageAnswered.Raise();
    };
    if (BrowserSignIn* client = BrowserClientOf(net)) {
        auto page = client->Visit(canResume);
        const std::string redirect = co_await page;
        onAnswered();
        auto redemption = client->Redeem(redirect);
        const std::optional<TokenResponse> tokens = co_await redemption;
        if (!tokens) co_return std::nullopt;
        // Only Google's ID token goes into the credential; for Facebook the access token is all
        // that is passed on.
        if (net == SocialNet::Google) credential.idToken = tokens->idToken;
        credential.accessToken = tokens->accessToken;
    } else if (net == SocialNet::Apple) {
        credential.rawNonce = GenerateRandomString(NonceLength);
        // Apple receives the SHA-256 hash of the nonce, while the credential carries the raw one.
        // Firebase hashes that and compares it with the nonce in Apple's token, so the two must
        // come from the same string.
        auto login = AppleSignIn::LoginWithAppleId(ToHex(Sha256(credential.rawNonce)));
        const std::optional<AppleIdCredential> apple = co_await login;
        onAnswered();
        if (!apple) co_return std::nullopt;
        credential.idToken = apple->identityToken;
        credential.accessToken = apple->authorizationCode;
    } else {
        auto authentication = _playGames.Authenticate();
        const bool isAuthenticated = co_await authentication;
        onAnswered();
        if (!isAuthenticated) co_return std::nullopt;
        auto code = _playGames.RequestServerSideAccess();
        // The server-side access code travels in the `accessToken` field.
        credential.accessToken = co_await code;
    }
    co_return credential;
}

Task<SignInAnswer> SignInService::FirebaseSignIn(Credential credential) {
    const std::optional<AuthUser> current = AuthClient::CurrentUser();
    // With two entries or more the account already has a provider, and the new one is linked to
    // it: Google and the account's own, then Facebook as a third. With fewer there is nothing
    // worth linking to, and the credential signs in directly.
    if (current && current->providerData.size() >= EntriesOfOneProvider) {
        try {
            auto link = AuthClient::Link(credential);
            SignInAnswer answer;
            answer.user = co_await link;
            LogUser("Credentials successfully linked to Firebase user", *answer.user);
            co_return answer;
        } catch (const std::exception& error) {
            // Only a credential that belongs to another account falls through to the sign-in
            // below, which switches to that account. Any other error keeps the present user and
            // reports the failed link.
            if (!CloudError::Has(error, CloudError::Code::CredentialAlreadyInUse)) {
                Log::Warning(std::string("LinkWithCredentialAsync encountered an error: ") + error.what());
                co_return SignInAnswer::Failure("link_failed_desc");
            }
        }
        Log::Warning("Credential already in use, signing in to existing account.");
    }
    // This stands after the handler because C++ allows no `co_await` inside a `catch` block.
    auto signIn = CompleteSignInWithCredential(credential);
    co_return co_await signIn;
}

Task<SignInAnswer> SignInService::SignInResumedGoogleCredential(Credential credential) {
    auto signIn = FirebaseSignIn(credential);
    const SignInAnswer answer = co_await signIn;
    // Without a user the Google client is signed out too, so it does not stay signed in on its
    // own.
    if (!answer.user) _googleAuth.SignOut();
    co_return answer;
}

BrowserSignIn* SignInService::BrowserClientOf(SocialNet net) {
    return net == SocialNet::Google ? &_googleAuth : net == SocialNet::Facebook ? &_facebookAuth : nullptr;
}

Task<> SignInService::SignOut(SocialNet net) {
    const std::optional<AuthUser> user = AuthClient::CurrentUser();
    // Two entries are one provider and the account's own, so this was the last provider and the
    // whole sign-in ends. With three, only the chosen one is unlinked. Without a user the clients
    // and the link are still reset.
    if (!user || user->providerData.size() <= EntriesOfOneProvider) {
        if (user) LogUser("User started sign out from user", *user);
        ForceSignOut();
        co_return;
    }
    for (const ProviderEntry& entry : user->providerData)
        Log::Info(FormatInvariant("Provider: {0} ({1})", entry.providerId, entry.userId));
    auto unlink = AnswerOf(AuthClient::Unlink(InfoOf(net).providerId), "Credentials successfully unlinked from user",
                           "UnlinkAsync encountered an error: ");
    const SignInAnswer answer = co_await unlink;
    // After a failed unlinking nothing else is touched: the provider's client is signed out only
    // once the account has let go of it.
    if (!answer.user) co_return;
    if (BrowserSignIn* client = BrowserClientOf(net)) client->SignOut();
    AccountLink::FollowUser();
}

void SignInService::ForceSignOut() {
    _googleAuth.SignOut();
    _facebookAuth.SignOut();
    AuthClient::SignOut();
    AccountLink::FollowUser();
}

Task<DeleteAccountResult> SignInService::DeleteCurrentAccountAsync() {
    if (!Device::IsOnline()) co_return DeleteAccountResult::Offline;
    if (!AccountLink::SignedInUser()) co_return DeleteAccountResult::NotSignedIn;
    CloudSaveService& cloudSave = *GameServices::Get<CloudSaveService>();
    // Uploads pause before the copy is deleted, or one of them could put it back before the
    // account is gone. From here on, a result other than Success passes
    // `ResumeWritesAfterFailedDeletion` at the end.
    auto pause = cloudSave.PauseForAccountDeletion();
    co_await pause;
    auto remote = cloudSave.DeleteRemoteSaveAsync();
    const bool isCopyGone = co_await remote;
    auto result = DeleteAccountResult::Failed;
    if (isCopyGone) {
        try {
            auto deletion = AuthClient::DeleteUser();
            co_await deletion;
            cloudSave.MarkRemoteAccountDeleted();
            ForceSignOut();
            co_return DeleteAccountResult::Success;
        } catch (const std::exception& error) {
            if (CloudError::Has(error, CloudError::Code::RequiresRecentLogin)) {
                // The account still exists here; the caller can have the player re-authenticate
                // and then ask for the deletion again.
                result = DeleteAccountResult::NeedsReauth;
            } else {
                Log::Warning(std::string("DeleteAsync failed: ") + error.what());
            }
        }
    }
    cloudSave.ResumeWritesAfterFailedDeletion();
    co_return result;
}

std::string SignInService::GenerateRandomString(std::size_t length) {
    constexpr std::string_view Alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
    if (length == 0) throw std::invalid_argument("Expected nonce to have positive length");
    std::string nonce;
    // The alphabet has 64 characters, so byte values 0 to 63 pick one and the rest are thrown
    // away, which keeps the characters equally likely. About 4 of 16 bytes are used, so 32
    // characters take some 8 rounds.
    while (nonce.size() < length) {
        for (const char byte : SecureRandomBytes(16)) {
            // `char` may be signed; without the cast a byte such as 200 could become a negative
            // number.
            const auto index = static_cast<unsigned char>(byte);
            if (index < Alphabet.size() && nonce.size() < length) nonce += Alphabet[index];
        }
    }
    return nonce;
}

}  // namespace Korvane::Services
