#pragma once

#include "engine/base/Names.h"
#include "engine/ui/Button.h"
#include "shell/badges/NotifyObject.h"
#include "shell/payment/BalanceText.h"
#include "shell/payment/BuyOffer.h"
#include "shell/payment/TopUpView.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The button of a `BuyOffer`: it can be tapped while the offer can be bought. Layouts:
/// `<use template="buy_button" id="buy" text="@buy"/>`.
class BuyButtonView : public View {
public:
    void SetOffer(BuyOffer offer);
    /// For a text that changes.
    Localization::LocalizationText& Description() const { return *_description; }

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void Take() { _offer.Take(); }

    BuyOffer _offer;
    Localization::LocalizationText* _description = nullptr;
    NotifyObject* _badge = nullptr;
    TopUpView* _topUpBalance = nullptr;
};

/// The player's balance and, below it, the button that spends it. Layouts: `<use template="buy_section" id="open"
/// text="@open_points"/>`.
class BuySectionView : public View {
public:
    void SetOffer(BuyOffer offer) { _buttonView->SetOffer(std::move(offer)); }
    BuyButtonView& BuyButton() const { return *_buttonView; }
    /// Of the balance and the button.
    void SetColor(const ThemeColour& color);

    void Bind(Binder& find) override;

private:
    BalanceText* _balanceText = nullptr;
    BuyButtonView* _buttonView = nullptr;
};

}  // namespace Korvane::Tessivar::Game
