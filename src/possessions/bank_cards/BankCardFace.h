#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "possessions/bank_cards/BankCardInfo.h"

namespace Korvane::Tessivar::Game {

/// Draws a bank card: its "cardPicture" and its "cardName". In its layout "ink" is the colour of what is printed on the
/// card, and "kind" that of the amount.
class BankCardFace : public View {
public:
    void SetCard(const BankCardInfo& card);

    void Bind(Binder& find) override;

private:
    Image* _picture = nullptr;
    Label* _name = nullptr;
};

}  // namespace Korvane::Tessivar::Game
