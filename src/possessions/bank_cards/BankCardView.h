#pragma once

#include "possessions/bank_cards/BankCardFace.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The card that the player carries, on the earning screen; a tap opens all cards. It also has each new card presented,
/// on whichever tab the player is, as soon as no window is open.
class BankCardView : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;

private:
    void Follow() override;
    void Redraw() override;
    void PresentSoon();
    void Present();

    BankCardFace* _face = nullptr;
    NotifyObject* _cardNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
