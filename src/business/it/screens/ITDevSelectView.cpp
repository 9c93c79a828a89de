/*
 * Lets the player tick free people for one group of a project's team, singly or by number. The
 * ticks live in `PreSelected` on the shared employees, not in the view. Both ways of ticking end
 * by raising `OnSelectedEmployeesChanged`, and the redraw that follows updates the faces, skill,
 * boxes and list. The skill shown is animated apart from its true value: `_skill` is the target
 * and `_shownSkill` the number on screen.
 */
#include "business/it/screens/ITDevSelectView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Motions.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using enum ITEmployeeCode;

namespace {

constexpr double MotionSeconds = 0.25;
constexpr float FaceTravel = 60;

}  // namespace

REGISTER_COMPONENT(ITQuickSelectContainer);
REGISTER_COMPONENT(ITDevSelectView);

void ITQuickSelectContainer::Bind(Binder& find) {
    find("teamMemberType", _teamMemberType);
    find("available", _availableMembersCount);
    find("quantity", _membersQuantity);
    find("select", _selectMembersButton);
    _membersQuantity->Changed().Subscribe(this, [this](const std::string&) { UpdateQuantity(); });
    find.OnClick("select", [this] {
        _membersQuantity->Deselect();
        OnMembersSelected.Raise(_code, _membersQuantity->WholeNumber(_availableMembers));
    });
}

// The position and limit are stored first, because `UpdateQuantity` reads the limit and a later
// click sends both.
void ITQuickSelectContainer::SetupTeamMembers(ITEmployeeCode position, int availableMembers) {
    _code = position;
    _availableMembers = availableMembers;
    _teamMemberType->SetKey(GetTeamPositionKeyByCode(position));
    _availableMembersCount->SetText(Localize("available_template", availableMembers));
    UpdateQuantity();
}

void ITQuickSelectContainer::UpdateQuantity() {
    const int quantity = _membersQuantity->WholeNumber(_availableMembers);
    // With 5 people available, a typed 12 becomes 5. The text is set silently so that the
    // correction does not call this method again. A quantity of 0 leaves the text alone and only
    // disables the button.
    if (quantity > 0 && quantity != _membersQuantity->WholeNumber())
        _membersQuantity->SetTextSilently(std::to_string(quantity));
    _selectMembersButton->SetInteractable(quantity > 0);
}

void ITDevSelectView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("title", _title);
    find("totalSkill", _totalSkill);
    find("neededSkill", _neededSkill);
    find("faces[]", _faces);
    find("quickSelect[]", _quickSelectDevContainers);
    find("quickHireNotAvailable", _quickHireNotAvailable);
    find("sortTypes", _sortTypes);
    for (ITQuickSelectContainer* box : _quickSelectDevContainers)
        box->OnMembersSelected.Subscribe(this, &ITDevSelectView::QuickSelectMembers);
    _sortTypes->OnSelectionChanged.Subscribe(this, [this](int) {
        SetupView();
        _data.ScrollToStart();
    });
    _data.Bind(find, "members", [this](const auto& employee) { PreSelect(*employee); });
}

// The group and need must be set before `Open`, since drawing depends on them. The skill is read
// before `company` is moved away.
void ITDevSelectView::OpenSelectMembersWindow(std::shared_ptr<ITBusiness> company, ITEmployeeCode group, int need) {
    _code = group;
    _need = need;
    _sortTypes->DeselectAll();
    for (ITQuickSelectContainer* box : _quickSelectDevContainers)
        box->Clear();
    // Puts the new group's skill up at once, so that the number does not count over from the group
    // shown before. With `_skill` already set, `CountTo` has nothing to do on the first draw.
    _counting.Stop();
    _skill = SkillOf(company->SelectedEmployees(), group);
    ShowSkill(_skill);
    Open(std::move(company));
    _data.ScrollToStart();
}

void ITDevSelectView::OpenPrepared() {
    const auto company = MakePreparedITCompany();
    const ITPeople developers = PeopleOf(company->FreeEmployees(), DEVELOPER);
    // Needs at least five free developers. The fourth stays unticked, so the list shows a gap in
    // the ticks.
    for (const std::size_t index : {0u, 1u, 2u, 4u})
        developers[index]->PreSelected = true;
    OpenSelectMembersWindow(company, DEVELOPER, 570);
}

void ITDevSelectView::Follow() {
    BusinessScreen::Follow();
    // `PreSelect` and `QuickSelectMembers` do not draw anything themselves; their changes reach
    // the screen through this.
    RedrawOn(OnSelectedEmployeesChanged);
}

void ITDevSelectView::SetupView() {
    const ITPeople members = Members();
    const ITPeople selected = PeopleOf(Company()->SelectedEmployees(), _code);
    _title->SetKey(_code == TEAM_LEAD ? "team_leader" : GetTeamPositionKeyByCode(_code));
    CountTo(SkillOf(selected, _code));
    _neededSkill->SetText("/" + StringFormatter::FormatNumber(_need));
    _neededSkill->Object().SetActive(_need > 0);
    ShowFaces(selected);
    SetupQuickSelectContainers(members);
    _data.Show(SortPeople(members, _sortTypes->CurrentSelection()));
}

void ITDevSelectView::SetupQuickSelectContainers(const ITPeople& members) {
    std::vector<ITEmployeeCode> positions;
    // Developers get a box for each grade, designers and testers one box, and team leads none, as
    // only one lead can be ticked.
    if (_code == DEVELOPER) {
        positions = {JUNIOR, MIDDLE, SENIOR};
    } else if (_code != TEAM_LEAD) {
        positions = {_code};
    }
    _quickHireNotAvailable->SetActive(positions.empty());
    for (std::size_t i = 0; i < _quickSelectDevContainers.size(); ++i) {
        ITQuickSelectContainer& box = *_quickSelectDevContainers[i];
        // Boxes beyond the positions are hidden. The scene needs three of them for all the grades
        // to appear.
        box.Object().SetActive(i < positions.size());
        if (i < positions.size())
            box.SetupTeamMembers(positions[i], static_cast<int>(PeopleOf(members, positions[i]).size()));
    }
}

void ITDevSelectView::ShowFaces(const ITPeople& selected) {
    for (std::size_t i = 0; i < _faces.size(); ++i) {
        SceneObject& ring = *_faces[i]->Object().Parent();
        const bool isTaken = i < selected.size();
        if (isTaken) _faces[i]->SetPicture(selected[i]->Portrait());
        // Only a ring that was hidden slides in, so a redraw does not replay the motion for faces
        // already there. This has to be checked before `SetActive` below.
        if (isTaken && !ring.IsActive()) {
            ring.GetBox().SetOffset({FaceTravel, 0});
            MoveTo(ring.GetBox(), {}, MotionSeconds).SetEase(Ease::OutCubic);
        }
        ring.SetActive(isTaken);
    }
}

void ITDevSelectView::CountTo(int skill) {
    // Stores the new target and compares the old one, so a redraw with the same skill lets a
    // running count go on.
    if (std::exchange(_skill, skill) == skill) return;
    _counting.Stop();
    // Starts from the number on screen: if a count from 100 to 200 is at 150 when the target
    // becomes 300, it goes on from 150.
    _counting = Animate(*this, MotionSeconds,
                        [this, from = _shownSkill](double share) { ShowSkill(Mix(from, _skill, share)); });
}

void ITDevSelectView::ShowSkill(double skill) {
    _shownSkill = skill;
    _totalSkill->SetText(StringFormatter::FormatNumber(skill));
}

void ITDevSelectView::PreSelect(ITEmployee& employee) {
    // Worked out before the loop, which clears this lead too. Read afterwards, a second click
    // would tick the lead again instead of removing the tick.
    const bool isTicked = !employee.PreSelected;
    if (employee.Type == TEAM_LEAD) {
        for (const auto& lead : Members())
            lead->PreSelected = false;
    }
    employee.PreSelected = isTicked;
    OnSelectedEmployeesChanged.Raise();
}

void ITDevSelectView::QuickSelectMembers(ITEmployeeCode position, int quantity) {
    // Sets the whole position anew: a quantity of 2 among five juniors ticks the first two and
    // unticks the other three. "First" follows `Members()`, not the sorting on screen.
    for (const auto& employee : PeopleOf(Members(), position))
        employee->PreSelected = quantity-- > 0;
    // Raised once after the loop, so the whole batch needs one redraw.
    OnSelectedEmployeesChanged.Raise();
}

}  // namespace Korvane::Tessivar::Game
