#include "business/screens/BuySlotsPopupView.h"

#include "business/framework/BusinessAdverts.h"
#include "business/framework/BuySlotInfo.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "save/DatabaseService.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BuySlotsPopupView);

namespace {

constexpr const char* SkipPlacement = "RewardedSkipBusSlotExp";

std::string Price(const BuySlotInfo& slot) {
    return MarkAmount(StringFormatter::FormatNumberMoney(slot.Price()));
}

}  // namespace

void BuySlotsPopupView::Bind(Binder& find) {
    find("purchase", _purchaseSection);
    find("slotName", _slotForPurchaseName);
    find("slotPrice", _slotForPurchasePrice);
    find("buySlot", _buyButton);
    find("purchasing", _purchasingProcessSection);
    find("remainingTime", _remainingTime);
    find("progress", _purchasingProgressBar);
    find("percent", _percentProgress);
    find("skip", _skipPurchasingButton);
    find("nextSlots", _nextSlotsSection);
    find("next[]", _nextSlots);
    find("nextName[]", _nextSlotNames);
    find("nextPrice[]", _nextSlotPrices);
    find("line", _line);
    find("noSlots", _noAvalableSlotsSection);
    _buyButton->Clicked().Subscribe(this, &BuySlotsPopupView::OnBuySlotClicked);
    _skipPurchasingButton->Clicked().Subscribe(this, &BuySlotsPopupView::SkipExpandTimeClicked);
}

void BuySlotsPopupView::OnShown() {
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnBusinessSlotsInfoChanged.Subscribe(this, &BuySlotsPopupView::OnSlotsInfoChanged);
    economy.OnBalanceChanged.Subscribe(this, &BuySlotsPopupView::SetBuySlotButtonInteractable);
    economy.OnGlobalTick.Subscribe(this, &BuySlotsPopupView::DisplayPurchaseExecutionBlock);
    economy.RestoreSlotsAfterLoad();
    OnSlotsInfoChanged();
}

void BuySlotsPopupView::OnHidden() {
    if (!BalanceCounter::Instance) return;
    BalanceCounter& economy = *BalanceCounter::Instance;
    economy.OnBusinessSlotsInfoChanged.Unsubscribe(this, &BuySlotsPopupView::OnSlotsInfoChanged);
    economy.OnBalanceChanged.Unsubscribe(this, &BuySlotsPopupView::SetBuySlotButtonInteractable);
    economy.OnGlobalTick.Unsubscribe(this, &BuySlotsPopupView::DisplayPurchaseExecutionBlock);
}

void BuySlotsPopupView::OnSlotsInfoChanged() {
    const auto& slots = Settings::additionalSlotsContainer->Slots();
    const std::size_t bought = Services::GameServices::Get<DataBase::DatabaseService>()->BoughtSlots.size();
    _slotForPurchase = bought < slots.size() ? slots[bought] : nullptr;

    const bool isRunning = BalanceCounter::Instance->SlotExpandingID != BalanceCounter::None;
    _purchasingProcessSection->SetActive(isRunning);
    _purchaseSection->SetActive(!isRunning && _slotForPurchase);
    _noAvalableSlotsSection->SetActive(!isRunning && !_slotForPurchase);
    if (_slotForPurchase) {
        _slotForPurchaseName->SetTranslationKey("slot_number", {_slotForPurchase->SlotNumber()});
        _slotForPurchasePrice->SetText(Price(*_slotForPurchase));
    }
    DisplayPurchaseExecutionBlock();
    SetBuySlotButtonInteractable();
    DisplayNextSlots(slots, bought);
}

void BuySlotsPopupView::DisplayPurchaseExecutionBlock() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    if (economy.SlotExpandingID == BalanceCounter::None) return;
    const double progress = economy.GetSlotsUpgradingProgress();
    _remainingTime->SetText(StringFormatter::GetTimeLeftString(economy.GetSlotsUpgradingRemainingTime(), true));
    _purchasingProgressBar->SetValue(progress);
    _percentProgress->SetText(StringFormatter::FormatNumber(progress * 100) + "%");
}

void BuySlotsPopupView::DisplayNextSlots(const std::vector<std::shared_ptr<BuySlotInfo>>& slots, std::size_t bought) {
    // The one for sale stands above.
    const std::size_t shown[] = {bought + 1, bought + 2, slots.size() - 1};
    for (std::size_t i = 0; i < _nextSlots.size(); ++i) {
        const bool isNew = i < 2 || shown[i] > bought + 2;
        const bool isThere = shown[i] < slots.size() && isNew;
        _nextSlots[i]->SetActive(isThere);
        if (!isThere) continue;
        _nextSlotNames[i]->SetTranslationKey("slot_number", {slots[shown[i]]->SlotNumber()});
        if (i < _nextSlotPrices.size()) _nextSlotPrices[i]->SetText(Price(*slots[shown[i]]));
    }
    _line->SetActive(_nextSlots.back()->IsActive());
    _nextSlotsSection->SetActive(_nextSlots.front()->IsActive());
}

void BuySlotsPopupView::SetBuySlotButtonInteractable() {
    _buyButton->SetInteractable(_slotForPurchase && BalanceCounter::Instance->Balance >= _slotForPurchase->Price());
}

void BuySlotsPopupView::OnBuySlotClicked() {
    if (_slotForPurchase) BalanceCounter::Instance->BuySlot(_slotForPurchase);
}

void BuySlotsPopupView::SkipExpandTimeClicked() {
    const int slotId = BalanceCounter::Instance->SlotExpandingID;
    if (slotId == BalanceCounter::None) return;
    BusinessAdverts::Show(SkipPlacement, [slotId] { BalanceCounter::Instance->AddBusinessSlot(slotId); });
}

void BuySlotsPopupView::OnFrame() {
    _skipPurchasingButton->Object().SetActive(BusinessAdverts::CanShow(SkipPlacement));
}

}  // namespace Korvane::Tessivar::Game
