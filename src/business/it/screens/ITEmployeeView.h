#pragma once

#include "business/it/screens/ITProjectItem.h"
#include "business/it/screens/ITScreen.h"
#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

/// The card of one person: somebody on the staff, who can be dismissed while free, or an offer to be hired.
class ITEmployeeView : public ITScreen<> {
public:
    void OpenEmployeeInfo(std::shared_ptr<ITBusiness> company, std::shared_ptr<ITEmployee> employee);
    void OpenRecruitInfo(std::shared_ptr<ITBusiness> company, std::shared_ptr<ITEmployee> offer);

    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    std::shared_ptr<ITEmployee> _employee;
    bool _isOffer = false;
    Image* _face = nullptr;
    Label* _name = nullptr;
    Label* _type = nullptr;
    Label* _salary = nullptr;
    Label* _skill = nullptr;
    SceneObject* _participatingInProject = nullptr;
    ITProjectItem* _activeProject = nullptr;
    SceneObject* _offer = nullptr;
    SceneObject* _noWorkstation = nullptr;
    Button* _hireButton = nullptr;
    Button* _fireButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
