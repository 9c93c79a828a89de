#include "markets/screens/ChangeView.h"

#include <cmath>

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ChangeView);

namespace {

std::string Unsigned(double percent) {
    return StringFormatter::FormatPercent(std::abs(percent));
}
std::string InBrackets(double percent) {
    return " (" + Unsigned(percent) + ")";
}

}  // namespace

void ChangeView::Bind(Binder& find) {
    find("arrow", _arrow);
    find("text", _text);
}

void ChangeView::Show(double amount, double percent) {
    ShowText(amount, StringFormatter::GetCurrencyFormatString(std::abs(amount)) + InBrackets(percent));
}

void ChangeView::ShowShort(double amount, double percent) {
    ShowText(amount, StringFormatter::FormatNumberMoney(std::abs(amount)) + InBrackets(percent));
}

void ChangeView::ShowPercent(double amount, double percent) {
    ShowText(amount, Unsigned(percent));
}

void ChangeView::ShowText(double amount, const std::string& text) {
    // Saved costs have four decimals: what was just bought has not lost a fraction of a cent.
    const bool isGain = amount > -0.00005;
    _text->SetText((isGain ? "+ " : "− ") + text);
    const ThemeColour colour(isGain ? "positive" : "negative");
    _text->SetColour(colour);
    _arrow->SetColour(colour);
    _arrow->SetPicture(isGain ? "icon_trending_up" : "icon_trending_down");
}

void ChangeView::ShowNote(std::string_view key) {
    _text->SetKey(key);
    _text->SetColour("textSecondary");
}

}  // namespace Korvane::Tessivar::Game
