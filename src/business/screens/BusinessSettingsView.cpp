#include "business/screens/BusinessSettingsView.h"

#include <stdexcept>

#include "business/framework/BusinessAdverts.h"
#include "business/framework/BusinessKind.h"
#include "business/framework/ITax.h"
#include "business/screens/BusinessLook.h"
#include "business/screens/BusinessNameView.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/settings/SettingsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "online/FirebaseService.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/OpensLater.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BusinessSettingsView);

namespace {

constexpr const char* RewardedClose = "RewardedBusBuildingBoostConst";

std::string Amount(double value) {
    return MarkAmount(StringFormatter::GetCurrencyFormatString(value));
}

}  // namespace

void BusinessSettingsView::Bind(Binder& find) {
    find("businessImage", businessImage);
    find("businessName", businessNameText);
    find("allTimeIncome/value", allTimeIncomeText);
    find("capitalization/value", capitalizationText);
    find("incomePerHour/value", incomePerHourText);
    find("taxBlock", taxBlock);
    find("taxScheme", taxSchemeText);
    find("taxPerHour/value", taxPerHourText);
    find("taxPaymentTerm/value", taxPaymentTermText);
    find("refund", refundText);
    find("closeBusinessRewarded", closeBusinessRewarded);
    // TODO(residence): offer the reward that boosts one chosen business while it is free.
    const auto onTap = [&](const char* id, auto method) {
        Button* button = nullptr;
        find(id, button);
        button->Clicked().Subscribe(this, method);
    };
    onTap("edit", &BusinessSettingsView::OpenBusinessEditScreen);
    onTap("closeBusiness", &BusinessSettingsView::CloseBusinessClicked);
    closeBusinessRewarded->OnButtonClicked.Subscribe(this, &BusinessSettingsView::CloseBusinessRewardedClicked);
    Button* openTaxInfo = nullptr;
    find("openTaxInfo", openTaxInfo);
    // TODO(markets): open the central bank.
    openTaxInfo->Clicked().Subscribe(&TellThatItOpensLater);
}

void BusinessSettingsView::SetupView(std::shared_ptr<IBusiness> business) {
    _business = std::move(business);
    GetBox().SetKind(BusinessLook::Colour(_business->GetBusinessType()));
    businessImage->SetPicture(BusinessLook::Icon(_business->GetBusinessType()));
    UpdateView();
}

void BusinessSettingsView::OpenPrepared() {
    SetupView(BusinessKind::Get(BusinessType::Factory).create(1, "Maple, Birch & Sons of the Old Harbour"));
}

void BusinessSettingsView::OnShown() {
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &BusinessSettingsView::UpdateView);
    closeBusinessRewarded->SetTicketPrice(SkipRewardedTicketPrice);
    if (_business) _business->OnBusinessRemoved.Subscribe(this, &BusinessSettingsView::Close);
    UpdateView();
}

void BusinessSettingsView::OnHidden() {
    if (_business) _business->OnBusinessRemoved.Unsubscribe(this, &BusinessSettingsView::Close);
    if (!BalanceCounter::Instance) return;
    BalanceCounter::Instance->OnGlobalTick.Unsubscribe(this, &BusinessSettingsView::UpdateView);
}

void BusinessSettingsView::Close() {
    Get<ScreenOpener>()->GetBack();
}

void BusinessSettingsView::OnFrame() {
    const bool hasTickets = BalanceCounter::Instance->TicketsBalance >= SkipRewardedTicketPrice;
    closeBusinessRewarded->SetSpendMode(hasTickets ? SpendMode::Ticket : SpendMode::Reward);
    closeBusinessRewarded->Object().SetActive(hasTickets || BusinessAdverts::CanShow(RewardedClose));
}

void BusinessSettingsView::UpdateView() {
    if (!_business) return;
    businessNameText->SetText(_business->GetName());
    allTimeIncomeText->SetText(Amount(_business->GetAllTimeIncome()));
    capitalizationText->SetText(Amount(_business->GetCapitalization()));
    incomePerHourText->SetText(Amount(_business->GetIncome(false)));
    refundText->SetText(Amount(_business->GetCapitalization() * RefundShare));
    taxBlock->SetActive(SettingsContainer::IncludingTaxSystem());
    taxSchemeText->SetTranslationKey(_business->Tax()->GetTaxSystemNameKey());
    taxPerHourText->SetText(Amount(_business->Tax()->CalculateIncomeTax(_business->GetIncome(false))));
    taxPaymentTermText->SetText(_business->Tax()->GetRemainingPaymentTimeText());
}

void BusinessSettingsView::OpenBusinessEditScreen() {
    ScreenManager::Instance->GetScreen<BusinessNameView>().Rename(_business);
}

void BusinessSettingsView::CloseBusinessClicked() {
    CloseBusiness(_business, false);
}

void BusinessSettingsView::CloseBusinessRewardedClicked(SpendMode mode) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    switch (mode) {
        case SpendMode::Reward:
            return BusinessAdverts::Show(RewardedClose, [business = _business] { CloseBusiness(business, true); });
        case SpendMode::Ticket:
            economy.UseTickets(SkipRewardedTicketPrice, "BusBuildingBoostConst",
                               [this] { return CloseBusiness(_business, true); });
            return;
    }
    throw std::out_of_range("spendMode");
}

bool BusinessSettingsView::CloseBusiness(const std::shared_ptr<IBusiness>& business, bool isRewarded) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    const double refund = business->GetCapitalization() * (isRewarded ? 1 : RefundShare);
    // Its screens follow the end of the business by themselves.
    if (!economy.Receive(refund, [&] { return economy.CloseBusiness(business); })) return false;
    Services::FirebaseService::SendSimpleMessageToAll("business_closed");
    if (!isRewarded) BusinessAdverts::ShowInterstitial("InterstitialCloseBusiness");
    return true;
}

}  // namespace Korvane::Tessivar::Game
