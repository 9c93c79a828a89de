#pragma once

#include <vector>

#include "business/framework/BusinessType.h"
#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

class SuperBusinessMergeItem;

/// The first step of a merger: every super business with what it takes. `MergeConfirmView` is the next.
class MergeBusinessWindow : public View {
public:
    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override;
    void SetupNotifyStatus();
    void OpenConfirmScreen(BusinessType type);

    std::vector<SuperBusinessMergeItem*> _businessMerges;
    SceneObject* _items = nullptr;
    std::shared_ptr<const Template> _item;
};

}  // namespace Korvane::Tessivar::Game
