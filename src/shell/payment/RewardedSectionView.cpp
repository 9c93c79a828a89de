#include "shell/payment/RewardedSectionView.h"

#include "core/BalanceCounter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/windows/OpensLater.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RewardedSectionView);

void RewardedSectionView::Bind(Binder& find) {
    find("rewardButton", _skipExpandTime);
    find("ticketsBalanceSection", _ticketsBalanceSection);
    find("buyTickets", _buyTicketsButton);
    // TODO(shop): open the ticket packs.
    _buyTicketsButton->Get<Button>()->Clicked().Subscribe(&TellThatItOpensLater);
}

void RewardedSectionView::OnShown() {
    BalanceCounter::Instance->OnTicketsBalanceChanged.Subscribe(this, &RewardedSectionView::SetRewardButtonMode);
    Device::ReachabilityChanged().Subscribe(this, &RewardedSectionView::UpdateBuyTicketsButtonActive);
    Setup(_ticketPrice);
}

void RewardedSectionView::OnHidden() {
    if (BalanceCounter::Instance) {
        BalanceCounter::Instance->OnTicketsBalanceChanged.Unsubscribe(this, &RewardedSectionView::SetRewardButtonMode);
    }
    Device::ReachabilityChanged().Unsubscribe(this, &RewardedSectionView::UpdateBuyTicketsButtonActive);
}

void RewardedSectionView::Setup(int ticketPrice) {
    _ticketPrice = ticketPrice;
    _skipExpandTime->SetTicketPrice(ticketPrice);
    SetRewardButtonMode(BalanceCounter::Instance->TicketsBalance);
}

void RewardedSectionView::SetRewardButtonMode(int ticketBalance) {
    const bool canTicketsPay = _ticketPrice >= 0 && ticketBalance >= _ticketPrice;
    _skipExpandTime->SetSpendMode(canTicketsPay ? SpendMode::Ticket : SpendMode::Reward);
    _ticketsBalanceSection->SetActive(canTicketsPay);
    UpdateBuyTicketsButtonActive();
}

void RewardedSectionView::UpdateBuyTicketsButtonActive() {
    _buyTicketsButton->SetActive(Device::IsOnline() && _skipExpandTime->GetSpendMode() == SpendMode::Reward &&
                                 SettingsContainer::Instance->enableBuyTicketsButton);
}

void RewardedSectionView::SetRewardButtonActive(bool needActivate) {
    _skipExpandTime->Object().SetActive(needActivate);
}

void RewardedSectionView::SetColor(const ThemeColour& color) {
    GetBox().SetKind(color);
}

}  // namespace Korvane::Tessivar::Game
