#include "shell/badges/BottomBarNotifyController.h"

#include <algorithm>

#include "business/framework/IBusiness.h"
#include "business/framework/TaxRegular.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/windows/GameScene.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BottomBarNotifyController);

void BottomBarNotifyController::Bind(Binder& find) {
    find("investments/badge", investNotify);
    find("businesses/badge", businessNotify);
    find("earnings/badge", earningsNotify);
    find("items/badge", itemsNotify);
    find("profile/badge", profileNotify);
    // Nothing is new behind a tab that opens later.
    const NotifyObject* badges[] = {investNotify, businessNotify, earningsNotify, itemsNotify, profileNotify};
    for (std::size_t tab = 0; tab < GameScene::TabCount; ++tab)
        badges[tab]->Object().SetActive(GameScene::HasScreen(static_cast<GameTab>(tab)));
}

void BottomBarNotifyController::OnShown() {
    if (!BalanceCounter::Instance || !BalanceCounter::Instance->NotifyContainer) return;
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnBalanceChanged.Subscribe(this, &BottomBarNotifyController::SetupNotifies);
    economy.OnInvestmentUpdated.Subscribe(this, &BottomBarNotifyController::SetupInvestNotify);
    economy.OnItemsUpdated.Subscribe(this, &BottomBarNotifyController::SetupItemsNotify);
    // TODO(business): list the entries of the mergers in the economy, once; take them back when this is destroyed.
    economy.OnBusinessesUpdated.Subscribe(this, &BottomBarNotifyController::SetupBusinessNotify);
    economy.OnEarningsUpdated.Subscribe(this, &BottomBarNotifyController::SetupEarningsNotify);
    economy.OnDatabaseCleared.Subscribe(this, &BottomBarNotifyController::SetupNotifies);
    economy.OnProfileUpdated.Subscribe(this, &BottomBarNotifyController::SetupProfileNotify);
    SetupNotifies();
}

void BottomBarNotifyController::OnHidden() {
    if (!BalanceCounter::Instance) return;
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnBalanceChanged.Unsubscribe(this, &BottomBarNotifyController::SetupNotifies);
    economy.OnInvestmentUpdated.Unsubscribe(this, &BottomBarNotifyController::SetupInvestNotify);
    economy.OnItemsUpdated.Unsubscribe(this, &BottomBarNotifyController::SetupItemsNotify);
    economy.OnBusinessesUpdated.Unsubscribe(this, &BottomBarNotifyController::SetupBusinessNotify);
    economy.OnEarningsUpdated.Unsubscribe(this, &BottomBarNotifyController::SetupEarningsNotify);
    economy.OnDatabaseCleared.Unsubscribe(this, &BottomBarNotifyController::SetupNotifies);
    economy.OnProfileUpdated.Unsubscribe(this, &BottomBarNotifyController::SetupProfileNotify);
}

void BottomBarNotifyController::SetupNotifies() {
    SetupInvestNotify();
    SetupBusinessNotify();
    SetupEarningsNotify();
    SetupItemsNotify();
    SetupProfileNotify();
}

void BottomBarNotifyController::SetupInvestNotify() {
    investNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetInvestNotifyStatus());
}
void BottomBarNotifyController::SetupBusinessNotify() {
    businessNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetTotalBusinessesNotifyStatus());
}
void BottomBarNotifyController::SetupItemsNotify() {
    itemsNotify->ShowNotifyStatus(BalanceCounter::Instance->NotifyContainer->GetItemsNotifyStatus());
}

void BottomBarNotifyController::SetupEarningsNotify() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    NotifyInfo levels;
    if (const auto& clicker = economy.ClickerHandler) {
        levels = {economy.Balance >= clicker->UpgradeLevelPrice(), clicker->GetAvailableLevels(), false};
    }
    earningsNotify->ShowNotifyStatus(levels + economy.NotifyContainer->GetTotalCardsNotifyStatus());
}

void BottomBarNotifyController::SetupProfileNotify() {
    const NotifyInfo taxes = GetTotalLowTimeLeftTaxes() >= 1 ? NotifyInfo{true, 1, false} : NotifyInfo();
    profileNotify->ShowNotifyStatus(
        (taxes + BalanceCounter::Instance->NotifyContainer->GetForbesNotifyInfo()).SetOneNotifyCount());
}

int BottomBarNotifyController::GetTotalLowTimeLeftTaxes() {
    constexpr TimeSpan Long = TimeSpan::FromHours(60);
    if (!SettingsContainer::IncludingTaxSystem()) return 0;
    // TODO(markets): and the stocks and the real estate.
    const auto businesses = BalanceCounter::Instance->GetBusinessList();
    return static_cast<int>(std::count_if(businesses.begin(), businesses.end(), [&](const auto& business) {
        const auto* tax = dynamic_cast<const Taxes::TaxRegular*>(business->Tax());
        return tax && Clock::UtcNow() - tax->GetLastPaymentTime() > Long;
    }));
}

}  // namespace Korvane::Tessivar::Game
