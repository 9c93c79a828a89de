#pragma once

#include <memory>

#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "residence/PreciousResource.h"

namespace Korvane::Tessivar::Game {

class BusinessItem;
class BuySectionView;
class ConditionRows;
class WaitView;

/// The current task of a resource: what it asks for, and the button that pays or skips.
class VaultTaskView : public View {
public:
    /// Call it in a `Redraw` that runs each second.
    void Show(std::shared_ptr<PreciousResource> resource);
    /// Hands over what the shown task asks for.
    void Execute();
    void Bind(Binder& find) override;

private:
    void ShowPayTask(const TypicalResourceTaskInfo& terms);
    void ShowBusinessTask(const std::shared_ptr<IBusiness>& business);

    std::shared_ptr<PreciousResource> _resource;
    /// The one that the player sees: a tap is for it, whichever is current by then.
    const IResourceTask* _task = nullptr;
    Label* _expansionDescription = nullptr;
    SceneObject* _terms = nullptr;
    Label* _costsText = nullptr;
    Label* _leadTime = nullptr;
    SceneObject* _businessBlock = nullptr;
    Label* _businessTaskTitle = nullptr;
    Label* _businessTaskDescription = nullptr;
    BusinessItem* _businessItem = nullptr;
    ConditionRows* _conditions = nullptr;
    BuySectionView* _pay = nullptr;
    WaitView* _wait = nullptr;
};

}  // namespace Korvane::Tessivar::Game
