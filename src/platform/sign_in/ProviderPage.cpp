/*
 * Holds the one page on which a player names an account, and the text form of provider tokens.
 * `Ask` publishes the provider, raises `Requested` and waits until `Answer` completes the shared
 * source. An account that was given is kept in the preferences as the suggestion for that
 * provider's next page.
 */
#include "platform/sign_in/ProviderPage.h"

#include "engine/storage/Preferences.h"
#include "platform/base/PerRun.h"
#include "platform/base/Secrets.h"
#include "platform/content/StorageClient.h"

namespace Platform {
namespace {

struct State {
    Behaviour behaviour = Behaviour::Answer;
    Event<> requested;
    std::string providerId;
    TaskSource<std::optional<std::string>> answer;
};

State& Shared() {
    static PerRun<State> state;
    return state.Get();
}

std::string AccountKey(const std::string& providerId) {
    return "provider_account_" + providerId;
}

}  // namespace

Task<std::optional<std::string>> ProviderPage::Ask(std::string providerId) {
    auto opening = Respond(Shared().behaviour, "the provider is not available");
    co_await opening;
    // Ends a page that is still open before its provider and source are replaced, or its caller
    // would wait on.
    Answer(std::nullopt);
    Shared().providerId = providerId;
    Shared().answer = {};
    // Taken before the event, since a listener may answer at once, and a later `Ask` replaces the
    // shared source.
    auto answer = Shared().answer.Task();
    Shared().requested.Raise();
    const std::optional<std::string> account = co_await answer;
    if (account) Preferences::SetString(AccountKey(providerId), *account);
    auto closing = Respond(Behaviour::Answer, {});
    co_await closing;
    co_return account;
}

void ProviderPage::ForgetAccount(const std::string& providerId) {
    Preferences::DeleteKey(AccountKey(providerId));
}

void ProviderPage::SetBehaviour(Behaviour behaviour) {
    Shared().behaviour = behaviour;
}

Event<>& ProviderPage::Requested() {
    return Shared().requested;
}

const std::string& ProviderPage::ProviderId() {
    return Shared().providerId;
}

std::string ProviderPage::SuggestedAccount() {
    return Preferences::GetString(AccountKey(ProviderId()));
}

void ProviderPage::Answer(std::optional<std::string> account) {
    Shared().answer.TrySetResult(std::move(account));
}

std::optional<ProviderToken> ProviderToken::Read(const std::string& text) {
    // Splits at the last dot, as the account may hold dots itself: "ann.lee.3f" is the account
    // "ann.lee" with the digest "3f". Text without a dot, or with nothing before it, is no token.
    const std::size_t end = text.rfind('.');
    if (end == 0 || end == std::string::npos) return std::nullopt;
    return ProviderToken{UnescapeFromUrl(text.substr(0, end)), text.substr(end + 1)};
}

std::string ProviderToken::ToText() const {
    return EscapeForUrl(account) + "." + digest;
}

bool ProviderToken::IsFor(const std::string& secret) const {
    return digest == (secret.empty() ? "" : ToHex(Sha256(secret)));
}

}  // namespace Platform
