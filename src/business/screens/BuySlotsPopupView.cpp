/*
 * Sells the additional slots in the order of their container. `Redraw` drops those already bought,
 * offers the first that is left and shows the ones after it as a preview. Purchases and the
 * skipping of the wait go through `BalanceCounter`, whose events bring the popup back to `Redraw`,
 * so it keeps no progress of its own.
 */
#include "business/screens/BuySlotsPopupView.h"

#include <algorithm>

#include "business/framework/BuySlotInfo.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "core/economy/BusinessSlots.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BuySlotsPopupView);

namespace {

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
    find("nextSlots", _nextSlotsSection);
    find("next[]", _nextSlots);
    find("nextName[]", _nextSlotNames);
    find("nextPrice[]", _nextSlotPrices);
    find("line", _line);
    find("noSlots", _noAvailableSlotsSection);
}

void BuySlotsPopupView::OnShown() {
    BalanceCounter::Instance->RestoreSlotsAfterLoad();
}

void BuySlotsPopupView::Follow() {
    // The tick is needed for the wait: its remaining time and progress are read anew at each
    // redraw.
    RedrawOn(BalanceCounter::Instance->OnBusinessSlotsInfoChanged, BalanceCounter::Instance->OnGlobalTick);
}

void BuySlotsPopupView::Redraw() {
    // A copy, so that erasing the bought slots leaves the container whole.
    auto forSale = Settings::additionalSlotsContainer->Slots();
    std::erase_if(forSale, [&bought = BalanceCounter::Instance->Slots().Bought()](const auto& slot) {
        return std::ranges::count(bought, slot) > 0;
    });
    const auto slot = forSale.empty() ? nullptr : forSale.front();

    const bool isRunning = BalanceCounter::Instance->SlotExpandingID != BalanceCounter::None;
    _purchasingProcessSection->Object().SetActive(isRunning);
    // Just one of the three sections is active: a running expansion hides the other two, even when
    // there is a next slot to sell.
    _purchaseSection->SetActive(!isRunning && slot);
    _noAvailableSlotsSection->SetActive(!isRunning && !slot);
    if (slot) {
        _slotForPurchaseName->SetTranslationKey("slot_number", {slot->SlotNumber()});
        _slotForPurchasePrice->SetText(Price(*slot));
        _buyButton->SetOffer({.price = slot->Price(), .buy = [slot] { BalanceCounter::Instance->BuySlot(slot); }});
    }
    DisplayPurchaseExecutionBlock();
    DisplayNextSlots(forSale);
}

void BuySlotsPopupView::DisplayPurchaseExecutionBlock() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    if (economy.SlotExpandingID == BalanceCounter::None) return;
    // Copied for the callback, because `SlotExpandingID` may have changed by the time the reward
    // is granted.
    const int slotId = economy.SlotExpandingID;
    _purchasingProcessSection->Show(economy.GetSlotsUpgradingRemainingTime(), economy.GetSlotsUpgradingProgress(),
                                    {.placement = "RewardedSkipBusSlotExp",
                                     .tickets = RewardOffer::AdvertOnly,
                                     .grant = [slotId] { return BalanceCounter::Instance->AddBusinessSlot(slotId); }});
}

// Expects between one and three places from the layout, as `shown` has three entries and the first
// and last place are read at the end. With an empty list the last index wraps round to the largest
// `size_t`, and the test against `size()` hides that place too.
void BuySlotsPopupView::DisplayNextSlots(const std::vector<std::shared_ptr<BuySlotInfo>>& forSale) {
    // The first stands above.
    const std::size_t shown[] = {1, 2, forSale.size() - 1};
    for (std::size_t i = 0; i < _nextSlots.size(); ++i) {
        // Keeps the last slot from repeating one of the first two. With 6 for sale the places show
        // indexes 1, 2 and 5; with 3 the last index is 2 again, so the third place is hidden.
        const bool isNew = i < 2 || shown[i] > 2;
        const bool isThere = shown[i] < forSale.size() && isNew;
        _nextSlots[i]->SetActive(isThere);
        if (!isThere) continue;
        _nextSlotNames[i]->SetTranslationKey("slot_number", {forSale[shown[i]]->SlotNumber()});
        // A layout may have fewer prices than places, and a place beyond them shows its name
        // alone.
        if (i < _nextSlotPrices.size()) _nextSlotPrices[i]->SetText(Price(*forSale[shown[i]]));
    }
    // The line goes with the last place and the section with the first: with three places and 3
    // slots for sale, the section stands without the line.
    _line->SetActive(_nextSlots.back()->IsActive());
    _nextSlotsSection->SetActive(_nextSlots.front()->IsActive());
}

}  // namespace Korvane::Tessivar::Game
