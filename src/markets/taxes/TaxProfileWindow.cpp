#include "markets/taxes/TaxProfileWindow.h"

#include "business/framework/BusinessAdverts.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/taxes/TaxInvestment.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/texts/ProfitText.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TaxProfileWindow);

namespace {

/// A large portfolio that has missed its deadline. It lives in memory only.
class PreparedPayer : public ITaxObject {
public:
    PreparedPayer() { _tax.AddTaxAmount(48'612'907'334.25); }

    BusinessStatus Status() const override { return BusinessStatus::Stopped; }
    void SetStatus(BusinessStatus) override {}
    Taxes::ITax* Tax() const override { return &_tax; }
    Event<>& OnInfoChanged() override { return _onInfoChanged; }
    bool ResetTax() override { return false; }
    double GetIncome(bool) const override { return 7'501'991'872.57; }
    double Penalty() const override { return 170'931'460'387.80; }

private:
    RegularTaxInfo _books;
    mutable Taxes::TaxRegular _tax{_books, TaxInvestment::RegularTaxPercent};
    Event<> _onInfoChanged;
};

}  // namespace

void TaxProfileWindow::Bind(Binder& find) {
    TaxPayerView::Bind(find);
    find("description", _taxDescription);
    find("fineSection", _fineSection);
    find("debt/value", _taxAmount);
    find("fine/value", _fineAmount);
    find("rate/value", _taxRate);
    find("incomePerHour/value", _incomePerHour);
    find("taxPerHour/value", _taxPerHour);
    find("pay", _payButton);
}

void TaxProfileWindow::Open(Payer payer) {
    SetPayer(std::move(payer));
    ScreenOpener::Of(*this).Activate(true);
}

void TaxProfileWindow::OpenPrepared() {
    Open(std::make_shared<PreparedPayer>());
}

std::string TaxProfileWindow::FormatAmount(double amount) const {
    return StringFormatter::GetCurrencyFormatString(amount);
}

void TaxProfileWindow::Redraw() {
    if (!GetPayer()) return;
    TaxPayerView::Redraw();
    const ITaxObject& payer = *GetPayer();
    const Taxes::ITax& tax = *payer.Tax();
    if (payer.IsTaxPaymentExpired()) GetBox().SetKind(ThemeColour("warning"));
    _taxDescription->SetKey(!payer.HasDeadline()                        ? "tax_desc_old_debt"
                            : payer.Status() == BusinessStatus::Stopped ? "tax_desc2"
                                                                        : "tax_desc1");
    _fineSection->SetActive(payer.Penalty() > 0);
    _taxAmount->SetText(MarkAmount(FormatAmount(tax.GetTaxAmount())));
    _fineAmount->SetText(FormatAmount(payer.Penalty()));

    const double income = payer.GetIncome(false);
    _taxRate->SetKey("percent_template", {StringFormatter::FormatNumber(tax.GetTaxPercent())});
    ShowProfitOrLoss(*_incomePerHour, income, FormatAmount(income));
    _taxPerHour->SetText(MarkAmount(FormatAmount(tax.CalculateIncomeTax(income))));
    _payButton->SetOffer(
        {.price = payer.AmountDue(), .isPossible = IsPaymentDue(), .buy = [this] { PayTax(); }, .offersTopUp = true});
}

void TaxProfileWindow::PayTax() {
    ScreenOpener::Of(*this).ActOnce([this] {
        if (!BalanceCounter::Instance->GetTaxesManager().PayTax(GetPayer())) return false;
        BusinessAdverts::ShowInterstitial("InterstitialTaxPay");
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
