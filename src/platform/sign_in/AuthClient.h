#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/cloud/CloudServer.h"

namespace Platform {

namespace ProviderIds {
inline constexpr const char* PlayGames = "playgames.google.com";
inline constexpr const char* Facebook = "facebook.com";
inline constexpr const char* Google = "google.com";
inline constexpr const char* Apple = "apple.com";
/// The entry that every account has of its own.
inline constexpr const char* Firebase = "firebase";
}  // namespace ProviderIds

/// What a provider gives as proof of who the player is. Never log it.
struct Credential {
    std::string providerId;
    std::string idToken = {};
    /// Of Play Games: the code for the server.
    std::string accessToken = {};
    /// Of Apple: what the digest in the token was made from.
    std::string rawNonce = {};
};

struct ProviderEntry {
    std::string providerId;
    /// At that provider.
    std::string userId;
};

struct AuthUser {
    std::string userId;
    std::string displayName;
    bool isAnonymous = false;
    /// The account's own entry, then one for each linked provider.
    std::vector<ProviderEntry> providerData;
};

/// Firebase Authentication. The user stays signed in from one run to the next. Failures are `CloudError`s.
class AuthClient {
public:
    /// `DeleteUser` needs a sign-in or re-authentication that is no older than this.
    static constexpr TimeSpan RecentLogin = TimeSpan::FromMinutes(5);

    static std::optional<AuthUser> CurrentUser();

    /// To the account that has this credential, or to a new one.
    static Task<AuthUser> SignIn(Credential credential);
    static void SignOut();

    // Of the current user.
    static Task<AuthUser> Link(Credential credential);
    static Task<AuthUser> Unlink(std::string providerId);
    static Task<AuthUser> Reauthenticate(Credential credential);
    static Task<> DeleteUser();

    /// For the stand-in of the storage: the current user's id, if the server still knows him. Throws otherwise.
    static std::string VerifiedUserId();
};

}  // namespace Platform
