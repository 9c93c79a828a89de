#pragma once

#include <optional>
#include <string>

#include "engine/base/Subscriber.h"
#include "platform/base/Behaviour.h"

namespace Platform {

struct TokenResponse {
    std::string idToken;
    std::string accessToken;
};

/// Signs in with a provider in the browser, which comes back through a redirect (see `AppLinks`). A redirect counts
/// once, and only with the state that this client made up and saved when it opened the browser.
class BrowserSignIn : public Subscriber {
public:
    explicit BrowserSignIn(std::string providerId);

    /// Opens the browser and tells the redirect with which it comes back. A visit that `canResume` outlives the game,
    /// which the system may end while the browser is in front.
    Task<std::string> Visit(bool canResume);
    /// What the redirect stands for; nothing when the player gave up.
    Task<std::optional<TokenResponse>> Redeem(std::string address);
    /// This run was started by the redirect of such a visit.
    bool CanResume() const;
    Task<std::optional<TokenResponse>> Resume();
    /// Forgets the account; the access that the player gave stays.
    void SignOut();

    /// For the stand-in of the browser: where the provider sends it when the player has named this account, or none.
    std::string RedirectFor(const std::optional<std::string>& account) const;

private:
    struct Authorisation {
        std::string state;
        /// Proves to the provider that the code is redeemed by whoever asked for it.
        std::string verifier;
    };

    Task<> Browse();
    bool IsAwaited(const std::string& address) const;
    void OnRedirect(const std::string& address);
    std::string RedirectAddress() const;
    std::string PendingKey() const;

    std::string _providerId;
    std::optional<Authorisation> _pending;
    TaskSource<std::string> _redirect;
};

}  // namespace Platform
