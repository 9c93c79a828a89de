#pragma once

#include <memory>
#include <vector>

#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

class BuySlotInfo;

/// Sells business slots one by one: the next one, the time until it comes, and what follows.
class BuySlotsPopupView : public View {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override;
    void DisplayPurchaseExecutionBlock();
    void DisplayNextSlots(const std::vector<std::shared_ptr<BuySlotInfo>>& forSale);

    SceneObject* _purchaseSection = nullptr;
    Localization::LocalizationText* _slotForPurchaseName = nullptr;
    Label* _slotForPurchasePrice = nullptr;
    BuyButtonView* _buyButton = nullptr;
    WaitView* _purchasingProcessSection = nullptr;
    SceneObject* _nextSlotsSection = nullptr;
    /// The next two slots and the last one.
    std::vector<SceneObject*> _nextSlots;
    std::vector<Localization::LocalizationText*> _nextSlotNames;
    std::vector<Label*> _nextSlotPrices;
    SceneObject* _line = nullptr;
    SceneObject* _noAvailableSlotsSection = nullptr;
};

}  // namespace Korvane::Tessivar::Game
