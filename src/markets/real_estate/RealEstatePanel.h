#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "markets/real_estate/RealEstate.h"
#include "possessions/screens/PossessionPanel.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The row of an upgrade that is not bought yet. Layouts: `<use template="building_upgrade"/>`.
class PropertyUpgradeView : public View {
public:
    /// The suggested one has the brass button.
    void Init(const BuildingUpgrade& slot, bool isAffordable, bool isSuggested);
    Event<>& OnBuyClicked() const { return _buyButton->Clicked(); }

    void Bind(Binder& find) override;

private:
    Image* _upgradeImage = nullptr;
    Label* _upgradeName = nullptr;
    Label* _gain = nullptr;
    Label* _upgradePrice = nullptr;
    Button* _buyButton = nullptr;
    NotifyObject* _upgradeNotify = nullptr;
};

/// One building: to be bought, or to be improved and sold.
class RealEstatePanel : public PossessionPanel {
public:
    void Open(RealEstate::Building building);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    void Follow() override;
    bool IsOwned() const override { return _building->IsOwned; }
    void ShowPossession() override;
    void ShowUpgrades();
    void BuyUpgrade(std::size_t slot);

    RealEstate::Building _building;
    Label* _incomeValue = nullptr;
    SceneObject* _improvements = nullptr;
    SceneObject* _balanceRow = nullptr;
    std::vector<PropertyUpgradeView*> _availableUpgrade;
    std::vector<Image*> _ownedUpgrade;
    /// Upgrades bought since the panel was opened.
    int _actionCount = 0;
};

}  // namespace Korvane::Tessivar::Game
