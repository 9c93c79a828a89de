/*
 * Fills the profile page of a construction company: its buildings, stock, sums and unique project.
 * Bind connects the scene objects and buttons once found, OnShown hands the list its source, and
 * SetupView brings texts and visibility up to date. The list draws from _projects, a copy of the
 * company's buildings, and SetCell turns an index of that copy into a cell. SetupView compares the
 * copy with the company and reloads the list only when they differ.
 */
#include "business/construction/screens/ConstructionBusinessView.h"

#include <algorithm>

#include "business/construction/screens/ConstructionProjectItem.h"
#include "business/construction/screens/ConstructionResourcesV2View.h"
#include "business/construction/screens/NewConstructionScreen.h"
#include "business/construction/screens/PreparedConstruction.h"
#include "business/construction/screens/UniqueProjectStatisticWindow.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ConstructionBusinessView);

void ConstructionBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("projectsList", _projectsList);
    find("underConstruction", _underConstruction);
    find("stock", _stock);
    find("uniqueProject", _uniqueProjectInfoView);
    find("uniqueProjectsListButton", _uniqueProjectsListButton);
    find("openedProjectCount", _openedProjectCount);
    find("counts", _counts);
    find("numberBuildingsInProgress", _numberBuildingsInProgress);
    find("ready", _ready);
    find("readyForSale", _readyForSale);
    find("empty", _empty);
    // Business() is asked for at the click, not at binding, so each screen opens for the company
    // shown at that moment.
    find.OnClick("openRefillScreen", [this] { ScreenOf<ConstructionResourcesV2View>().Open(Business()); });
    find.OnClick("startNewConstruction", [this] { ScreenOf<NewConstructionScreen>().Open(Business()); });
    find.OnClick("uniqueProjectsListButton", [this] { ScreenOf<UniqueProjectStatisticWindow>().Open(Business()); });
}

std::shared_ptr<IBusiness> ConstructionBusinessView::MakePrepared() const {
    return MakePreparedConstruction(UniqueProjectStatus::UnderConstruction);
}

// The copy is taken before the list gets its source, since SetCell reads from it.
void ConstructionBusinessView::OnShown() {
    _projects = Business<ConstructionBusiness>()->GetProjects();
    _projectsList->SetSource(*this);
}

// The index belongs to the copy, which may be older than the company's own list until SetupView
// renews it.
void ConstructionBusinessView::SetCell(SceneObject& cell, int index) {
    cell.Get<ConstructionProjectItem>()->ConfigureCell(Business<ConstructionBusiness>(),
                                                       _projects.at(static_cast<std::size_t>(index)));
}

void ConstructionBusinessView::SetupView() {
    const auto business = Business<ConstructionBusiness>();
    const ConstructionBusiness::Sites running = business->GetUnderConstruction();
    const ConstructionBusiness::Sites ready = business->GetReadyForSale();
    _underConstruction->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(running.value)));
    _stock->Show(business->Stock());
    // Comes before the empty state is decided below, which asks whether this view's object is
    // active.
    _uniqueProjectInfoView->Show(business);
    ShowUniqueProjectCount(business->UniqueProject());

    _numberBuildingsInProgress->SetText(Localize("buildings_in_progress", running.count));
    const std::string readyValue = StringFormatter::GetCurrencyFormatString(ready.value);
    // A completed unique project has a value, but is not among the buildings.
    _readyForSale->SetText(ready.count > 0 ? Localize("buildings_ready", ready.count, readyValue) : readyValue);
    // Goes by the value, so a completed unique project shows this part even when no ordinary
    // building is ready.
    _ready->SetActive(ready.value > 0);

    // Compares pointers, so the list reloads when a building is added or removed, but not when one
    // merely progresses.
    if (_projects != business->GetProjects()) {
        // The copy has to be renewed before the reload, or the cells would be filled from the old
        // buildings.
        _projects = business->GetProjects();
        _projectsList->Reload();
    }
    _counts->SetActive(!_projects.empty() || ready.value > 0);
    // The empty state needs both: no buildings, and no unique project on display.
    _empty->SetActive(_projects.empty() && !_uniqueProjectInfoView->Object().IsActive());
}

void ConstructionBusinessView::ShowUniqueProjectCount(const ConstructionUniqueProject& project) {
    // Counts different projects, not sales: {2, 0, 1} gives 2 out of 3. The total is the length of
    // the list, which Repair brings up to at least the size of the catalogue.
    const auto built = std::ranges::count_if(project.BuildCount, [](int count) { return count > 0; });
    _uniqueProjectsListButton->SetActive(project.Status != UniqueProjectStatus::Inactive);
    _openedProjectCount->SetText(Localize("completed_of_template", built, project.BuildCount.size()));
}

}  // namespace Korvane::Tessivar::Game
