/*
 * Shows the figures of one business and leads to its renaming, its booster and its closing. Both
 * ways of closing meet in `CloseBusiness`, and `RefundOf` gives the sum for the labels, the
 * question and the payment, so that all of them follow one formula. The callbacks that close hold
 * the business themselves and do not ask the screen for it again.
 */
#include "business/screens/BusinessSettingsView.h"

#include "business/framework/BusinessAdverts.h"
#include "business/framework/BusinessKind.h"
#include "business/framework/ITax.h"
#include "business/screens/BusinessLook.h"
#include "business/screens/BusinessNameView.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "markets/taxes/CentralBankWindow.h"
#include "online/FirebaseService.h"
#include "residence/Residence14UpgradesReward.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/ProfitText.h"
#include "shell/windows/QuestionPopup.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(BusinessSettingsView);

namespace {

void ShowFact(Label& label, double amount) {
    ShowProfitOrLoss(label, amount, StringFormatter::GetCurrencyFormatString(amount));
}

// With a capitalization of 1000 and 200 in work, the rewarded close gives 1200 and the ordinary
// one about 300: the share is taken of the capitalization, and the money in work is left out.
double RefundOf(const IBusiness& business, bool isRewarded) {
    if (isRewarded) return business.GetCapitalization() + business.GetMoneyInWork();
    return business.GetCapitalization() * BusinessSettingsView::RefundShare;
}

// The text keeps the sum as it was when the question was asked, while `CloseBusiness` works it out
// anew after the yes.
void AskToClose(double refund, std::function<void()> close) {
    QuestionPopup::Ask({.title = Localize("close_business_question"),
                        .text = Localize("close_business_warning", StringFormatter::GetCurrencyFormatString(refund)),
                        .yes = Localize("close_business"),
                        .destroys = true,
                        .onYes = std::move(close)});
}

}  // namespace

void BusinessSettingsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("businessImage", _businessImage);
    find("businessName", _businessNameText);
    find("allTimeIncome/value", _allTimeIncomeText);
    find("capitalization/value", _capitalizationText);
    find("incomePerHour/value", _incomePerHourText);
    find("taxBlock", _taxBlock);
    find("taxScheme", _taxSchemeText);
    find("taxPerHour/value", _taxPerHourText);
    find("taxPaymentTerm/value", _taxPaymentTermText);
    find("refund", _refundText);
    find("closeBusinessRewarded", _closeBusinessRewarded);
    find("boostIncomeSection", _boostIncomeSection);
    // `Business()` is called at the click and not here, since `Bind` can run before the screen has
    // a business.
    find.OnClick("boostIncome", [this] { Residence14UpgradesReward::ActivateBooster(*Business()); });
    find.OnClick("edit", this, &BusinessSettingsView::OpenBusinessEditScreen);
    find.OnClick("closeBusiness", this, &BusinessSettingsView::CloseBusinessClicked);
    find.OnClick("openTaxInfo", &CentralBankWindow::Open);
}

// Runs again on the events chosen in `BusinessScreen::Follow`, the global tick among them, so the
// tax term and the refund in the offer are renewed along with the figures.
void BusinessSettingsView::SetupView() {
    const auto business = Business();
    _businessImage->SetPicture(BusinessLook::Logo(*business));
    _businessNameText->SetText(business->GetName());
    ShowFact(*_allTimeIncomeText, business->GetAllTimeIncome());
    ShowFact(*_capitalizationText, business->GetCapitalization());
    ShowFact(*_incomePerHourText, business->GetIncome(false));
    ShowFact(*_refundText, RefundOf(*business, false));
    _boostIncomeSection->SetActive(Residence14UpgradesReward::BoosterCanBeActivated());
    // This hides the block, but the tax lines below are filled all the same, so `Tax()` must give
    // an object even with taxes switched off.
    _taxBlock->SetActive(SettingsContainer::IncludingTaxSystem());
    _taxSchemeText->SetTranslationKey(business->Tax()->GetTaxSystemNameKey());
    ShowFact(*_taxPerHourText, business->Tax()->CalculateIncomeTax(business->GetIncome(false)));
    _taxPaymentTermText->SetText(business->Tax()->GetRemainingPaymentTimeText());
    // The offer is built around the business drawn now. `.ask` puts the question with the full
    // refund and passes `pay` on as the answer yes, while `.grant` does the closing and reports
    // whether it has worked.
    _closeBusinessRewarded->SetOffer({.placement = "RewardedBusBuildingBoostConst",
                                      .ticketPlacement = "BusBuildingBoostConst",
                                      .grant = [business] { return CloseBusiness(business, true); },
                                      .ask = [business](auto pay) { AskToClose(RefundOf(*business, true), pay); }});
    _closeBusinessRewarded->Get<Button>()->GetLabel()->SetText(
        Localize("close_for_full_refund", StringFormatter::FormatNumberMoney(RefundOf(*business, true))));
}

void BusinessSettingsView::OpenBusinessEditScreen() {
    ScreenOf<BusinessNameView>().Rename(Business());
}

void BusinessSettingsView::CloseBusinessClicked() {
    const auto business = Business();
    AskToClose(RefundOf(*business, false), [business] { CloseBusiness(business, false); });
}

// The refund is an argument of `Receive`, so it is worked out before the closing callback can run,
// while the business still has its figures. When `Receive` returns false, no message is sent and
// no screen is left.
bool BusinessSettingsView::CloseBusiness(const std::shared_ptr<IBusiness>& business, bool isRewarded) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    // Its screens follow the end of the business by themselves.
    if (!economy.Receive(RefundOf(*business, isRewarded), [&] { return economy.CloseBusiness(business); }))
        return false;
    Services::FirebaseService::SendSimpleMessageToAll("business_closed");
    if (isRewarded) return true;
    // Only an ordinary close gets this far. The interstitial is handed to `GetBack` of the profile
    // screen as a callback instead of being shown on the spot.
    SceneObject& profile = ScreenManager::Instance->GetScreen(BusinessKind::Get(business->GetBusinessType()).view);
    profile.Get<ScreenOpener>()->GetBack([] { BusinessAdverts::ShowInterstitial("InterstitialCloseBusiness"); });
    return true;
}

}  // namespace Korvane::Tessivar::Game
