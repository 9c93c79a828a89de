/*
 * Lets the player set a number of goods and buy them together. Open stores the offer and the
 * number, the buttons change the number through SetQuantity, and Redraw works out the total and
 * which buttons are on. The buy button gets a fresh `BuyOffer` in each Redraw, whose purchase
 * leads back to Buy here. The work that follows closing is in OnHidden, so that it is also done
 * when the screen hides the panel.
 */
#include "shell/payment/QuantityPanel.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/input/StrayTap.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Motions.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(QuantityPanel);

namespace {

/// Larger totals are shortened.
constexpr double LongestTotal = StringFormatter::TRILLION;

}  // namespace

void QuantityPanel::Bind(Binder& find) {
    find("photo", _photo);
    find("picture", _picture);
    find("name", _name);
    find("caption", _caption);
    find("quantity", _quantityText);
    find("totalPrice", _totalPrice);
    find("decreaseQuantity", _decreaseQuantity);
    find("increaseQuantity", _increaseQuantity);
    find("buy", _buy);
    find.OnClick("decreaseQuantity", this, &QuantityPanel::DecreaseQuantity);
    find.OnClick("increaseQuantity", this, &QuantityPanel::IncreaseQuantity);
    find.OnClick("maxButton", this, &QuantityPanel::SetMaxQuantity);
    find.OnClick("close", this, &QuantityPanel::Close);
}

void QuantityPanel::Open(Offer offer, int quantity) {
    _offer = std::move(offer);
    // At least one, but not cut to the room: a number that is too large is shown with the buy
    // button off.
    _quantity = std::max(1, quantity);
    FollowAnew();
    Object().SetActive(true);
    // Several quick taps on goods reach nothing on the panel, and on "Buy" no goods below it.
    StrayTap::HoldBack();
}

void QuantityPanel::Close() {
    Object().SetActive(false);
    StrayTap::HoldBack();
}

void QuantityPanel::OnShown() {
    BackButtonHandler::AddToStack(Object());
    const Theme::Motion& motion = Theme::GetMotion("screenSlide");
    // Begins displaced by its own height and slides back to no offset.
    GetBox().SetOffset({0, GetBox().MeasureHeight(Screen::Width)});
    _slide = MoveTo(GetBox(), {}, motion.seconds).SetEase(EaseByName(motion.ease));
}

void QuantityPanel::OnHidden() {
    _slide.Stop();
    // Hidden with its screen, it must not come back with it.
    Close();
    BackButtonHandler::RemoveFromStack(Object());
    OnClosed.Raise();
}

void QuantityPanel::Follow() {
    // `room` is a function that reports no changes of its own, so the tick makes the panel ask it
    // again.
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged, BalanceCounter::Instance->OnGlobalTick);
}

void QuantityPanel::Redraw() {
    const Merchandise& goods = _offer.goods;
    const double total = goods.price * _quantity;
    _photo->GetBox().SetKind(goods.colour);
    _picture->SetPicture(goods.picture);
    _name->SetText(goods.name);
    _caption->SetText(goods.caption);
    _quantityText->SetText(StringFormatter::FormatNumber(_quantity));
    _totalPrice->SetText(MarkAmount(total > LongestTotal ? StringFormatter::FormatNumberMoney(total)
                                                         : StringFormatter::GetCurrencyFormatString(total)));
    _decreaseQuantity->SetInteractable(_quantity > 1);
    _increaseQuantity->SetInteractable(CanIncrease());
    // The total is fixed in this offer, so each change of number has to come through Redraw before
    // it can be bought.
    _buy->SetOffer({.price = total, .isPossible = _quantity <= _offer.room(), .buy = [this] { Buy(); }});
}

bool QuantityPanel::CanIncrease() const {
    return _quantity < _offer.room() && BalanceCounter::Instance->Balance > _offer.goods.price * (_quantity + 1);
}

void QuantityPanel::IncreaseQuantity() {
    if (CanIncrease()) SetQuantity(_quantity + 1);
}

void QuantityPanel::SetMaxQuantity() {
    // With a balance of 1,000, a price of 300 and room for 5, 3.33 can be paid, and the cast makes
    // that 3. A balance below zero counts as none, and SetQuantity then raises the 0 to 1.
    const double payable = std::max(0.0, BalanceCounter::Instance->Balance) / _offer.goods.price;
    SetQuantity(static_cast<int>(std::min<double>(_offer.room(), payable)));
}

void QuantityPanel::SetQuantity(int quantity) {
    _quantity = std::max(1, quantity);
    MarkChanged();
}

void QuantityPanel::Buy() {
    // The model may still refuse; the panel then stays open with the same number.
    if (IsOpen() && _offer.buy(_quantity)) Close();
}

}  // namespace Korvane::Tessivar::Game
