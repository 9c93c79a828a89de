/*
 * Writes the balance of money or tickets into a label and redraws it when that balance changes.
 * Bind reads the settings and finds the parts, Setup applies colour and icon and begins to follow,
 * and Redraw writes the figure. The label, the icon and the counter may each be absent, and then
 * the steps that need them are left out.
 */
#include "shell/payment/BalanceText.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BalanceText);

namespace {
/// A larger change lets the figure find its size anew.
constexpr double SmallChange = 1.1;
/// The share of its size to which a long figure shrinks.
constexpr float LeastShrink = 0.45f;

// The size in which the label's present text is drawn, once it has been shrunk to fit the width on
// one line.
float ShownSize(const Label& label) {
    TextOptions options;
    options.width = label.GetBox().Width();
    options.wraps = false;
    options.shrinkTo = LeastShrink;
    return label.Style().size * TextLayout(label.Text(), label.Style(), options).Shrunk();
}
}  // namespace

void BalanceText::Bind(Binder& find) {
    if (find.Has("currencyIcon")) find("currencyIcon", _currencyIcon);
    bool isTickets = false;
    find.Setting("tickets", isTickets);
    if (isTickets) _currencyType = CurrencyType::Tickets;
    find.Setting("hides-empty", _hidesEmpty);
    find.Setting("keeps-size", _needUpdateFontSize);
    _text = Object().GetInChildren<Label>();
    if (_text && _needUpdateFontSize) _text->SetShrink(LeastShrink);
    if (!_hidesEmpty || !BalanceCounter::Instance) return;
    // For good: hidden, it would never hear of the first ticket.
    BalanceCounter::Instance->OnTicketsBalanceChanged.Subscribe(this, &BalanceText::HideWhenEmpty);
    // The event tells of later changes only, so the present number is applied by hand.
    HideWhenEmpty(BalanceCounter::Instance->TicketsBalance);
}

void BalanceText::Setup() {
    if (_color) SetColor(*_color);
    SetCurrencyIcon(_currencyType);
    // The currency decides which event Follow listens to, so a new currency needs a new
    // subscription.
    FollowAnew();
}

void BalanceText::ResetWithSubscribe(CurrencyType currencyType) {
    _currencyType = currencyType;
    Setup();
}

void BalanceText::SetColor(const ThemeColour& color) {
    _color = color;
    if (_currencyIcon) _currencyIcon->SetColour(color);
    if (_text) _text->SetColour(color);
}

void BalanceText::SetCurrencyIcon(CurrencyType currencyType) {
    if (!_currencyIcon) return;
    const bool isMoney = currencyType == CurrencyType::Money;
    _currencyIcon->SetPicture(isMoney ? "coin" : "icon_ticket");
    // A colour given through SetColor wins over the usual one of the currency.
    if (!_color) _currencyIcon->SetColour(isMoney ? ThemeColour(Colour::White()) : ThemeColour("tickets"));
}

void BalanceText::Follow() {
    if (!BalanceCounter::Instance) return;
    if (_currencyType == CurrencyType::Tickets) return RedrawOn(BalanceCounter::Instance->OnTicketsBalanceChanged);
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged);
}

void BalanceText::Redraw() {
    if (!_text || !BalanceCounter::Instance) return;
    const BalanceCounter& economy = *BalanceCounter::Instance;
    if (_currencyType == CurrencyType::Tickets) return _text->SetText(FormatInvariant("{0}", economy.TicketsBalance));
    // Has to come before the new text is set, as it measures the figure that the label still
    // shows.
    if (_needUpdateFontSize) KeepFontSize(economy.Balance);
    _text->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(economy.Balance)));
}

void BalanceText::KeepFontSize(double balance) {
    const auto [less, more] = std::minmax(balance, _previousBalance);
    // From 1,000 to 1,050 the ratio is 1.05 and the size on show is kept; from 1,000 to 1,200 it
    // is 1.2 and the figure starts again from `FontSize`. A balance of zero or less also starts
    // again, which covers the first call, where the previous balance is 0.
    const bool isSmall = less > 0 && more / less <= SmallChange;
    TextStyle style = _text->Style();
    style.size = isSmall ? ShownSize(*_text) : FontSize;
    _text->SetStyle(style);
    _previousBalance = balance;
}

}  // namespace Korvane::Tessivar::Game
