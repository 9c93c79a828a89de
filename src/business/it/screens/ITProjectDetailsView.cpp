/*
 * Lets the player put together a team for one project, speed the project up and start it. Opening
 * copies the project and clears the ticks; a tap on a group opens the selection screen, which
 * ticks employees and reports changes through a static event. That event redraws this screen, and
 * SetupView compares the ticked team with the project's needs. The team is not stored here:
 * SetupView and StartProject each ask the company for the ticked people.
 */
#include "business/it/screens/ITProjectDetailsView.h"

#include <cmath>

#include "business/it/screens/ITDevSelectView.h"
#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ITProjectDetailsView);

void ITProjectDetailsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("title", _name);
    find("picture", _picture);
    find("price", _price);
    for (std::size_t i = 0; i < _groups.size(); ++i) {
        const ITEmployeeCode group = ITGroups[i];
        // The layout's ids are made from the group's name, so a group added to `ITGroups` needs
        // its own block with a matching id.
        const std::string id = "select" + NameOf(group);
        find(id + "/isMet", _groups[i].isMet);
        find(id + "/current", _groups[i].current);
        find(id + "/need", _groups[i].need);
        // The group is fixed when binding, but the need is read at the tap, so one binding serves
        // whichever project is open.
        find.OnClick(id, [this, group] {
            ScreenOf<ITDevSelectView>().OpenSelectMembersWindow(Company(), group, _selectedProject.Need(group));
        });
    }
    find("projectTime", _projectTime);
    find("accelerateProjectBlock", _accelerateProjectBlock);
    find("accelerationText", _accelerationText);
    find("accelerate", _accelerate);
    find("accelerated", _accelerated);
    find("startProject", _startProject);
    find.OnClick("startProject", this, &ITProjectDetailsView::StartProject);
}

void ITProjectDetailsView::OpenProjectDetails(std::shared_ptr<ITBusiness> company, const ITProjectTemplate& project) {
    _selectedProject = project;
    // The ticks live on the employees and would otherwise carry over from the project looked at
    // before. They are cleared before Open, ahead of the first drawing of the team.
    for (const auto& employee : company->Employees())
        employee->PreSelected = false;
    Open(std::move(company));
}

void ITProjectDetailsView::OpenPrepared() {
    // Takes the last project of the catalogue, which must not be empty.
    OpenProjectDetails(MakePreparedITCompany(), Settings::ITProjectsContainer->itProjects.back());
}

void ITProjectDetailsView::Follow() {
    BusinessScreen::Follow();
    // Two things change the picture from outside: the ticks made on the selection screen and the
    // state of the acceleration offer.
    RedrawOn(ITDevSelectView::OnSelectedEmployeesChanged, _accelerate->OnOfferChanged);
}

void ITProjectDetailsView::SetupView() {
    const ITProjectTemplate& project = _selectedProject;
    const ITPeople team = Company()->SelectedEmployees();
    _name->SetKey(project.NameKey);
    _picture->SetPicture(project.ImageName);
    _price->SetText(MarkWholeAmount(Company()->Proceeds(project.Cost)));
    for (std::size_t i = 0; i < _groups.size(); ++i) {
        const int skill = SkillOf(team, ITGroups[i]);
        const int need = project.Need(ITGroups[i]);
        // A need of 0 counts as met with nobody ticked, although the label still says that none
        // are selected. With a need of 50, a skill of 30 shows its figure but no check mark.
        _groups[i].isMet->SetChecked(skill >= need);
        _groups[i].current->SetText(skill > 0 ? StringFormatter::FormatNumber(skill) : Localize("not_selected"));
        _groups[i].current->SetColour(skill > 0 ? "text" : "textMuted");
        _groups[i].need->SetText(Localize("skill_needed", StringFormatter::FormatNumber(need)));
    }
    const bool isReady = project.IsReady(team);
    const TimeSpan time = project.GetPredictedProjectTime(team, Company()->IsAccelerated(project));
    // The predicted time is shown only for a team that meets the project's conditions; until then
    // there are dashes and the start is locked.
    _projectTime->SetText(isReady ? StringFormatter::GetTimeLeftString(time) : "--");
    _startProject->SetInteractable(isReady);
    ShowAcceleration(isReady);
}

void ITProjectDetailsView::ShowAcceleration(bool isReady) {
    const auto company = Company();
    // The offer's callbacks may run after this screen has moved on to another project, so they
    // hold their own copy of the project and a share in the company instead of `this`.
    const ITProjectTemplate project = _selectedProject;
    _accelerate->SetOffer({.placement = "RewardedBusITAccelerateProject",
                           .ticketPlacement = "BusITAccelerateProject",
                           .tickets = ITBusiness::SkipRewardedTicketPrice,
                           .isPossible = [company, project] { return !company->IsAccelerated(project); },
                           .grant = [company, project] { return company->AccelerateProject(project); }});
    _accelerate->SetInteractable(isReady);
    const bool isAccelerated = company->IsAccelerated(project);
    _accelerated->SetActive(isAccelerated);
    // Rounding matters here: with a factor of 0.8 as a double, the product is slightly below 20,
    // and a bare cast would give 19.
    const auto percent = static_cast<int>(std::lround((1 - ITProjectTemplate::SpeedUpFactor) * 100));
    _accelerationText->SetText(Localize("project_takes_less_time", percent));
    // Once the project is accelerated the block stays, to show the mark even if there is no offer;
    // with neither, it disappears.
    _accelerateProjectBlock->SetActive(isAccelerated || _accelerate->IsOffered());
}

// The team is read when the action runs, so it is made of the people ticked at that moment.
void ITProjectDetailsView::StartProject() {
    ScreenOpener::Of(*this).ActOnce(
        [this] { return Company()->StartProject(_selectedProject, Company()->SelectedEmployees()); });
}

}  // namespace Korvane::Tessivar::Game
