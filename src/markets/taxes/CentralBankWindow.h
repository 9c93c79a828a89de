#pragma once

#include "markets/taxes/TaxPayerView.h"
#include "shell/payment/RewardButtonView.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

/// The row of one payer in the central bank; a tap opens its tax. Layouts: `<use template="tax_item"/>`.
class BankTaxItem : public TaxPayerView {
public:
    void Initialize(Payer payer, bool isLast);

    void Bind(Binder& find) override;

private:
    void Redraw() override;
    void OpenProfile();

    SceneObject* _pay = nullptr;
    SceneObject* _line = nullptr;
};

/// Every tax debt, and the button that pays them all.
class CentralBankWindow : public View {
public:
    static void Open();
    /// What paying late costs besides the standstill.
    static void ShowPenalties(Localization::LocalizationText& text);

    void Bind(Binder& find) override;

private:
    /// A heading and a card of rows.
    struct Section {
        SceneObject* block = nullptr;
        SceneObject* card = nullptr;
        Taxes::TaxesManager::Payers payers;
    };

    void Follow() override;
    void Redraw() override;
    void Fill(Section& section, Taxes::TaxesManager::Payers payers);
    void UpdateTimeLeft();
    void UpdatePayButton();

    Section _businessSection;
    Section _otherAssetsSection;
    std::shared_ptr<const Template> _row;
    Label* _taxDebtAmount = nullptr;
    SceneObject* _noDebt = nullptr;
    SceneObject* _deadline = nullptr;
    SceneObject* _nextPaymentDue = nullptr;
    Label* _closestPayment = nullptr;
    Localization::LocalizationText* _penalties = nullptr;
    SceneObject* _empty = nullptr;
    SceneObject* _payment = nullptr;
    Label* _balance = nullptr;
    SceneObject* _topupBalanceButton = nullptr;
    RewardButtonView* _payAllTaxesButton = nullptr;
    SceneObject* _cannotPay = nullptr;
    SceneObject* _resting = nullptr;
    Label* _pause = nullptr;
};

}  // namespace Korvane::Tessivar::Game
