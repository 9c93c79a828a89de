#include "markets/taxes/CentralBankWindow.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "markets/taxes/TaxProfileWindow.h"
#include "shell/payment/BuyOffer.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Taxes::TaxesManager;

REGISTER_COMPONENT(BankTaxItem);
REGISTER_COMPONENT(CentralBankWindow);

namespace {

TaxesManager& Office() {
    return BalanceCounter::Instance->GetTaxesManager();
}

/// Only for its way to the missing money: what pays is the button below.
BuyOffer MissingMoney() {
    return {.price = Office().GetTotalTaxPayment(), .buy = [] {}, .offersTopUp = true};
}

}  // namespace

void BankTaxItem::Bind(Binder& find) {
    TaxPayerView::Bind(find);
    find("pay", _pay);
    find("line", _line);
    Get<Button>()->Clicked().Subscribe(this, &BankTaxItem::OpenProfile);
}

void BankTaxItem::Initialize(Payer payer, bool isLast) {
    _line->SetActive(!isLast);
    SetPayer(std::move(payer));
}

void BankTaxItem::Redraw() {
    if (!GetPayer()) return;
    TaxPayerView::Redraw();
    _pay->SetActive(IsPaymentDue());
}

void BankTaxItem::OpenProfile() {
    ScreenOf<TaxProfileWindow>().Open(GetPayer());
}

void CentralBankWindow::Open() {
    ScreenManager::Instance->Show<CentralBankWindow>();
}

void CentralBankWindow::ShowPenalties(Localization::LocalizationText& text) {
    text.SetTranslationKey("tax_penalties",
                           {StockManager::TaxTerms.penaltyPercent, RealEstate::TaxTerms.penaltyPercent});
}

void CentralBankWindow::Bind(Binder& find) {
    find("businessSection", _businessSection.block);
    find("taxedBusinesses", _businessSection.card);
    find("otherSection", _otherAssetsSection.block);
    find("taxedInvestments", _otherAssetsSection.card);
    find("row", _row);
    find("total", _taxDebtAmount);
    find("noDebt", _noDebt);
    find("deadline", _deadline);
    find("nextPaymentDue", _nextPaymentDue);
    find("closestPayment", _closestPayment);
    find("penalties", _penalties);
    find("empty", _empty);
    find("payment", _payment);
    find("balance", _balance);
    find("topUp", _topupBalanceButton);
    find("payAll", _payAllTaxesButton);
    find("cannotPay", _cannotPay);
    find("resting", _resting);
    find("pause", _pause);
    find.OnClick("topUp", [] { MissingMoney().Take(); });
    find.OnClick("info", [] { ScreenManager::Instance->Open("TaxInfoWindow"); });
}

void CentralBankWindow::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(economy.OnGlobalTick, economy.OnBalanceChanged, economy.OnBusinessesUpdated,
             _payAllTaxesButton->OnOfferChanged);
}

void CentralBankWindow::Redraw() {
    Fill(_businessSection, Office().TaxBusinesses());
    Fill(_otherAssetsSection, Office().TaxInvestments());
    _empty->SetActive(Office().TaxItemsCount() == 0);
    UpdateTimeLeft();
    UpdatePayButton();
}

void CentralBankWindow::Fill(Section& section, TaxesManager::Payers payers) {
    section.block->SetActive(!payers.empty());
    if (payers == section.payers) return;
    section.payers = std::move(payers);
    while (section.card->Children().size() < section.payers.size())
        _row->Copy(*section.card);
    for (std::size_t i = 0; i < section.card->Children().size(); ++i) {
        SceneObject& row = *section.card->Children()[i];
        const bool isUsed = i < section.payers.size();
        row.Get<BankTaxItem>()->Initialize(isUsed ? section.payers[i] : nullptr, i + 1 == section.payers.size());
        row.SetActive(isUsed);
    }
}

void CentralBankWindow::UpdateTimeLeft() {
    const TaxesManager::Payers payers = Office().TaxItems();
    const bool isPenaltyPossible = std::ranges::any_of(Office().TaxInvestments(), &ITaxObject::HasDeadline);
    _penalties->Object().SetActive(isPenaltyPossible && Office().GetTotalLowTimeLeftTaxes() > 0);
    ShowPenalties(*_penalties);
    _deadline->SetActive(!payers.empty());
    if (payers.empty()) return;
    const TaxesManager::Payer closest = std::ranges::min(
        payers, {}, [](const auto& payer) { return std::pair(!payer->HasDeadline(), payer->PaymentTimeLeft()); });
    _nextPaymentDue->SetActive(closest->HasDeadline() && !closest->IsTaxPaymentExpired());
    _closestPayment->SetText(closest->TaxPaymentTimeLeftText());
    _closestPayment->SetColour(closest->IsPaymentUrgent() ? "warning" : "text");
}

void CentralBankWindow::UpdatePayButton() {
    const double balance = BalanceCounter::Instance->Balance;
    const double total = Office().GetTotalTaxPayment();
    const bool isAvailable = Office().IsEnoughTimeToPayAllTaxes();
    _taxDebtAmount->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(total)));
    const bool isAllPaid = total == 0 && Office().TaxItemsCount() > 0;
    _taxDebtAmount->Object().SetActive(!isAllPaid);
    _noDebt->SetActive(isAllPaid);
    _payment->SetActive(isAvailable);
    _resting->SetActive(!isAvailable);
    _pause->SetText(
        Localization::Localize("pay_all_again_in", TimeFormatter::BegunMinutes(Office().TimeUntilPayAll())));
    _balance->SetText(MarkAmount(StringFormatter::FormatNumberMoney(balance)));
    _topupBalanceButton->SetActive(MissingMoney().CanBeToppedUp());
    _payAllTaxesButton->SetOffer(TaxesManager::PayAllOffer());
    _cannotPay->SetActive(!_payAllTaxesButton->IsOffered());
}

}  // namespace Korvane::Tessivar::Game
