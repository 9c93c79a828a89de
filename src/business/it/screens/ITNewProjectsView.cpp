/*
 * Shows the project catalogue from the settings below the skill of the free staff, one figure for
 * each group. Each catalogue entry goes to its cell together with the company, and a tap passes
 * both on to the details screen.
 */
#include "business/it/screens/ITNewProjectsView.h"

#include "business/it/screens/ITProjectDetailsView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {
namespace {

// Gives 0 when there is nobody.
int BestSkill(const ITPeople& people) {
    int best = 0;
    for (const auto& person : people)
        best = std::max(best, person->Skill);
    return best;
}

}  // namespace

REGISTER_COMPONENT(ITNewProjectsView);

void ITNewProjectsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("resources[]", _resources);
    _projectsData.Bind(find, "projects", [](const auto& item) {
        ScreenOf<ITProjectDetailsView>().OpenProjectDetails(item.company, *item.project);
    });
}

void ITNewProjectsView::SetupView() {
    const ITPeople free = Company()->FreeEmployees();
    for (std::size_t i = 0; i < ITGroups.size(); ++i) {
        const ITEmployeeCode group = ITGroups[i];
        // A team takes at most one team lead, so leads do not add up: with free leads of 40 and 70
        // the figure is 70.
        const int skill = group == ITEmployeeCode::TEAM_LEAD ? BestSkill(PeopleOf(free, group)) : SkillOf(free, group);
        _resources[i]->SetText(StringFormatter::FormatNumber(skill));
    }
    std::vector<ITNewProjectItem::Item> projects;
    // The loop variable has to stay a reference: its address is kept in the item, and the address
    // of a copy would dangle after each turn.
    for (const ITProjectTemplate& project : Settings::ITProjectsContainer->itProjects)
        projects.push_back({Company(), &project});
    _projectsData.Show(std::move(projects));
}

}  // namespace Korvane::Tessivar::Game
