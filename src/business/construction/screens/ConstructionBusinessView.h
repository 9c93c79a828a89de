/*
 * Declares the company's profile view, which is also the source of its own list: the item count
 * comes from the _projects member and SetCell fills the cell of a given index. Bind is where the
 * widget pointers, null at first, can be looked up.
 */
#pragma once

#include "business/construction/screens/ConstructionUniqueProjectCardView.h"
#include "business/screens/BusinessProfileViewBase.h"
#include "engine/ui/List.h"

namespace Korvane::Tessivar::Game {

/// The profile screen of a construction company: its stock, its unique project and its buildings.
class ConstructionBusinessView : public BusinessProfileViewBase, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

    // Counts _projects and not the company's own collection, so an index given to SetCell belongs
    // to _projects as it was last set.
    int GetItemCount() override { return static_cast<int>(_projects.size()); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;
    void ShowUniqueProjectCount(const ConstructionUniqueProject& project);
    std::shared_ptr<IBusiness> MakePrepared() const override;

    /// As the list has them.
    ConstructionBusiness::Projects _projects;
    List* _projectsList = nullptr;
    Label* _underConstruction = nullptr;
    ResourceAmountsView* _stock = nullptr;
    ConstructionUniqueProjectCardView* _uniqueProjectInfoView = nullptr;
    SceneObject* _uniqueProjectsListButton = nullptr;
    Label* _openedProjectCount = nullptr;
    SceneObject* _counts = nullptr;
    Label* _numberBuildingsInProgress = nullptr;
    SceneObject* _ready = nullptr;
    Label* _readyForSale = nullptr;
    SceneObject* _empty = nullptr;
};

}  // namespace Korvane::Tessivar::Game
