/*
 * Fills the two feet from what `Show` is given: the purchase leaves paying to its buy button, the
 * sale keeps a function for the tap.
 */
#include "shell/payment/TradeFeet.h"

#include "engine/scene/ComponentTypes.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(PurchaseFoot);
REGISTER_COMPONENT(SaleFoot);

void PurchaseFoot::Bind(Binder& find) {
    find("amount", _amount);
    find("buy", _buy);
}

void PurchaseFoot::Show(const std::string& amount, BuyOffer offer) {
    _amount->SetText(MarkAmount(amount));
    _buy->SetOffer(std::move(offer));
}

void SaleFoot::Bind(Binder& find) {
    find("amount", _amount);
    find("deduction", _deduction);
    find.OnClick("sell", this, &SaleFoot::Sell);
}

void SaleFoot::Show(const std::string& amount, const std::string& deduction, std::function<void()> sell) {
    _amount->SetText(MarkAmount(amount));
    _deduction->SetText(deduction);
    // Without a deduction the label is switched off, not just left blank.
    _deduction->Object().SetActive(!deduction.empty());
    _sell = std::move(sell);
}

void SaleFoot::Sell() {
    // The copy keeps the function alive if selling leads to `Show`, which replaces `_sell`.
    if (const auto sell = _sell) sell();
}

}  // namespace Korvane::Tessivar::Game
