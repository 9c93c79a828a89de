#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Names.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

class Wait;

/// How the player pays for a speed-up.
enum class SpendMode { Reward = 0, Ticket = 1 };

/// Something that the player gets for tickets or, when he has too few, for an advert. A view hands it to its reward
/// button in `Redraw`, and that is all:
///
///     _extend->SetOffer({.placement = "RewardedBusFCExtendContract",
///                        .ticketPlacement = "BusFCExtendContract",
///                        .isPossible = [contract] { return !contract->IsExtended(); },
///                        .grant = [contract] { return contract->Extend(); }});
///
/// The functions hold the object that the reward is for, never `this`: when the advert ends, the screen or the cell may
/// show another one, or none.
struct RewardOffer {
    static constexpr int AdvertOnly = -1;

    /// Of the advert. An offer without one offers nothing.
    std::string placement = {};
    /// What the tickets are noted under, if not the same.
    std::string ticketPlacement = {};
    int tickets = 1;
    /// Asked in each frame, before paying, and again when the advert has ended. Without it: always.
    std::function<bool()> isPossible = {};
    /// Saves the reward in one commit with the tickets, as the `write` of `Wallet::UseTickets`; false undoes both.
    std::function<bool()> grant = {};
    /// After that commit: analytics, and rewards that have no row.
    std::function<void()> afterwards = {};
    /// A question that comes before tickets or advert are taken. It calls `pay` when the player agrees.
    std::function<void(std::function<void()> pay)> ask = {};
    /// Tells it from what the same button offered before: the next match has another number than this one.
    std::int64_t number = 0;
    /// What the reward must not come too late for. In the last minutes before it only tickets pay: an advert could run
    /// across it.
    UtcTime deadline = UtcTime::MaxValue();
    /// The button stays while there is no advert.
    bool staysWithoutAdvert = false;
    /// The button keeps its place, but is off, while only the advert is missing: something else would come to lie
    /// there.
    bool keepsPlace = false;

    /// Finishes the period of the wait that runs now, and costs nothing once its time is up:
    /// `_skip->SetOffer(RewardOffer::ToSkip(taxi->Upgrade()))`.
    static RewardOffer ToSkip(Wait& wait);

    bool IsPossible() const { return !placement.empty() && (!isPossible || isPossible()); }
    /// Tickets, whenever the player has enough.
    SpendMode Mode() const;
    /// Possible, and tickets or an advert can pay for it now.
    bool IsAvailable() const;
    /// It keeps its place, until an advert can pay again.
    bool IsWaiting() const;
    /// What a tap does. Tickets give the reward at once, an advert in the frame after it was watched.
    void Take() const;

    /// The save was replaced: adverts that still run were for things that are gone.
    static void DropRunningAdverts();
};

}  // namespace Korvane::Tessivar::Game
