#pragma once

#include <optional>
#include <string>

#include "engine/base/Subscriber.h"
#include "platform/base/Behaviour.h"

// The providers that ask in a window of the phone's own.
namespace Platform {

class PlayGamesClient : public Subscriber {
public:
    /// False when the player gave up or Play Games is not there.
    Task<bool> Authenticate();
    /// A code with which a server learns who has authenticated.
    Task<std::string> RequestServerSideAccess() const;

private:
    std::optional<std::string> _account;
};

struct AppleIdCredential {
    std::string identityToken;
    std::string authorizationCode;
};

class AppleSignIn {
public:
    /// Asks for name and mail address. The token holds the digest; nothing when the player gave up.
    static Task<std::optional<AppleIdCredential>> LoginWithAppleId(std::string nonceDigest);
};

}  // namespace Platform
