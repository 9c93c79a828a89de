#pragma once

#include "business/it/screens/ITProjectItem.h"
#include "business/it/screens/ITScreen.h"
#include "shell/widgets/ItemList.h"

namespace Korvane::Tessivar::Game {

/// The catalogue of projects, below the skill that the free staff has.
class ITNewProjectsView : public ITScreen<> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    /// In the order of `ITGroups`.
    std::vector<Label*> _resources;
    ItemList<ITNewProjectItem> _projectsData;
};

}  // namespace Korvane::Tessivar::Game
