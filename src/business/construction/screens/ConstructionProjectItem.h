/*
 * Declares a list cell that shares ownership of its company and project and redraws itself from
 * them. Bind has to come before any drawing, since the widget pointers start as null.
 */
#pragma once

#include "business/construction/ConstructionBusiness.h"
#include "business/construction/screens/ConstructionParts.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// A building on the company's screen: its time and its speed-up, or the button that sells it.
class ConstructionProjectItem : public View {
public:
    void ConfigureCell(std::shared_ptr<ConstructionBusiness> business, std::shared_ptr<ConstructionProject> project);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    // Passes a copy of the pointer, so the project outlives the call even if the sale leads to
    // this cell being given another project.
    void SellProject() { _business->SellProject(std::shared_ptr(_project)); }

    std::shared_ptr<ConstructionBusiness> _business;
    std::shared_ptr<ConstructionProject> _project;
    BuildingSiteView* _site = nullptr;
    Label* _projectName = nullptr;
    Label* _projectIncome = nullptr;
    Label* _projectTime = nullptr;
    SceneObject* _remainingTimeBlock = nullptr;
    Button* _sellProjectButton = nullptr;
    RewardButtonView* _speedUpProjectButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
