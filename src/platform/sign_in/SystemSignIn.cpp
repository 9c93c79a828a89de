/*
 * Gets accounts from `ProviderPage` for Play Games and Apple and wraps them as provider tokens.
 */
#include "platform/sign_in/SystemSignIn.h"

#include "platform/base/Secrets.h"
#include "platform/sign_in/AuthClient.h"
#include "platform/sign_in/ProviderPage.h"

namespace Platform {

Task<bool> PlayGamesClient::Authenticate() {
    // A failed or abandoned attempt must not leave the account of an earlier one.
    _account.reset();
    auto page = ProviderPage::Ask(ProviderIds::PlayGames);
    try {
        _account = co_await page;
    } catch (const std::exception&) {
        // Play Games tells only whether it worked.
    }
    co_return _account.has_value();
}

Task<std::string> PlayGamesClient::RequestServerSideAccess() const {
    // Needs a successful `Authenticate` before it; otherwise `value` throws before the server is
    // called.
    const std::string code = ProviderToken{_account.value()}.ToText();
    auto way = CloudServer::Reach(CloudCall::GetTokens);
    co_await way;
    co_return code;
}

Task<std::optional<AppleIdCredential>> AppleSignIn::LoginWithAppleId(std::string nonceDigest) {
    auto page = ProviderPage::Ask(ProviderIds::Apple);
    const std::optional<std::string> account = co_await page;
    if (!account) co_return std::nullopt;
    // The digest goes in as it is. For `AuthClient` to accept the token, it must be the hex
    // SHA-256 of the credential's raw nonce.
    const ProviderToken token{*account, nonceDigest};
    co_return AppleIdCredential{token.ToText(), RandomToken()};
}

}  // namespace Platform
