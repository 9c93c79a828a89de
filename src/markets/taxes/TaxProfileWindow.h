/*
 * Declares the window for a single payer, handed over through `Open`; it builds on the shared
 * payer view and adds its own amount format, redrawing and payment.
 */
#pragma once

#include "markets/taxes/TaxPayerView.h"
#include "shell/payment/BuySectionView.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The tax of one business or investment, and the button that pays it.
class TaxProfileWindow : public TaxPayerView, public IPreparedScreen {
public:
    void Open(Payer payer);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    std::string FormatAmount(double amount) const override;
    void Redraw() override;
    void PayTax();

    // The scene pointers start out null, so nothing may be drawn through them until they are
    // assigned.
    Label* _taxDescription = nullptr;
    SceneObject* _fineSection = nullptr;
    Label* _taxAmount = nullptr;
    Label* _fineAmount = nullptr;
    Label* _taxRate = nullptr;
    Label* _incomePerHour = nullptr;
    Label* _taxPerHour = nullptr;
    BuySectionView* _payButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
