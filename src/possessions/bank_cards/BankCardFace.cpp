/*
 * Draws a bank card from its config entry: SetCard passes on the picture and name, and sets the
 * card's two colours on the view's own box for the layout to use.
 */
#include "possessions/bank_cards/BankCardFace.h"

#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankCardFace);

void BankCardFace::Bind(Binder& find) {
    find("cardPicture", _picture);
    find("cardName", _name);
}

void BankCardFace::SetCard(const BankCardInfo& card) {
    _picture->SetPicture(card.CardBackground);
    _name->SetText(card.Name);
    GetBox().SetInk(ThemeColour(card.InfoColor));
    GetBox().SetKind(ThemeColour(card.NumberColor));
}

}  // namespace Korvane::Tessivar::Game
