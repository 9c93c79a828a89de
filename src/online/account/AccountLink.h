#pragma once

#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/time/Instant.h"
#include "online/account/SocialNet.h"

namespace Korvane::Services {

/// What the device knows of the account that its save belongs to. A sign-in alone links nothing: the player has yet to
/// decide between the progress of the device and that of the cloud. Every change is on the disk when its call returns.
class AccountLink {
public:
    /// The cloud's copy as this device last wrote or took it: the only one that it may replace.
    struct KnownCopy {
        /// Empty while there is none.
        std::string generation = {};
        /// Of an upload whose answer has not come: it may have arrived.
        std::string sentHash = {};
    };

    /// With any provider.
    static bool IsLinked();
    static bool IsLinked(SocialNet net);
    /// The providers have changed.
    static Event<>& Changed();

    /// The user who is signed in and not anonymous.
    static std::optional<Platform::AuthUser> SignedInUser();
    /// His id, once he has decided; empty otherwise.
    static std::string DecidedUserId();

    /// The save is the signed-in user's from now on, and follows on this copy.
    static void Decide(const std::string& generation);
    /// He must decide anew.
    static void Undecide();
    /// Takes the providers from the signed-in user; without one nothing is left of the link.
    static void FollowUser();

    /// The game itself has signed the player out. The key of a text that tells him why is kept until somebody takes it,
    /// also in a later run.
    static void KeepSignOutReason(const std::string& textKey);
    static std::string TakeSignOutReason();

    static KnownCopy Copy();
    static bool SetCopy(const KnownCopy& copy);
    /// When the last upload arrived; before the first one, when he decided.
    static std::optional<UtcTime> CopyTime();

    AccountLink() = delete;
};

}  // namespace Korvane::Services
