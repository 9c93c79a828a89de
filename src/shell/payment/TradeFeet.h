#pragma once

#include <functional>
#include <string>

#include "shell/payment/BuySectionView.h"

namespace Korvane::Tessivar::Game {

/// The foot of a panel whose possession is for sale. Layouts: `<use template="purchase_foot" name="@total"/>`.
class PurchaseFoot : public View {
public:
    void Show(const std::string& amount, BuyOffer offer);

    void Bind(Binder& find) override;

private:
    Label* _amount = nullptr;
    BuyButtonView* _buy = nullptr;
};

/// The foot of a panel whose possession is the player's. Layouts: `<use template="sale_foot"/>`.
class SaleFoot : public View {
public:
    /// `deduction` tells what is taken off the amount; empty when nothing is.
    void Show(const std::string& amount, const std::string& deduction, std::function<void()> sell);

    void Bind(Binder& find) override;

private:
    void Sell();

    std::function<void()> _sell;
    Label* _amount = nullptr;
    Label* _deduction = nullptr;
};

}  // namespace Korvane::Tessivar::Game
