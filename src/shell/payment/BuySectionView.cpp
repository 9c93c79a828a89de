#include "shell/payment/BuySectionView.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BuyButtonView);
REGISTER_COMPONENT(BuySectionView);

void BuyButtonView::Bind(Binder& find) {
    find("description", _description);
    find("topUpBalance", _topUpBalance);
    find("notify", _businessNotify);
}

void BuySectionView::Bind(Binder& find) {
    find("balanceText", _balanceText);
    find("buyButton", _buttonView);
}

void BuySectionView::SetColor(const ThemeColour& color) {
    _balanceText->SetColor(color);
    _buttonView->Button().SetFill({color, {}, {}});
}

}  // namespace Korvane::Tessivar::Game
