/*
 * Signs players in to accounts that lie in a JSON file in the cloud server's folder, and keeps the
 * session of this device in a second file. Sign-in, linking, unlinking and re-authentication go
 * through `Ask`, which reaches the server, lets a lambda change the accounts, stores them and then
 * replaces the session on disk and in memory. Deletion takes its own path, since it leaves no
 * session to keep. `CurrentUser` is built from the session in memory alone, while `VerifiedUserId`
 * also checks it against the accounts.
 */
#include "platform/sign_in/AuthClient.h"

#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"
#include "platform/base/PerRun.h"
#include "platform/base/Secrets.h"
#include "platform/sign_in/ProviderPage.h"

namespace Platform {
namespace {

using Code = CloudError::Code;
using Json = nlohmann::json;

/// The player's name at each provider.
using Names = std::map<std::string, std::string>;
/// By their ids.
using Accounts = std::map<std::string, Names>;

struct Session {
    std::string userId;
    Names names;
    std::int64_t signedInAt = 0;
};
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Session, userId, names, signedInAt)

template <class Content>
Content ReadOrEmpty(const std::string& file) {
    // Text that does not parse, or JSON that lacks a field of the type, gives a default value
    // instead of an error.
    try {
        return Json::parse(Files::Read(file).value_or("")).get<Content>();
    } catch (const Json::exception&) {
        return {};
    }
}

std::string AccountsFile() {
    return CloudServer::Folder() + "/accounts.json";
}
Accounts ReadAccounts() {
    return ReadOrEmpty<Accounts>(AccountsFile());
}
void WriteAccounts(const Accounts& accounts) {
    CloudServer::Store(AccountsFile(), Json(accounts).dump(4));
}

std::string SessionFile() {
    return Device::DataFolder() + "/services/auth_session.json";
}
Session& Current() {
    static PerRun<Session> session;
    return *session.Share([] { return std::make_shared<Session>(ReadOrEmpty<Session>(SessionFile())); });
}

std::string NameIn(const Credential& credential) {
    // The id token goes first and the access token counts only without one. `IsFor` then compares
    // the digest in the token with that of the raw nonce.
    const auto token = ProviderToken::Read(credential.idToken.empty() ? credential.accessToken : credential.idToken);
    if (!token || !token->IsFor(credential.rawNonce))
        throw CloudError(Code::InvalidCredential, "the credential is not valid");
    return token->account;
}

/// Empty when no account has the credential.
std::string OwnerOf(const Credential& credential, const Accounts& accounts) {
    const std::string name = NameIn(credential);
    for (const auto& [userId, names] : accounts) {
        const auto found = names.find(credential.providerId);
        if (found != names.end() && found->second == name) return userId;
    }
    return {};
}

std::int64_t Now() {
    return ToUnixMilliseconds(Clock::UtcNow());
}

/// The server changes its accounts and tells the session that holds from now on; then the device keeps that.
Task<AuthUser> Ask(CloudCall call, std::function<Session(Accounts&)> serve) {
    // The accounts are read only after the wait, so `serve` sees what other calls stored
    // meanwhile. When `serve` throws, neither the accounts nor the session change.
    auto way = CloudServer::Reach(call);
    co_await way;
    Accounts accounts = ReadAccounts();
    Session session = serve(accounts);
    // The names come from the changed accounts, whatever `serve` put there, so its session may
    // leave them empty. The user id must have an account by now, or `at` throws.
    session.names = accounts.at(session.userId);
    WriteAccounts(accounts);
    co_await CloudServer::Return();
    Files::Write(SessionFile(), Json(session).dump());
    Current() = session;
    co_return *AuthClient::CurrentUser();
}

}  // namespace

std::optional<AuthUser> AuthClient::CurrentUser() {
    const Session& session = Current();
    if (session.userId.empty()) return std::nullopt;
    AuthUser user{.userId = session.userId, .providerData = {{ProviderIds::Firebase, session.userId}}};
    // The map is sorted by provider id, so with "Ann" at apple.com and "Bob" at google.com the
    // display name is "Ann".
    for (const auto& [providerId, name] : session.names) {
        user.providerData.push_back({providerId, name});
        if (user.displayName.empty()) user.displayName = name;
    }
    return user;
}

std::string AuthClient::VerifiedUserId() {
    if (!ReadAccounts().contains(Current().userId)) throw CloudError(Code::NotAuthenticated, "there is no such user");
    return Current().userId;
}

Task<AuthUser> AuthClient::SignIn(Credential credential) {
    return Ask(CloudCall::SignIn, [credential](Accounts& accounts) {
        std::string userId = OwnerOf(credential, accounts);
        // An unknown credential opens an account under a new random id; a known one leads back to
        // its owner.
        if (userId.empty()) userId = RandomToken();
        accounts[userId][credential.providerId] = NameIn(credential);
        return Session{userId, {}, Now()};
    });
}

void AuthClient::SignOut() {
    Current() = {};
    std::error_code ignored;
    // With the error code, a file that is not there does not throw. The accounts stay, so the same
    // credential finds its account again.
    std::filesystem::remove(SessionFile(), ignored);
}

Task<AuthUser> AuthClient::Link(Credential credential) {
    return Ask(CloudCall::Link, [credential](Accounts& accounts) {
        const std::string userId = VerifiedUserId();
        if (!OwnerOf(credential, accounts).empty())
            throw CloudError(Code::CredentialAlreadyInUse, "the credential has an account");
        // `emplace` does not overwrite: an account with "Ann" at google.com refuses "Bob" there,
        // and the throw keeps `Ask` from storing anything.
        if (!accounts[userId].emplace(credential.providerId, NameIn(credential)).second)
            throw CloudError(Code::Unknown, "the provider is linked already");
        // Keeps the old `signedInAt`, so linking does not count as a recent login.
        return Current();
    });
}

Task<AuthUser> AuthClient::Unlink(std::string providerId) {
    return Ask(CloudCall::Unlink, [providerId](Accounts& accounts) {
        accounts[VerifiedUserId()].erase(providerId);
        return Current();
    });
}

Task<AuthUser> AuthClient::Reauthenticate(Credential credential) {
    return Ask(CloudCall::Reauthenticate, [credential](Accounts& accounts) {
        const std::string userId = VerifiedUserId();
        if (OwnerOf(credential, accounts) != userId)
            throw CloudError(Code::InvalidCredential, "the credential is not this user's");
        // The new time is the point of this call: it opens the span in which `DeleteUser` is
        // allowed.
        return Session{userId, {}, Now()};
    });
}

Task<> AuthClient::DeleteUser() {
    auto way = CloudServer::Reach(CloudCall::DeleteUser);
    co_await way;
    const std::string userId = VerifiedUserId();
    // Signed in at 12:00:00, the user can be deleted until 12:05:00 inclusive; after that this
    // throws before any account is touched.
    if (Clock::UtcNow() - FromUnixMilliseconds(Current().signedInAt) > RecentLogin)
        throw CloudError(Code::RequiresRecentLogin, "the user must sign in again");
    Accounts accounts = ReadAccounts();
    accounts.erase(userId);
    WriteAccounts(accounts);
    co_await CloudServer::Return();
    SignOut();
}

}  // namespace Platform
