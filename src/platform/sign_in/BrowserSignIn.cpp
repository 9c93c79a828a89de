/*
 * Runs a sign-in through a browser page and trades the redirect that comes back for tokens.
 * `Visit` makes up a state and a verifier and opens the page; its answer is raised as an app link,
 * and `OnRedirect` completes the visit if the state fits. `Redeem` then uses up the pending pair
 * and checks the code against the verifier. A saved pair lets a later run do the same with the
 * address that launched it, through `CanResume` and `Resume`.
 */
#include "platform/sign_in/BrowserSignIn.h"

#include <sstream>

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "platform/base/Secrets.h"
#include "platform/cloud/CloudServer.h"
#include "platform/device/AppLinks.h"
#include "platform/sign_in/ProviderPage.h"

namespace Platform {
namespace {

std::string ParameterOf(const std::string& address, const std::string& name) {
    // Without a question mark, `npos + 1` is 0 and the whole address is searched. From
    // "x?state=ab&code=cd", the name "code" gives "cd".
    std::istringstream query(address.substr(address.find('?') + 1));
    for (std::string pair; std::getline(query, pair, '&');) {
        if (pair.starts_with(name + "=")) return pair.substr(name.size() + 1);
    }
    return {};
}

}  // namespace

BrowserSignIn::BrowserSignIn(std::string providerId) : _providerId(std::move(providerId)) {
    std::istringstream saved(Preferences::GetString(PendingKey()));
    // Both words must be there, or nothing is pending. They are the pair that `Visit` saved in an
    // earlier run.
    if (Authorisation pending; saved >> pending.state >> pending.verifier) _pending = pending;
    AppLinks::Received().Subscribe(this, &BrowserSignIn::OnRedirect);
}

Task<std::string> BrowserSignIn::Visit(bool canResume) {
    // Whoever still waits for an earlier visit is released first; the new state then makes that
    // visit's redirects worthless.
    _redirect.TrySetCancelled();
    _redirect = {};
    _pending = Authorisation{RandomToken(), RandomToken()};
    // A visit that cannot resume overwrites the saved pair too, so that no older one is taken up
    // in the next run.
    Preferences::SetString(PendingKey(), canResume ? _pending->state + " " + _pending->verifier : "");
    Preferences::Save();
    auto redirect = _redirect.Task();
    Browse().Forget();
    co_return co_await redirect;
}

bool BrowserSignIn::CanResume() const {
    return IsAwaited(AppLinks::LaunchAddress());
}

Task<std::optional<TokenResponse>> BrowserSignIn::Resume() {
    return Redeem(AppLinks::LaunchAddress());
}

void BrowserSignIn::SignOut() {
    ProviderPage::ForgetAccount(_providerId);
}

Task<> BrowserSignIn::Browse() {
    // A copy, because a later `Visit` replaces the member. Without the check below, the answer of
    // an old page would be sent with the new visit's state.
    const TaskSource<std::string> redirect = _redirect;
    try {
        auto page = ProviderPage::Ask(_providerId);
        const std::optional<std::string> account = co_await page;
        if (!redirect.IsCompleted()) AppLinks::Received().Raise(RedirectFor(account));
    } catch (...) {
        redirect.TrySetError(std::current_exception());
    }
}

std::string BrowserSignIn::RedirectFor(const std::optional<std::string>& account) const {
    const Authorisation& pending = _pending.value();
    const std::string address = RedirectAddress() + "state=" + pending.state;
    if (!account) return address + "&error=access_denied";
    // The code carries only the digest of the verifier; `Redeem` must hold the verifier itself.
    // Without a pending visit, `value` above throws.
    return address + "&code=" + ProviderToken{*account, ToHex(Sha256(pending.verifier))}.ToText();
}

bool BrowserSignIn::IsAwaited(const std::string& address) const {
    return _pending && address.starts_with(RedirectAddress()) && ParameterOf(address, "state") == _pending->state;
}

void BrowserSignIn::OnRedirect(const std::string& address) {
    if (IsAwaited(address)) {
        // Completes a copy, in case whoever waits starts another visit and replaces the member.
        TaskSource(_redirect).TrySetResult(address);
    } else if (address.starts_with(RedirectAddress())) {
        Log::Warning("A redirect that belongs to no sign-in was ignored");
    }
}

Task<std::optional<TokenResponse>> BrowserSignIn::Redeem(std::string address) {
    if (!IsAwaited(address)) throw std::runtime_error("no sign-in waits for this redirect");
    // Taken before the first wait, so a second call with the same address throws above.
    const std::string verifier = std::exchange(_pending, std::nullopt)->verifier;
    Preferences::DeleteKey(PendingKey());
    Preferences::Save();
    const std::optional<ProviderToken> code = ProviderToken::Read(ParameterOf(address, "code"));
    if (!code) co_return std::nullopt;
    auto way = CloudServer::Reach(CloudCall::GetTokens);
    co_await way;
    if (!code->IsFor(verifier)) throw CloudError(CloudError::Code::InvalidCredential, "the code is not valid");
    co_await CloudServer::Return();
    const std::string token = ProviderToken{code->account}.ToText();
    co_return TokenResponse{token, token};
}

std::string BrowserSignIn::RedirectAddress() const {
    return "tradevanta://sign-in/" + _providerId + "?";
}

std::string BrowserSignIn::PendingKey() const {
    return "pending_authorisation_" + _providerId;
}

}  // namespace Platform
