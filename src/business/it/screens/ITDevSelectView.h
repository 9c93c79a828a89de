#pragma once

#include <vector>

#include "business/it/screens/ITEmployeeItem.h"
#include "business/it/screens/ITScreen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/InputField.h"
#include "shell/widgets/ItemList.h"
#include "shell/widgets/SortButton.h"

namespace Korvane::Tessivar::Game {

/// A box in which the player types how many free people of one position he wants.
class ITQuickSelectContainer : public View {
public:
    Event<ITEmployeeCode, int> OnMembersSelected;

    /// What was typed stays, as far as there are that many.
    void SetupTeamMembers(ITEmployeeCode position, int availableMembers);
    void Clear() { _membersQuantity->SetTextSilently(""); }

    void Bind(Binder& find) override;

private:
    void UpdateQuantity();

    ITEmployeeCode _code = ITEmployeeCode::JUNIOR;
    int _availableMembers = 0;
    Label* _teamMemberType = nullptr;
    Label* _availableMembersCount = nullptr;
    InputField* _membersQuantity = nullptr;
    Button* _selectMembersButton = nullptr;
};

/// The free people of one group, to be ticked for a project's team. The ticks are the employees' `PreSelected`.
class ITDevSelectView : public ITScreen<> {
public:
    static inline Event<> OnSelectedEmployeesChanged;

    /// `need` is the skill that the project asks of the group.
    void OpenSelectMembersWindow(std::shared_ptr<ITBusiness> company, ITEmployeeCode group, int need);

    void OpenPrepared() override;
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    void SetupQuickSelectContainers(const ITPeople& members);
    void ShowFaces(const ITPeople& selected);
    void CountTo(int skill);
    void ShowSkill(double skill);

    ITPeople Members() const { return PeopleOf(Company()->FreeEmployees(), _code); }
    /// A team has at most one team lead.
    void PreSelect(ITEmployee& employee);
    /// The first of that position in the order of hiring, and no other of it.
    void QuickSelectMembers(ITEmployeeCode position, int quantity);

    ITEmployeeCode _code = ITEmployeeCode::DEVELOPER;
    int _need = 0;
    Label* _title = nullptr;
    Label* _totalSkill = nullptr;
    Label* _neededSkill = nullptr;
    int _skill = 0;
    /// On its way to `_skill`.
    double _shownSkill = 0;
    Tween _counting;
    std::vector<Image*> _faces;
    std::vector<ITQuickSelectContainer*> _quickSelectDevContainers;
    SceneObject* _quickHireNotAvailable = nullptr;
    ToggleButtonGroup* _sortTypes = nullptr;
    ItemList<ITEmployeeItem> _data;
};

}  // namespace Korvane::Tessivar::Game
