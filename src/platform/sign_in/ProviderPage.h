#pragma once

#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "platform/base/Behaviour.h"

namespace Platform {

/// What stands in for the page on which a provider asks who the player is. On a desktop it is a window of the game,
/// which opens on `Requested` and calls `Answer`; any name is an account.
class ProviderPage {
public:
    /// The name, or nothing when the player gave up. A page that is still open counts as given up.
    static Task<std::optional<std::string>> Ask(std::string providerId);
    /// The next page of this provider suggests no account.
    static void ForgetAccount(const std::string& providerId);
    /// Whether a page comes up at all.
    static void SetBehaviour(Behaviour behaviour);

    static Event<>& Requested();
    /// Of the open page.
    static const std::string& ProviderId();
    static std::string SuggestedAccount();
    static void Answer(std::optional<std::string> account);
};

/// The codes and tokens of the providers' stand-ins: an account, and the digest of a secret that only he who asked for
/// it has, if he gave one.
struct ProviderToken {
    std::string account;
    std::string digest = {};

    static std::optional<ProviderToken> Read(const std::string& text);
    std::string ToText() const;
    bool IsFor(const std::string& secret) const;
};

}  // namespace Platform
