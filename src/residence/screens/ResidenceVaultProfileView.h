/*
 * Declares the base for screens that show a single resource, and the vault profile screen built on
 * it. A screen is opened with a residence and a type, and its drawing then works from the shared
 * `_resource`. The widget pointers start as null and belong to the layout, so `Bind` has to come
 * before the first `UpdateView`.
 */
#pragma once

#include "residence/screens/ResidenceScreen.h"

namespace Korvane::Tessivar::Game {

class ChangeView;
class CheckMarkRow;
class ExpansionOfferView;
class WaitView;

/// A screen of one resource, in its colour.
class ResourceScreen : public ResidenceScreen {
public:
    // An override calls this version first, since it needs `_resource` for the rest of its own
    // setup.
    virtual void Open(std::shared_ptr<Residence> residence, ResourceType type);
    // Goes through the virtual `Open`, so a derived screen's own setup runs here too, with gold as
    // the type.
    void OpenPrepared() override { Open(PreparedResidence(), ResourceType::Gold); }

protected:
    void Follow() override;

    std::shared_ptr<PreciousResource> _resource;
};

/// The vault of one resource: what lies in it, what that has gained, and how it can grow.
class ResidenceVaultProfileView : public ResourceScreen {
public:
    void Bind(Binder& find) override;

private:
    void UpdateView() override;
    void UpdateVisualizationSection();
    void ShowPlaces();
    void ArrangeShelf();
    void ActivateActualVaultStage();

    Label* _title = nullptr;
    Label* _vaultCostText = nullptr;
    ChangeView* _priceDifference = nullptr;
    std::vector<Image*> _vaultIcons;
    SceneObject* _shelfRoom = nullptr;
    CheckMarkRow* _shelf = nullptr;
    int _places = 0;
    Label* _resourcePerBlockText = nullptr;
    Label* _resourcesAmountText = nullptr;
    Label* _percentText = nullptr;
    ProgressBar* _resourceFullnessBar = nullptr;
    Label* _resourcesReceivedText = nullptr;
    Label* _maxVaultCapacityValueText = nullptr;
    SceneObject* _choice = nullptr;
    std::vector<ExpansionOfferView*> _offers;
    std::vector<SceneObject*> _lines;
    SceneObject* _execution = nullptr;
    Label* _addedText = nullptr;
    WaitView* _wait = nullptr;
    SceneObject* _maximum = nullptr;
    Button* _sellButton = nullptr;
    Button* _buyButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
