#include "business/screens/BusinessWindow.h"

#include <cmath>
#include <stdexcept>

#include "business/framework/Booster.h"
#include "business/framework/BusinessAdverts.h"
#include "business/framework/BusinessKind.h"
#include "business/screens/BusinessItem.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Theme.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/windows/OpensLater.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BusinessWindow);

using Services::FirebaseService;

namespace {

constexpr const char* BoosterPlacement = "RewardedBussinessesBoost";

/// Badges here are for news only.
void ShowNews(NotifyObject& badge, NotifyInfo info) {
    info.ShouldNotify = info.ShouldNotify && info.NotifyNew;
    badge.ShowNotifyStatus(info);
}

}  // namespace

void BusinessWindow::Bind(Binder& find) {
    find("summaryIncome", summaryIncome);
    find("raised", arrow);
    find("booster", boosterAds);
    find("boosterTitle", adBoosterTitle);
    find("boosterText", adBoosterDescription);
    find("boosterButton", summaryIncomeButton);
    find("boosterTimer", timer);
    find("boosterTime", timerText);
    find("openBusiness", _openBusinessButton);
    find("newBusinesses", _startBusinessNotify);
    find("newMergers", _businessMergersNotify);
    find("newSlots", _businessSlotsNotify);
    find("limit", _businessesLimitText);
    find("slots", _businessSlotsSmallButton);
    find("moreSlots", _moreSlots);
    find("noCompanies", noCompanies);
    find("businessList", businessesScroll);
    find("slotsSection", _businessSlotsSection);
    Button* merge = nullptr;
    find("merge", merge);
    // TODO(business): open the mergers.
    merge->Clicked().Subscribe(&TellThatItOpensLater);
    _openBusinessButton->Clicked().Subscribe(this, &BusinessWindow::OnButtonCreateBusinessClicked);
    Button* moreSlots = nullptr;
    find("moreSlotsButton", moreSlots);
    moreSlots->Clicked().Subscribe(this, &BusinessWindow::OpenBuySlotsPopup);
    _businessSlotsSmallButton->Clicked().Subscribe(this, &BusinessWindow::OpenBuySlotsPopup);
    summaryIncomeButton->OnButtonClicked.Subscribe(this, &BusinessWindow::OnRewardedButtonClicked);
}

void BusinessWindow::OnCreated() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnBusinessInfoChanged.Subscribe(this, &BusinessWindow::MarkChanged);
    economy.OnBusinessesUpdated.Subscribe(this, &BusinessWindow::MarkChanged);
    economy.OnBusinessOpened.Subscribe(this, &BusinessWindow::OpenBusinessFirstTime);
    businessesScroll->SetSource(*this);
}

void BusinessWindow::OnShown() {
    BalanceCounter::Instance->OnBalanceChanged.Subscribe(this, &BusinessWindow::MarkChanged);
    BalanceCounter::Instance->OnGlobalTick.Subscribe(this, &BusinessWindow::UpdateBoosterTexts);
    UpdateWindow();
    FirebaseService::SendSimpleMessageToAllOnce("first_businesses_tab_open");
}

void BusinessWindow::OnHidden() {
    if (!BalanceCounter::Instance) return;
    BalanceCounter::Instance->OnBalanceChanged.Unsubscribe(this, &BusinessWindow::MarkChanged);
    BalanceCounter::Instance->OnGlobalTick.Unsubscribe(this, &BusinessWindow::UpdateBoosterTexts);
    if (GameData::MaxReachedBusinessesCount >= MAX_BUSINESS_COUNT_REACHED_FOR_BUY_SLOTS_ABILITY) {
        BalanceCounter::Instance->NotifyContainer->SetSeenBusinessSlotsStatus(true);
    }
}

void BusinessWindow::OnLateFrame() {
    if (_isChanged) UpdateWindow();
    UpdateBoosterOffer();
}

bool BusinessWindow::HasSlotsForSale() {
    const auto bought = Services::GameServices::Get<DataBase::DatabaseService>()->BoughtSlots.size();
    return Settings::additionalSlotsContainer->SlotsCount() > static_cast<int>(bought);
}

void BusinessWindow::UpdateWindow() {
    _isChanged = false;
    const BalanceCounter& economy = *BalanceCounter::Instance;
    summaryIncome->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(economy.GetIncomePerHour())));

    auto businesses = economy.GetBusinessList();
    const int count = static_cast<int>(businesses.size());
    const int limit = economy.SlotsLimit();
    if (CheatsConfig::UnlimitedBusinesses) {
        _businessesLimitText->SetText(std::to_string(count) + "/unlimited");
    } else {
        _businessesLimitText->SetText(std::to_string(count) + "/" + std::to_string(limit));
    }
    const bool offersSlots = GameData::MaxReachedBusinessesCount >= MAX_BUSINESS_COUNT_REACHED_FOR_BUY_SLOTS_ABILITY;
    _businessSlotsSmallButton->Object().SetActive(offersSlots);
    _moreSlots->SetActive(HasSlotsForSale());
    _businessSlotsSection->SetActive(count >= limit && HasSlotsForSale());
    _openBusinessButton->SetInteractable(count < limit || HasSlotsForSale() || CheatsConfig::UnlimitedBusinesses);

    noCompanies->SetActive(count == 0);
    businessesScroll->Object().SetActive(count > 0);
    // The entries follow their businesses by themselves.
    if (businesses != _businesses) {
        _businesses = std::move(businesses);
        businessesScroll->Reload();
    }
    UpdateBoosterTexts();
    UpdateNotify();
}

void BusinessWindow::SetCell(SceneObject& cell, int index) {
    auto& item = *cell.Get<BusinessItem>();
    item.OnButtonClicked.Clear();
    item.OnButtonClicked.Subscribe(this, &BusinessWindow::OpenBusiness);
    item.SetupItem(_businesses[static_cast<std::size_t>(index)]);
}

void BusinessWindow::UpdateNotify() {
    using enum BusinessType;
    const NotifierContainer& notifier = *BalanceCounter::Instance->NotifyContainer;
    ShowNews(*_startBusinessNotify, notifier.GetNewBusinessesNotifyStatus());
    ShowNews(*_businessSlotsNotify, notifier.GetNewBusinessSlotsNotifyStatus());
    NotifyInfo mergers;
    for (const BusinessType type : {ClothingBrand, SpaceAgency, HoldingCompany, HotelIndustry, BlockchainPlatform})
        mergers = mergers + notifier.GetBusinessMergesNotifyStatus(type);
    for (const BusinessType type : {HotelIndustry, BlockchainPlatform})
        mergers = mergers + notifier.GetOldPlayerMergeNotifyStatus(type);
    _businessMergersNotify->ShowNotifyStatus(mergers);
}

void BusinessWindow::OpenBusiness(const std::shared_ptr<IBusiness>& business) {
    SceneObject& screen = ScreenManager::Instance->GetScreen(BusinessKind::Get(business->GetBusinessType()).view);
    if (auto* opener = screen.Get<ScreenOpener>()) {
        opener->UnsubscribesFromForwardEnd();
        opener->onGetForwardEnd.Subscribe(this, [business] {
            if (BalanceCounter::Instance) BalanceCounter::Instance->OnNewBusinessScreenOpened.Raise(business);
        });
    }
    screen.Get<IBusinessView>()->SetupBusiness(business);
    screen.SetActive(true);
    FirebaseService::SendSimpleMessageToAllOnce("first_business_open");
}

void BusinessWindow::OpenBusinessFirstTime(const std::shared_ptr<IBusiness>& business) {
    if (!CheatsConfig::BlockTransitionOnBusiness) OpenBusiness(business);
}

void BusinessWindow::OnButtonCreateBusinessClicked() {
    const bool isFull = static_cast<int>(_businesses.size()) >= BalanceCounter::Instance->SlotsLimit();
    if (isFull && HasSlotsForSale() && !CheatsConfig::UnlimitedBusinesses) return OpenBuySlotsPopup();
    ScreenManager::Instance->Open("CreateBusinessWindow");
}

void BusinessWindow::OpenBuySlotsPopup() {
    ScreenManager::Instance->Open("BuySlotsPopupView");
    BalanceCounter::Instance->NotifyContainer->SetSeenBusinessSlotsStatus(true);
    BalanceCounter::Instance->OnBusinessesUpdated.Raise();
}

void BusinessWindow::UpdateBoosterOffer() {
    const bool isActive = SettingsContainer::IsBoosterEnabled();
    const bool hasTickets = BalanceCounter::Instance->TicketsBalance > 0;
    summaryIncomeButton->SetSpendMode(hasTickets ? SpendMode::Ticket : SpendMode::Reward);
    // While nothing can pay for it, only its promise stays, so that the list does not jump under the finger.
    const bool canBePaid = hasTickets || BusinessAdverts::CanShow(BoosterPlacement);
    boosterAds->GetBox().SetOpacity(isActive || canBePaid ? 1 : Theme::Alpha("notOnOffer"));
    arrow->SetActive(isActive);
    timer->SetActive(isActive);
    summaryIncomeButton->Object().SetActive(!isActive && canBePaid);
}

void BusinessWindow::UpdateBoosterTexts() {
    const bool isActive = SettingsContainer::IsBoosterEnabled();
    const Booster booster = Booster::OfAll();
    const int percents = static_cast<int>(std::lround(booster.share * 100));
    adBoosterTitle->SetTranslationKey(isActive ? "income_is_raised" : "raise_all_income", {percents});
    adBoosterDescription->SetTranslationKey("all_businesses_for_hours", {booster.duration.TotalHours()});
    const TimeSpan left = BalanceCounter::Instance->GetBoosterRemainingTime();
    const bool isLong = left.TotalHours() >= 1;
    timerText->SetTranslationKey(isLong ? "hours" : "minutes",
                                 {isLong ? static_cast<int>(left.TotalHours()) : left.Minutes()});
}

void BusinessWindow::OnRewardedButtonClicked(SpendMode mode) {
    if (SettingsContainer::IsBoosterEnabled()) return;
    switch (mode) {
        case SpendMode::Reward:
            return BusinessAdverts::Show(BoosterPlacement, &BusinessWindow::EnableBooster);
        case SpendMode::Ticket:
            BalanceCounter::Instance->UseTickets(1, BoosterPlacement, &BusinessWindow::EnableBooster);
            return;
    }
    throw std::out_of_range("spendMode");
}

bool BusinessWindow::EnableBooster() {
    if (!BalanceCounter::Instance->StartBooster()) return false;
    FirebaseService::SendSimpleMessageToAll("income_booster_all_businesses_used");
    Log::Info("Booster enabled");
    return true;
}

}  // namespace Korvane::Tessivar::Game
