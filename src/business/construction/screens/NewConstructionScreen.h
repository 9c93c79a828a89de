#pragma once

#include "business/construction/ConstructionBusiness.h"
#include "business/construction/screens/ConstructionParts.h"
#include "business/screens/BusinessScreen.h"
#include "engine/ui/List.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

/// A kind of building in the catalogue: open, the next to open, or locked.
class ConstructionProjectShopItem : public View {
public:
    void ConfigureCell(const ConstructionBusiness& business, const ConstructionProjectValues& kind, bool isSelected,
                       std::function<void()> select);

    void Bind(Binder& find) override;

private:
    void ShowCondition(const ConstructionBusiness& business, const ConstructionProjectValues& kind);

    std::function<void()> _select;
    BuildingSiteView* _site = nullptr;
    SceneObject* _lock = nullptr;
    Label* _projectName = nullptr;
    SceneObject* _unlockedBlock = nullptr;
    Label* _projectIncome = nullptr;
    Label* _projectTime = nullptr;
    ResourceAmountsView* _cost = nullptr;
    SceneObject* _notEnoughResourcesPanel = nullptr;
    SceneObject* _selected = nullptr;
    SceneObject* _preunlockedBlock = nullptr;
    Label* _unlockCondition = nullptr;
    Label* _parts = nullptr;
    ProgressBar* _unlockProgress = nullptr;
};

/// The catalogue of buildings. The chosen one is started, or what it lacks is bought first.
class NewConstructionScreen : public BusinessScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

    int GetItemCount() override;
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;
    void StartProject();
    void OpenRefillPopup();

    /// An entry of the catalogue, or null.
    const ConstructionProjectValues* _selectedProject = nullptr;
    List* _constructionsList = nullptr;
    ResourceAmountsView* _stock = nullptr;
    Button* _startBuilding = nullptr;
    SceneObject* _refillResources = nullptr;
};

}  // namespace Korvane::Tessivar::Game
