/*
 * Settles how a reward is paid for, with tickets or an advert, and grants it. Take asks the
 * offer's question first if there is one, then chooses by Mode: tickets are spent together with
 * the grant, while an advert grants later, through a callback. Because time passes in between, the
 * advert's path checks again that the grant is possible and that the save is still the same.
 */
#include "shell/payment/RewardOffer.h"

#include <utility>

#include "core/BalanceCounter.h"
#include "core/Wait.h"
#include "engine/tasks/MainThread.h"
#include "engine/time/Clock.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

using Services::AdsService;
using Services::GameServices;

namespace {

/// With what the player does until he closes it.
constexpr TimeSpan LongestAdvert = TimeSpan::FromMinutes(2);

bool HasTimeForAdvert(const RewardOffer& offer) {
    // A deadline three minutes away leaves time; one of 90 seconds, or of exactly two minutes,
    // does not.
    return offer.deadline - Clock::UtcNow() > LongestAdvert;
}

/// Counts the times that the save was replaced.
int saveNumber = 0;

bool Grant(const RewardOffer& offer) {
    return !offer.grant || offer.grant();
}

void GrantForAdvert(const RewardOffer& offer) {
    // The offer may have lapsed while the advert was running.
    if (!offer.IsPossible()) return;
    const bool isSaved = Database().TryRunInTransaction([&] { return Grant(offer); });
    if (isSaved && offer.afterwards) offer.afterwards();
}

}  // namespace

RewardOffer RewardOffer::ToSkip(Wait& wait) {
    return {.placement = wait.AdvertPlacement(),
            .ticketPlacement = wait.Placement(),
            .tickets = Wait::TicketPrice,
            .isPossible = [wait = Ref<Wait>(wait)] { return wait && wait->IsRunning(); },
            .grant = wait.Skip(),
            // Its last second, which is shown as 0, ends by itself, with the next tick.
            .ask =
                [wait = Ref<Wait>(wait)](const std::function<void()>& pay) {
                    if (wait && wait->TimeLeft() >= TimeSpan::FromSeconds(1)) pay();
                },
            .number = wait.Current() ? wait.Current()->end.Ticks() : 0};
}

SpendMode RewardOffer::Mode() const {
    // A price of 3 is paid with tickets from a balance of 3 on, and with an advert below that. A
    // negative price rules tickets out.
    return tickets >= 0 && BalanceCounter::Instance->TicketsBalance >= tickets ? SpendMode::Ticket : SpendMode::Reward;
}

bool RewardOffer::IsAvailable() const {
    if (!IsPossible()) return false;
    if (staysWithoutAdvert || Mode() == SpendMode::Ticket) return true;
    const auto* ads = GameServices::Get<AdsService>();
    return ads && ads->CanShowRewarded(placement) && HasTimeForAdvert(*this);
}

bool RewardOffer::IsWaiting() const {
    const auto* ads = GameServices::Get<AdsService>();
    return keepsPlace && IsPossible() && !IsAvailable() && ads && ads->HasRewarded(placement);
}

void RewardOffer::Take() const {
    if (!IsPossible()) return;
    // What is granted may give the button another offer in place of this one.
    RewardOffer offer = *this;
    // The question is taken out of the copy, so the second Take goes on to the payment and does
    // not ask again. It also checks anew, as the answer may come late.
    if (const auto question = std::exchange(offer.ask, nullptr)) return question([offer] { offer.Take(); });
    if (Mode() == SpendMode::Ticket) {
        const std::string& notedAs = offer.ticketPlacement.empty() ? offer.placement : offer.ticketPlacement;
        // The grant is handed over and not run beforehand, and `afterwards` follows only when the
        // payment is reported as made.
        const bool isPaid = BalanceCounter::Instance->UseTickets(tickets, notedAs, [&] { return Grant(offer); });
        if (isPaid && offer.afterwards) offer.afterwards();
    } else if (auto* ads = GameServices::Get<AdsService>(); ads && HasTimeForAdvert(*this)) {
        // The number is copied when the advert starts. If that was 4 and the save is replaced
        // meanwhile, it is 5 by the time of the grant, and the reward is dropped. The comparison
        // is part of the posted call, so a replacement just before its turn counts too.
        const auto grantIfSameSave = [offer, boughtIn = saveNumber] {
            if (boughtIn == saveNumber) GrantForAdvert(offer);
        };
        ads->ShowRewarded([grantIfSameSave] { MainThread::Post(grantIfSameSave); }, offer.placement);
    }
}

void RewardOffer::DropRunningAdverts() {
    // Stops no advert: it makes the numbers held by those under way out of date, so that they
    // grant nothing.
    ++saveNumber;
}

}  // namespace Korvane::Tessivar::Game
