/*
 * Fills the five badges of the bottom bar from the marks that the economy's `NotifyContainer`
 * works out, adding clicker levels to the earnings badge, and late taxes and daily rewards to the
 * profile badge. The economy's tab events ask for a redraw directly, while balance changes pass
 * through a short delay first. A redraw sets all five badges again, whichever event caused it.
 */
#include "shell/badges/BottomBarNotifyController.h"

#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "daily/DailyChallengeController.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/taxes/TaxesManager.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BottomBarNotifyController);

void BottomBarNotifyController::Bind(Binder& find) {
    find("investments/badge", _investNotify);
    find("businesses/badge", _businessNotify);
    find("earnings/badge", _earningsNotify);
    find("items/badge", _itemsNotify);
    find("profile/badge", _profileNotify);
}

void BottomBarNotifyController::Follow() {
    if (!BalanceCounter::Instance) return;
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(economy.OnInvestmentUpdated, economy.OnItemsUpdated, economy.OnBusinessesUpdated,
             economy.OnEarningsUpdated, economy.OnProfileUpdated);
    WhileShown(economy.OnBalanceChanged, &BottomBarNotifyController::RecountSoon);
}

void BottomBarNotifyController::RecountSoon() {
    // Every tap changes the balance, and counting walks through all that money can buy.
    constexpr double Seconds = 0.5;
    // The pending call is left alone, so a burst of balance changes shares one recount, which
    // comes half a second after the first change and is not pushed back by later ones.
    if (!IsInvoking("Recount")) Invoke("Recount", Seconds, [this] { MarkChanged(); });
}

void BottomBarNotifyController::Redraw() {
    // The setup methods below dereference both pointers without a test, so this has to come first.
    // `NotifierContainer::OnCreated` is what fills in the second one.
    if (!BalanceCounter::Instance || !BalanceCounter::Instance->NotifyContainer) return;
    SetupInvestNotify();
    SetupBusinessNotify();
    SetupEarningsNotify();
    SetupItemsNotify();
    SetupProfileNotify();
}

void BottomBarNotifyController::SetupInvestNotify() {
    _investNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetInvestNotifyStatus());
}
void BottomBarNotifyController::SetupBusinessNotify() {
    _businessNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetTotalBusinessesNotifyStatus());
}
void BottomBarNotifyController::SetupItemsNotify() {
    _itemsNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetItemsNotifyStatus());
}

void BottomBarNotifyController::SetupEarningsNotify() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    NotifyInfo levels;
    // Without a clicker handler `levels` stays the default, no badge, and the cards alone decide.
    if (const auto& clicker = economy.ClickerHandler) {
        levels = {economy.Balance >= clicker->UpgradeLevelPrice(), clicker->GetAvailableLevels(), false};
    }
    _earningsNotify->ShowNotifyStatus(levels + economy.NotifyContainer->GetTotalCardsNotifyStatus());
}

void BottomBarNotifyController::SetupProfileNotify() {
    const NotifyInfo taxes = GetTotalLowTimeLeftTaxes() >= 1 ? NotifyInfo{true, 1, false} : NotifyInfo();
    const NotifyInfo richList = BalanceCounter::Instance->NotifyContainer->GetForbesNotifyInfo();
    const auto& daily = DailyChallengeController::Instance;
    const int rewards = daily ? daily->NotCollectedChallenges() : 0;
    // With three late taxes and two uncollected rewards the number is 1 + 2 = 3. A rich list mark
    // adds 0 to it but turns the whole badge into the star.
    _profileNotify->ShowNotifyStatus((taxes + richList).SetOneNotifyCount() + NotifyInfo{rewards > 0, rewards, false});
}

int BottomBarNotifyController::GetTotalLowTimeLeftTaxes() {
    return BalanceCounter::Instance->GetTaxesManager().GetTotalLowTimeLeftTaxes();
}

}  // namespace Korvane::Tessivar::Game
