#pragma once

#include "business/dealer/screens/CarDealerScreen.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// The expansions of a dealer's service or, with `set-showroom="true"`, of its showroom; while one runs, its wait.
class DealerUpgradeView : public CarDealerScreen {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    CarDealership::Department _department = CarDealership::Department::Service;
    GarageGauge* _places = nullptr;
    SceneObject* _upgrades = nullptr;
    std::vector<BuyButtonView*> _options;
    std::vector<Label*> _times;
    WaitView* _expansionInProgress = nullptr;
};

}  // namespace Korvane::Tessivar::Game
