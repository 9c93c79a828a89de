#pragma once

#include "engine/ui/Button.h"
#include "possessions/bank_cards/BankCardFace.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// A window with one card, its description and the button that puts it on.
class BankCardChoice : public View, public IPreparedScreen {
public:
    /// Takes an entry of the catalogue.
    void Open(const BankCardInfo& card);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

protected:
    /// The card is carried, and the window is on its way out.
    virtual void OnSelected(const BankCardInfo& card) = 0;

private:
    void Follow() override;
    void Redraw() override;
    void Select();

    const BankCardInfo* _cardInfo = nullptr;
    BankCardFace* _face = nullptr;
    Label* _description = nullptr;
    Button* _selectButton = nullptr;
};

/// Presents a card that has just opened.
class BankCardPopupView : public BankCardChoice {
private:
    void OnSelected(const BankCardInfo& card) override;
};

/// A card that was tapped among all cards. Choosing it leads back to the earning screen.
class BankCardInfoWindow : public BankCardChoice {
private:
    void OnSelected(const BankCardInfo& card) override;
};

}  // namespace Korvane::Tessivar::Game
