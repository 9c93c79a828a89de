#include "markets/screens/ChangeView.h"

#include <cmath>

#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ChangeView);

void ChangeView::Bind(Binder& find) {
    find("arrow", _arrow);
    find("text", _text);
}

void ChangeView::Show(double amount, double percent, std::string_view pattern) {
    // Saved costs have four decimals: what was just bought has not lost a fraction of a cent.
    const bool isGain = amount > -0.00005;
    _text->SetText(Format(pattern, isGain ? "+" : "-", std::abs(amount), std::abs(percent)));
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
