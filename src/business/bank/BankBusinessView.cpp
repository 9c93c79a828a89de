/*
 * Fills the profile screen of a bank and opens its two dialogs. Bind finds the widgets once, and
 * SetupView then writes them from the bank's row and from figures that the bank derives from it.
 * The screen only reads the bank: a change of rates goes through the sheet that OpenControlPanel
 * opens, and the compensation through its own popup. MakePrepared builds a bank with large figures
 * and a long title without reading one from the save.
 */
#include "business/bank/BankBusinessView.h"

#include "business/bank/BankBusiness.h"
#include "business/bank/BankCompensationPopup.h"
#include "business/bank/BankRatesPopup.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(BankBusinessView);

namespace {

// A loss gets no prefix here, so its sign is left to the formatter. Zero counts as a gain and gets
// the plus.
std::string Signed(double amount) {
    return (amount < 0 ? "" : "+ ") + StringFormatter::GetCurrencyFormatString(amount);
}

}  // namespace

void BankBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("stage", _stage);
    find("totalFunds", _totalFunds);
    find("maxFunds", _maxFunds);
    find("vaultLevel", _vaultLevel);
    find("depositsPercent", _depositsPercent);
    find("creditsPercent", _creditsPercent);
    find("lastPeriodInfo", _lastPeriodInfo);
    find("proceedsFromDepositors/value", _proceedsFromDepositors);
    find("proceedsFromCredits/value", _proceedsFromCredits);
    find("paymentsToDepositors/value", _paymentsToDepositors);
    find("expansion", _expansion);
    find.OnClick("percentsButton", this, &BankBusinessView::OpenControlPanel);
}

// The stage is set before the rest because the vault, the upgrade price and the target profit are
// all computed from it. At stage 39 of 40 the vault has grown 38 times and the price is multiplied
// by 1.24 to the power of 38.
std::shared_ptr<IBusiness> BankBusinessView::MakePrepared() const {
    BanksDataTable row = BankBusiness::NewRow(0);
    row.Title = "Meridian Savings and Loans of the Old Harbour";
    row.Stage = BanksDataTable::MaxStage - 1;
    row.VaultCapacity = BanksDataTable::GetExpectedVaultCapacity(row.Stage);
    row.TotalMoney = 0.75 * static_cast<double>(row.VaultCapacity);
    row.UpdateCost *= std::pow(BanksDataTable::AffiliateGrowFactor, row.Stage - 1);
    row.BaseProfit = row.TargetBaseProfit();
    // Comes last, as it works out the lent money, the profit and the last deposit income from the
    // fields above. The vault goes from 0.75 to 0.8325 full, so the deposits still show growth.
    row.PayDay();
    return std::make_shared<BankBusiness>(row);
}

void BankBusinessView::Follow() {
    BusinessProfileViewBase::Follow();
    WhileShown(ScreenOpener::Of(*this).onGetForwardEnd, &BankBusinessView::OfferCompensation);
}

void BankBusinessView::SetupView() {
    const auto bank = Business<BankBusiness>();
    const BanksDataTable& row = bank->Row();
    const auto capacity = static_cast<double>(row.VaultCapacity);
    _stage->SetText(Localize("stage_number", row.Stage));
    _totalFunds->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(row.TotalMoney)));
    _maxFunds->SetText("/ " + StringFormatter::GetCurrencyFormatString(capacity, false));
    // A share from 0 to 1, since a payday never lifts the deposits above the capacity: 7.5 million
    // in a vault of 15 million gives 0.5.
    _vaultLevel->SetValue(row.TotalMoney / capacity);
    _depositsPercent->SetText(MarkAmount(StringFormatter::FormatPercent(row.DepositPercent)));
    _creditsPercent->SetText(MarkAmount(StringFormatter::FormatPercent(row.CreditPercent)));

    _lastPeriodInfo->SetTranslationKey("bank_last_period_info", {BanksDataTable::Period.Minutes()});
    _proceedsFromDepositors->SetText(Signed(row.LastDepositIncome));
    // This line and the next follow the present rates and balance, while the deposit income above
    // is the stored result of the last payday.
    _proceedsFromCredits->SetText(Signed(bank->GetProceedsFromCredits()));
    _paymentsToDepositors->SetText(Signed(-bank->GetPaymentsToDepositors()));

    _expansion->Show(bank, bank->GetExpectedGrowth(), RewardOffer::ToSkip(bank->Upgrade()));
}

void BankBusinessView::OpenControlPanel() {
    ScreenOf<BankRatesPopup>().Open(Business());
}

// Asked anew on each event, so once the claim is made the popup no longer opens.
void BankBusinessView::OfferCompensation() {
    if (!Business<BankBusiness>()->IsCompensationDue()) return;
    ScreenOf<BankCompensationPopup>().Open(Business());
}

}  // namespace Korvane::Tessivar::Game
