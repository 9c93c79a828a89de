#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

class BuySlotInfo;

/// Sells business slots one by one: the next one, the time until it comes, and what follows.
class BuySlotsPopupView : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;
    void OnFrame() override;

private:
    void OnSlotsInfoChanged();
    void DisplayPurchaseExecutionBlock();
    void DisplayNextSlots(const std::vector<std::shared_ptr<BuySlotInfo>>& slots, std::size_t bought);
    void SetBuySlotButtonInteractable();
    void OnBuySlotClicked();
    void SkipExpandTimeClicked();

    std::shared_ptr<BuySlotInfo> _slotForPurchase;
    SceneObject* _purchaseSection = nullptr;
    Localization::LocalizationText* _slotForPurchaseName = nullptr;
    Label* _slotForPurchasePrice = nullptr;
    Button* _buyButton = nullptr;
    SceneObject* _purchasingProcessSection = nullptr;
    Label* _remainingTime = nullptr;
    ProgressBar* _purchasingProgressBar = nullptr;
    Label* _percentProgress = nullptr;
    Button* _skipPurchasingButton = nullptr;
    SceneObject* _nextSlotsSection = nullptr;
    /// The next two slots and the last one.
    std::vector<SceneObject*> _nextSlots;
    std::vector<Localization::LocalizationText*> _nextSlotNames;
    std::vector<Label*> _nextSlotPrices;
    SceneObject* _line = nullptr;
    SceneObject* _noAvalableSlotsSection = nullptr;
};

}  // namespace Korvane::Tessivar::Game
