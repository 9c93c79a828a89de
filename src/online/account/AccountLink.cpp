#include "online/account/AccountLink.h"

#include <algorithm>
#include <charconv>

#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "platform/base/PerRun.h"

namespace Korvane::Services {
namespace {

constexpr const char* DecidedUser = "cloud_decided_user";
constexpr const char* Generation = "cloud_copy_generation";
constexpr const char* SentHash = "cloud_copy_sent_hash";
constexpr const char* CopyTicks = "cloud_copy_time";
constexpr const char* SignOutReason = "signed_out_reason";

void NoteCopyTime() {
    Preferences::SetString(CopyTicks, std::to_string(Clock::UtcNow().Ticks()));
}

}  // namespace

bool AccountLink::IsLinked() {
    return std::ranges::any_of(SocialNets, [](const SocialNetInfo& info) { return IsLinked(info.net); });
}

bool AccountLink::IsLinked(SocialNet net) {
    return Preferences::HasKey(InfoOf(net).preferenceKey);
}

Event<>& AccountLink::Changed() {
    static Platform::PerRun<Event<>> changed;
    return changed.Get();
}

std::optional<Platform::AuthUser> AccountLink::SignedInUser() {
    auto user = Platform::AuthClient::CurrentUser();
    return user && !user->isAnonymous ? user : std::nullopt;
}

std::string AccountLink::DecidedUserId() {
    const auto user = SignedInUser();
    return user && user->userId == Preferences::GetString(DecidedUser) ? user->userId : std::string();
}

void AccountLink::Decide(const std::string& generation) {
    if (const auto user = SignedInUser()) Preferences::SetString(DecidedUser, user->userId);
    Preferences::SetString(Generation, generation);
    Preferences::DeleteKey(SentHash);
    NoteCopyTime();
    FollowUser();
}

void AccountLink::Undecide() {
    Preferences::DeleteKey(DecidedUser);
    Preferences::Save();
}

void AccountLink::FollowUser() {
    const auto user = SignedInUser();
    for (const SocialNetInfo& info : SocialNets) {
        const auto isOwn = [&](const Platform::ProviderEntry& entry) { return info.Recognises(entry.providerId); };
        if (user && std::ranges::any_of(user->providerData, isOwn)) {
            Preferences::SetString(info.preferenceKey, user->userId);
        } else {
            Preferences::DeleteKey(info.preferenceKey);
        }
    }
    if (!user) {
        for (const char* key : {DecidedUser, Generation, SentHash, CopyTicks})
            Preferences::DeleteKey(key);
    }
    Preferences::Save();
    Changed().Raise();
}

void AccountLink::KeepSignOutReason(const std::string& textKey) {
    Preferences::SetString(SignOutReason, textKey);
    Preferences::Save();
}

std::string AccountLink::TakeSignOutReason() {
    const std::string textKey = Preferences::GetString(SignOutReason);
    Preferences::DeleteKey(SignOutReason);
    return textKey;
}

AccountLink::KnownCopy AccountLink::Copy() {
    return {Preferences::GetString(Generation), Preferences::GetString(SentHash)};
}

bool AccountLink::SetCopy(const KnownCopy& copy) {
    Preferences::SetString(Generation, copy.generation);
    Preferences::SetString(SentHash, copy.sentHash);
    if (copy.sentHash.empty()) NoteCopyTime();
    return Preferences::Save();
}

std::optional<UtcTime> AccountLink::CopyTime() {
    const std::string text = Preferences::GetString(CopyTicks);
    std::int64_t ticks = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), ticks);
    return read.ec == std::errc() ? std::optional(UtcTime(ticks)) : std::nullopt;
}

}  // namespace Korvane::Services
