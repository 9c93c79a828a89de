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
    text = Object().GetInChildren<Label>();
    if (text && _needUpdateFontSize) text->SetShrink(LeastShrink);
    // A hidden element is not created, and would never hear of the first ticket.
    if (_hidesEmpty) Subscribe();
}

void BalanceText::Setup() {
    if (_color) SetColor(*_color);
    SetCurrencyIcon(_currencyType);
    Subscribe();
}

void BalanceText::ResetWithSubscribe(CurrencyType currencyType) {
    _currencyType = currencyType;
    Setup();
}

void BalanceText::SetColor(const ThemeColour& color) {
    _color = color;
    if (_currencyIcon) _currencyIcon->SetColour(color);
    if (text) text->SetColour(color);
}

void BalanceText::SetCurrencyIcon(CurrencyType currencyType) {
    if (!_currencyIcon) return;
    const bool isMoney = currencyType == CurrencyType::Money;
    _currencyIcon->SetPicture(isMoney ? "coin" : "icon_ticket");
    if (!_color) _currencyIcon->SetColour(isMoney ? ThemeColour(Colour::White()) : ThemeColour("tickets"));
}

void BalanceText::OnShown() {
    if (BalanceCounter::Instance && _currencyType == CurrencyType::Money) UpdateMoneyBalance();
}

void BalanceText::Subscribe() {
    if (!BalanceCounter::Instance) return;
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnBalanceChanged.Unsubscribe(this, &BalanceText::UpdateMoneyBalance);
    economy.OnTicketsBalanceChanged.Unsubscribe(this, &BalanceText::UpdateTicketsBalanceText);
    if (_currencyType == CurrencyType::Tickets) {
        economy.OnTicketsBalanceChanged.Subscribe(this, &BalanceText::UpdateTicketsBalanceText);
        UpdateTicketsBalanceText(economy.TicketsBalance);
    } else {
        economy.OnBalanceChanged.Subscribe(this, &BalanceText::UpdateMoneyBalance);
        UpdateMoneyBalance();
    }
}

void BalanceText::UpdateTicketsBalanceText(int ticketBalance) {
    if (text) text->SetText(FormatInvariant("{0}", ticketBalance));
    if (_hidesEmpty) Object().SetActive(ticketBalance > 0);
}

void BalanceText::UpdateMoneyBalance() {
    const double balance = BalanceCounter::Instance->Balance;
    // Screens that are closed have one too: a tap should not pay for all of them.
    if (!text || !IsShown()) return;
    if (_needUpdateFontSize) KeepFontSize(balance);
    text->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(balance)));
}

void BalanceText::KeepFontSize(double balance) {
    const auto [less, more] = std::minmax(balance, _previousBalance);
    const bool isSmall = less > 0 && more / less <= SmallChange;
    TextStyle style = text->Style();
    style.size = isSmall ? ShownSize(*text) : FontSize;
    text->SetStyle(style);
    _previousBalance = balance;
}

}  // namespace Korvane::Tessivar::Game
