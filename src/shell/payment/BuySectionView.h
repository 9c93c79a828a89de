#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "shell/badges/NotifyObject.h"
#include "shell/payment/BalanceText.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The button that buys something; its owner says when it can be tapped, marked, and whether a hint to top up shows.
/// Layouts: `<use template="buy_button" id="buy" text="@buy"/>`.
class BuyButtonView : public View {
public:
    Engine::Button& Button() const { return *Get<Engine::Button>(); }
    Localization::LocalizationText& Description() const { return *_description; }
    SceneObject& TopUpBalance() const { return *_topUpBalance; }
    NotifyObject& Notify() const { return *_businessNotify; }
    bool Interactable() const { return Button().IsInteractable(); }
    void SetInteractable(bool interactable) { Button().SetInteractable(interactable); }

    void Bind(Binder& find) override;

private:
    Localization::LocalizationText* _description = nullptr;
    SceneObject* _topUpBalance = nullptr;
    NotifyObject* _businessNotify = nullptr;
};

/// The player's balance and, below it, the button that spends it. Layouts: `<use template="buy_section" id="open"
/// text="@open_points"/>`.
class BuySectionView : public View {
public:
    BuyButtonView& BuyButton() const { return *_buttonView; }
    /// Of the balance and the button.
    void SetColor(const ThemeColour& color);

    void Bind(Binder& find) override;

private:
    BalanceText* _balanceText = nullptr;
    BuyButtonView* _buttonView = nullptr;
};

}  // namespace Korvane::Tessivar::Game
