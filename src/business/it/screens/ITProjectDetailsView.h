/*
 * Declares the screen on which a team is gathered for a chosen project; it keeps the project and
 * the widgets, while the ticks stay on the employees.
 */
#pragma once

#include <array>

#include "business/it/screens/ITScreen.h"
#include "engine/ui/Toggle.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// A project before its start: the team that the player puts together for it, and its acceleration.
class ITProjectDetailsView : public ITScreen<> {
public:
    /// With nobody ticked.
    void OpenProjectDetails(std::shared_ptr<ITBusiness> company, const ITProjectTemplate& project);

    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    // The widgets of one group's row: whether the need is met, the skill ticked so far and the
    // skill needed. They are null until Bind has found them.
    struct Group {
        CheckMark* isMet = nullptr;
        Label* current = nullptr;
        Label* need = nullptr;
    };

    void Follow() override;
    void SetupView() override;
    // Called at the end of SetupView, with the readiness worked out there; the offer can be taken
    // only while the team is ready.
    void ShowAcceleration(bool isReady);
    void StartProject();

    // A copy, so the screen does not depend on how long the caller's project lives.
    ITProjectTemplate _selectedProject;
    Label* _name = nullptr;
    Image* _picture = nullptr;
    Label* _price = nullptr;
    // Entry i belongs to `ITGroups[i]`; Bind and SetupView both rely on this order.
    std::array<Group, ITGroups.size()> _groups;
    Label* _projectTime = nullptr;
    SceneObject* _accelerateProjectBlock = nullptr;
    Label* _accelerationText = nullptr;
    RewardButtonView* _accelerate = nullptr;
    SceneObject* _accelerated = nullptr;
    Button* _startProject = nullptr;
};

}  // namespace Korvane::Tessivar::Game
