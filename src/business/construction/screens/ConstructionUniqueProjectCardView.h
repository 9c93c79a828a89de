#pragma once

#include "business/construction/ConstructionBusiness.h"
#include "business/construction/screens/ConstructionParts.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The unique project on the company's screen: offered, being built, completed or failed. A tap opens its window.
class ConstructionUniqueProjectCardView : public View {
public:
    /// Call it in a `Redraw` that runs each second. The card hides while there is no project.
    void Show(std::shared_ptr<ConstructionBusiness> business);

    void Bind(Binder& find) override;

private:
    void ShowStatus(const ConstructionUniqueProject& project);
    void OpenWindow();

    std::shared_ptr<ConstructionBusiness> _business;
    BuildingSiteView* _site = nullptr;
    Label* _name = nullptr;
    Label* _sellPrice = nullptr;
    Label* _timer = nullptr;
    Label* _status = nullptr;
    StageBlocksView* _stages = nullptr;
    SceneObject* _failedCloseButton = nullptr;
    NotifyObject* _notify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
