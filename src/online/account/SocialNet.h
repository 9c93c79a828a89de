#pragma once

#include <array>
#include <string_view>

#include "platform/sign_in/AuthClient.h"

namespace Korvane::Services {

enum class SocialNet { PlayServiceGameCenter, Facebook, Google, Apple };

/// A provider with which a player signs in.
struct SocialNetInfo {
    SocialNet net;
    const char* name;
    /// In the names of events.
    const char* word;
    const char* providerId;
    /// The device has this preference, with the account's id, while the provider is linked.
    const char* preferenceKey;

    /// Whether an entry of an account is this provider's.
    bool Recognises(std::string_view id) const {
        const bool isGameCenter = id == "gamecenter.com" || id == "gc.apple.com";
        return id == providerId || (isGameCenter && net == SocialNet::PlayServiceGameCenter);
    }
};

inline constexpr std::array<SocialNetInfo, 4> SocialNets{{
    {SocialNet::PlayServiceGameCenter, "Play Games", "playservices", Platform::ProviderIds::PlayGames,
     "PlayServiceGameCenterLoginID"},
    {SocialNet::Facebook, "Facebook", "fb", Platform::ProviderIds::Facebook, "FacebookLoginID"},
    {SocialNet::Google, "Google", "google", Platform::ProviderIds::Google, "GoogleLoginID"},
    {SocialNet::Apple, "Apple", "appleid", Platform::ProviderIds::Apple, "AppleLoginID"},
}};

constexpr const SocialNetInfo& InfoOf(SocialNet net) {
    return SocialNets[static_cast<std::size_t>(net)];
}

}  // namespace Korvane::Services
