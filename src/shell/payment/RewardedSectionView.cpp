/*
 * Gives the offer to the reward button and fits the parts around it to how it can be paid: the
 * ticket balance while tickets pay, otherwise, online and if the settings allow it, the button to
 * buy tickets.
 */
#include "shell/payment/RewardedSectionView.h"

#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RewardedSectionView);

void RewardedSectionView::Bind(Binder& find) {
    find("rewardButton", _button);
    find("ticketsBalanceSection", _ticketsBalanceSection);
    find("buyTickets", _buyTicketsButton);
}

void RewardedSectionView::SetOffer(RewardOffer offer) {
    // Asked before the move, which hands the offer's functions to the button.
    const bool isPossible = offer.IsPossible();
    _button->SetOffer(std::move(offer));
    Object().SetActive(isPossible);
}

void RewardedSectionView::Follow() {
    RedrawOn(_button->OnOfferChanged, Device::ReachabilityChanged());
}

void RewardedSectionView::Redraw() {
    const bool canTicketsPay = _button->GetSpendMode() == SpendMode::Ticket;
    _ticketsBalanceSection->SetActive(canTicketsPay);
    _buyTicketsButton->SetActive(!canTicketsPay && Device::IsOnline() &&
                                 SettingsContainer::Instance->enableBuyTicketsButton);
}

}  // namespace Korvane::Tessivar::Game
