/*
 * Fills one cell of the company's list of buildings and keeps it up to date. ConfigureCell hands
 * over the company and the project, Follow ties the redrawing to the company's announcements, and
 * Redraw reads everything afresh from the project. Depending on whether the building is ready, the
 * cell shows the remaining time or the button that sells it.
 */
#include "business/construction/screens/ConstructionProjectItem.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ConstructionProjectItem);

void ConstructionProjectItem::Bind(Binder& find) {
    find("site", _site);
    find("projectName", _projectName);
    find("projectIncome", _projectIncome);
    find("projectTime", _projectTime);
    find("remainingTimeBlock", _remainingTimeBlock);
    find("sellProjectButton", _sellProjectButton);
    find("speedUpProjectButton", _speedUpProjectButton);
    _sellProjectButton->Clicked().Subscribe(this, &ConstructionProjectItem::SellProject);
}

void ConstructionProjectItem::ConfigureCell(std::shared_ptr<ConstructionBusiness> business,
                                            std::shared_ptr<ConstructionProject> project) {
    _business = std::move(business);
    _project = std::move(project);
    // Comes last because Follow and Redraw read the two members set above.
    FollowAnew();
}

void ConstructionProjectItem::Follow() {
    // While anything is being built, the company announces each second.
    if (_business) RedrawOn(_business->OnBusinessInfoChanged);
}

void ConstructionProjectItem::Redraw() {
    // A cell may be drawn before ConfigureCell has given it a project. The company arrives in the
    // same call, so it is not checked separately below.
    if (!_project) return;
    const ConstructionProjectValues& kind = _project->Values();
    const bool isReady = _project->IsReady();
    _site->Show(kind.BuildingSprite, _project->Progress());
    _projectName->SetText(Localization::Localize(kind.Name));
    _projectIncome->SetText(StringFormatter::GetCurrencyFormatString(_business->Proceeds(kind.SellPrice), false));
    _projectIncome->SetColour(ThemeColour(isReady ? "positive" : "textSecondary"));
    _projectTime->SetText(StringFormatter::GetTimeLeftString(_project->TimeLeft()));
    _remainingTimeBlock->SetActive(!isReady);
    _sellProjectButton->Object().SetActive(isReady);
    // The callbacks hold their own pointers to the company and the project. If the cell is given
    // another project while an offer is running, the speed-up still goes to the building it was
    // made for.
    _speedUpProjectButton->SetOffer(ConstructionOffer(
        "BusBuildingBoostConst", [project = _project] { return project->CanBeBoosted(); },
        [business = _business, project = _project] { return business->SpeedUpProject(project); }));
}

}  // namespace Korvane::Tessivar::Game
