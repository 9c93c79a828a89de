#include "markets/screens/TradeForm.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TradeForm);

namespace {

std::string AsTyped(double quantity, int decimals) {
    return Format("{0:F" + std::to_string(decimals) + "}", quantity);
}

}  // namespace

void TradeForm::Bind(Binder& find) {
    find("quantity", _quantity);
    find("limits", _limits);
    find("total", _total);
    find("trade", _transactionButton);
    _topUpBalance = &TopUpView::AddTo(_transactionButton->Object());
    find("action", _transactionText);
    if (find.Has("suspended")) find("suspended", _suspendedBlock);
    find.OnClick("max", this, &TradeForm::FillInMost);
    _quantity->Changed().Subscribe(this, &TradeForm::AcceptQuantity);
    _transactionButton->Clicked().Subscribe(this, &TradeForm::Trade);
}

void TradeForm::Begin(TransactionMode mode, int decimals, double largest) {
    _mode = mode;
    _decimals = decimals;
    _transactionText->SetKey(mode == TransactionMode::Buy ? "buy" : "sell");
    _quantity->SetContent(decimals > 0 ? InputField::Content::Decimal : InputField::Content::Whole);
    _quantity->SetDecimals(decimals);
    _quantity->SetLimit(static_cast<int>(AsTyped(largest, decimals).size()));
    _quantity->SetText("");
    _isMost = false;
}

void TradeForm::SetOffer(TradeOffer offer) {
    _offer = std::move(offer);
    // Whoever wants as much as his money buys wants it at the next price too.
    if (_isMost && (_offer.most < Quantity() || Quantity() == 0)) FillInMost();
    Redraw();
}

void TradeForm::AcceptQuantity(const std::string& typed) {
    _isMost = false;
    std::string text = typed;
    if (text == "0" && _decimals == 0) text.clear();
    if (text.size() > 1 && text[0] == '0' && text[1] >= '0' && text[1] <= '9') text = _lastQuantityString;
    _lastQuantityString = text;
    if (text != typed) _quantity->SetTextSilently(text);
    if (_offer.cutsDown && Quantity() > _offer.available)
        return _quantity->SetText(AsTyped(_offer.available, _decimals));
    Redraw();
}

void TradeForm::FillInMost() {
    _quantity->SetText(AsTyped(_offer.most, _decimals));
    _isMost = true;
}

void TradeForm::Redraw() {
    const double total = Quantity() * _offer.price;
    const bool isCovered = _mode == TransactionMode::Sell || total <= BalanceCounter::Instance->Balance;
    const bool isPossible = IsWithinLimits() && isCovered;
    _limits->SetText(_offer.limits);
    _total->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(total)));
    _quantity->SetRefused(Quantity() > 0 && !isPossible);
    _topUpBalance->SetOffer(Offer());
    _transactionButton->Object().SetActive(!_offer.isSuspended);
    if (_suspendedBlock) _suspendedBlock->SetActive(_offer.isSuspended);
}

BuyOffer TradeForm::Offer() const {
    return {.price = _mode == TransactionMode::Buy ? Quantity() * _offer.price : 0,
            .isPossible = IsWithinLimits(),
            .buy = [trade = _offer.trade, quantity = Quantity()] { trade(quantity); },
            .offersTopUp = _offer.offersTopUp};
}

}  // namespace Korvane::Tessivar::Game
