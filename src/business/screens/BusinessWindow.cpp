/*
 * Draws the tab of all businesses: their joint income, the list, the slot limit and the common
 * booster. `Bind` finds the parts, `OnCreated` makes the window the source of its list, and
 * `Follow` splits the work: changes of businesses, balance or offer go to the full `Redraw`, the
 * global tick only to `UpdateBooster`. `OpenBusiness` serves both a press in the list and a
 * business that has just been opened.
 */
#include "business/screens/BusinessWindow.h"

#include <algorithm>
#include <cmath>

#include "business/framework/Booster.h"
#include "business/framework/BusinessKind.h"
#include "business/screens/BoosterTime.h"
#include "business/screens/BusinessItem.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/economy/BusinessSlots.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Theme.h"
#include "online/FirebaseService.h"
#include "save/GameData.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/ProfitText.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BusinessWindow);

using Services::FirebaseService;

namespace {

// The callbacks capture nothing and look up `BalanceCounter::Instance` when they run, so the offer
// does not depend on this window.
RewardOffer BoosterOfAllOffer() {
    return {.placement = "RewardedBussinessesBoost",
            .isPossible = [] { return BalanceCounter::Instance->CanStartBooster(); },
            .grant = [] { return BalanceCounter::Instance->StartBooster(); },
            .afterwards =
                [] {
                    FirebaseService::SendSimpleMessageToAll("income_booster_all_businesses_used");
                    Log::Info("Booster enabled");
                }};
}

/// Badges here are for news only.
void ShowNews(NotifyObject& badge, NotifyInfo info) {
    // `info` is a copy, so the status kept by the notifier does not change. One with
    // `ShouldNotify` set but `NotifyNew` unset reaches the badge as nothing to notify.
    info.ShouldNotify = info.ShouldNotify && info.NotifyNew;
    badge.ShowNotifyStatus(info);
}

}  // namespace

void BusinessWindow::Bind(Binder& find) {
    find("summaryIncome", _summaryIncome);
    find("raised", _arrow);
    find("booster", _boosterAds);
    find("boosterTitle", _adBoosterTitle);
    find("boosterText", _adBoosterDescription);
    find("boosterButton", _summaryIncomeButton);
    find("boosterTimer", _timer);
    find("boosterTime", _timerText);
    find("openBusiness", _openBusinessButton);
    find("newBusinesses", _startBusinessNotify);
    find("newMergers", _businessMergersNotify);
    find("newSlots", _businessSlotsNotify);
    find("limit", _businessesLimitText);
    find("slots", _businessSlotsSmallButton);
    find("moreSlots", _moreSlots);
    find("noCompanies", _noCompanies);
    find("businessList", _businessesScroll);
    find("slotsSection", _businessSlotsSection);
    find.OnClick("merge", [] { ScreenManager::Instance->Open("MergeBusinessWindow"); });
    _openBusinessButton->Clicked().Subscribe(this, &BusinessWindow::OnButtonCreateBusinessClicked);
    find("moreSlotsButton", _moreSlotsButton);
    find("closeOne", _closeOne);
    find.OnClick("moreSlotsButton", this, &BusinessWindow::OpenBuySlotsPopup);
    _businessSlotsSmallButton->Clicked().Subscribe(this, &BusinessWindow::OpenBuySlotsPopup);
}

void BusinessWindow::OnCreated() {
    BalanceCounter::Instance->OnBusinessOpened.Subscribe(this, &BusinessWindow::OpenBusinessFirstTime);
    _businessesScroll->SetSource(*this);
}

void BusinessWindow::OnShown() {
    FirebaseService::SendSimpleMessageToAllOnce("first_businesses_tab_open");
}

void BusinessWindow::OnHidden() {
    // The counter can be gone by the time the window is hidden, so it is tested before its
    // notifier is used.
    if (!BalanceCounter::Instance) return;
    // Leaving the tab counts as having seen the slots, but not before they are offered: with a
    // highest count of 6 the status stays as it is, with 7 it is set.
    if (OffersSlots()) BalanceCounter::Instance->NotifyContainer->SetSeenBusinessSlotsStatus(true);
}

void BusinessWindow::Follow() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    RedrawOn(economy.OnBusinessInfoChanged, economy.OnBusinessesUpdated, economy.OnBalanceChanged,
             _summaryIncomeButton->OnOfferChanged);
    // The tick moves the booster's time. Keeping it out of `RedrawOn` spares sorting and comparing
    // the whole list on every tick.
    WhileShown(economy.OnGlobalTick, &BusinessWindow::UpdateBooster);
}

// Goes by the highest count reached and not by the present one: a player who had 7 businesses and
// closed 3 still gets the offer.
bool BusinessWindow::OffersSlots() {
    return GameData::MaxReachedBusinessesCount >= MAX_BUSINESS_COUNT_REACHED_FOR_BUY_SLOTS_ABILITY;
}

// With 5 slots in the container, 4 bought leave one for sale and 5 bought leave none.
bool BusinessWindow::HasSlotsForSale() {
    const auto bought = BalanceCounter::Instance->Slots().Bought().size();
    return Settings::additionalSlotsContainer->SlotsCount() > static_cast<int>(bought);
}

void BusinessWindow::Redraw() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    const double income = economy.GetIncomePerHour();
    ShowProfitOrLoss(*_summaryIncome, income, StringFormatter::GetCurrencyFormatString(income));

    // Works on a copy, so the counter's own order is untouched. The newest come first, and the
    // stable sort keeps businesses with equal times in the counter's order, so that the comparison
    // below does not see a change where there is none.
    auto businesses = economy.GetBusinessList();
    std::ranges::stable_sort(businesses, std::greater(),
                             [](const auto& business) { return business->Info().OpenTime(); });
    const int count = static_cast<int>(businesses.size());
    const int limit = economy.SlotsLimit();
    // The cheat changes only the text here; whether there is room is asked of
    // `BusinessKind::HasFreeSlot` below.
    if (CheatsConfig::UnlimitedBusinesses) {
        _businessesLimitText->SetText(std::to_string(count) + "/unlimited");
    } else {
        _businessesLimitText->SetText(std::to_string(count) + "/" + std::to_string(limit));
    }
    _businessSlotsSmallButton->Object().SetActive(OffersSlots());
    _moreSlots->SetActive(HasSlotsForSale());
    // Three cases follow. With a free slot the section is hidden and the open button works. When
    // full with slots for sale, the section offers them and the open button leads to the same
    // popup. When full with none for sale, the section shows `_closeOne` and the open button is
    // disabled.
    const bool isFull = !BusinessKind::HasFreeSlot();
    _businessSlotsSection->SetActive(isFull);
    _moreSlotsButton->SetActive(HasSlotsForSale());
    _closeOne->SetActive(!HasSlotsForSale());
    _openBusinessButton->SetInteractable(!isFull || HasSlotsForSale());

    _noCompanies->SetActive(count == 0);
    // The entries follow their businesses by themselves.
    if (businesses != _businesses) {
        // The comparison is of pointers and their order, so new figures in a business do not
        // reload the list, but an added or removed business does. `_businesses` must be replaced
        // before `Reload`, because `GetItemCount` and `SetCell` read it.
        _businesses = std::move(businesses);
        _businessesScroll->Reload();
    }
    UpdateBooster();
    UpdateNotify();
}

void BusinessWindow::SetCell(SceneObject& cell, int index) {
    auto& item = *cell.Get<BusinessItem>();
    // A cell may be filled again for another index. Without clearing, one press would call
    // `OpenBusiness` once for each time the cell was filled.
    item.OnButtonClicked.Clear();
    item.OnButtonClicked.Subscribe(this, &BusinessWindow::OpenBusiness);
    item.SetupItem(_businesses[static_cast<std::size_t>(index)]);
}

void BusinessWindow::UpdateNotify() {
    const NotifierContainer& notifier = *BalanceCounter::Instance->NotifyContainer;
    ShowNews(*_startBusinessNotify, notifier.GetNewBusinessesNotifyStatus());
    ShowNews(*_businessSlotsNotify, notifier.GetNewBusinessSlotsNotifyStatus());
    // The badge of mergers takes its status as it is, without the filter for news.
    _businessMergersNotify->ShowNotifyStatus(notifier.GetTotalMergesNotifyStatus());
}

void BusinessWindow::OpenBusiness(const std::shared_ptr<IBusiness>& business) {
    SceneObject& screen = ScreenManager::Instance->GetScreen(BusinessKind::Get(business->GetBusinessType()).view);
    if (auto* opener = screen.Get<ScreenOpener>()) {
        // The screen is looked up by kind, so two businesses of one kind share it. The callback
        // left by an earlier opening would announce the wrong business and is cleared first.
        opener->onGetForwardEnd.Clear();
        opener->onGetForwardEnd.Subscribe(this, [business] {
            if (BalanceCounter::Instance) BalanceCounter::Instance->OnNewBusinessScreenOpened.Raise(business);
        });
    }
    // The business has to be set before the screen is activated, since `BusinessScreen::Follow`
    // and the drawing dereference it.
    screen.Get<IBusinessView>()->SetupBusiness(business);
    screen.SetActive(true);
    FirebaseService::SendSimpleMessageToAllOnce("first_business_open");
}

void BusinessWindow::OpenBusinessFirstTime(const std::shared_ptr<IBusiness>& business) {
    if (!CheatsConfig::BlockTransitionOnBusiness) OpenBusiness(business);
}

void BusinessWindow::OnButtonCreateBusinessClicked() {
    if (!BusinessKind::HasFreeSlot() && HasSlotsForSale()) return OpenBuySlotsPopup();
    ScreenManager::Instance->Open("CreateBusinessWindow");
}

void BusinessWindow::OpenBuySlotsPopup() {
    ScreenManager::Instance->Open("BuySlotsPopupView");
    // The seen status is set before the event is raised, so that `UpdateNotify`, reached through
    // `Redraw`, already reads the new one.
    BalanceCounter::Instance->NotifyContainer->SetSeenBusinessSlotsStatus(true);
    BalanceCounter::Instance->OnBusinessesUpdated.Raise();
}

void BusinessWindow::UpdateBooster() {
    const bool isActive = SettingsContainer::IsBoosterEnabled();
    // Comes before `IsOffered` is asked below, so that the opacity goes by the present offer.
    _summaryIncomeButton->SetOffer(BoosterOfAllOffer());
    // While nothing can pay for it, only its promise stays, so that the list does not jump under the finger.
    _boosterAds->GetBox().SetOpacity(isActive || _summaryIncomeButton->IsOffered() ? 1 : Theme::Alpha("notOnOffer"));
    _arrow->SetActive(isActive);
    _timer->SetActive(isActive);
    const Booster booster = Booster::OfAll();
    // Rounded and not cut: as a double, 0.29 times 100 comes out just under 29, and a plain cast
    // would show 28.
    const int percents = static_cast<int>(std::lround(booster.share * 100));
    _adBoosterTitle->SetTranslationKey(isActive ? "income_is_raised" : "raise_all_income", {percents});
    _adBoosterDescription->SetTranslationKey("all_businesses_for_hours", {booster.duration.TotalHours()});
    ShowBoosterTime(*_timerText, BalanceCounter::Instance->GetBoosterRemainingTime());
}

}  // namespace Korvane::Tessivar::Game
