#include "shell/payment/RewardButtonView.h"

#include <stdexcept>

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(RewardButtonView);

void RewardButtonView::Bind(Binder& find) {
    find("face", _face);
    find("price", _ticketPrice);
    Get<Button>()->Clicked().Subscribe(this, &RewardButtonView::OnButtonClickedInvoke);
    ShowFace();
}

void RewardButtonView::SetSpendMode(SpendMode mode) {
    if (mode != SpendMode::Reward && mode != SpendMode::Ticket) throw std::out_of_range("mode");
    _spendMode = mode;
    ShowFace();
}

void RewardButtonView::SetTicketPrice(int price) {
    _price = price;
    ShowFace();
}

void RewardButtonView::ShowFace() {
    const bool isTicket = _spendMode == SpendMode::Ticket;
    _face->SetPicture(isTicket ? "icon_ticket" : "icon_circle_play");
    // "Ad" is a part of the sign, in every language.
    _ticketPrice->SetText(isTicket ? std::to_string(_price) : "Ad");
}

void RewardButtonView::SetButtonBackgroundColor(const ThemeColour& color) {
    GetBox().SetKind(color);
}

}  // namespace Korvane::Tessivar::Game
