/*
 * Lists the catalogue of unique projects with the company's count for each, and announces the next
 * offer while the company waits for one. The list asks this window for its length and its cells,
 * and each cell joins a catalogue entry to the count at the same index.
 */
#include "business/construction/screens/UniqueProjectStatisticWindow.h"

#include "business/construction/screens/ConstructionParts.h"
#include "business/construction/screens/PreparedConstruction.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(UniqueProjectStatisticWindow);

void UniqueProjectStatisticWindow::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("projects", _projects);
    find("nextOffer", _nextOffer);
}

std::shared_ptr<IBusiness> UniqueProjectStatisticWindow::MakePrepared() const {
    // The waiting status is the one in which the line about the next offer is visible.
    return MakePreparedConstruction(UniqueProjectStatus::WaitForOffer);
}

void UniqueProjectStatisticWindow::OnShown() {
    _projects->SetSource(*this);
}

int UniqueProjectStatisticWindow::GetItemCount() {
    return static_cast<int>(Settings::ConstructionBuildings->uniqueProjects.size());
}

void UniqueProjectStatisticWindow::SetCell(SceneObject& cell, int index) {
    const auto id = static_cast<std::size_t>(index);
    const UniqueProjectValues& values = Settings::ConstructionBuildings->uniqueProjects.at(id);
    // BuildCount must have an entry for every project in the catalogue, because at() throws on a
    // missing one.
    const int count = Business<ConstructionBusiness>()->UniqueProject().BuildCount.at(id);
    // The two blocks exclude each other: a count of 0 shows the closed one, 1 or more the open
    // one.
    cell.Find("open")->SetActive(count > 0);
    cell.Find("closed")->SetActive(count < 1);
    cell.Find("site")->Get<BuildingSiteView>()->Show(values.BuildingSpriteName);
    cell.Find("name")->Get<Label>()->SetText(Localize(values.Name));
    cell.Find("count")->Get<Label>()->SetText(Localize("unique_sold_count", count));
}

void UniqueProjectStatisticWindow::SetupView() {
    const ConstructionUniqueProject& project = Business<ConstructionBusiness>()->UniqueProject();
    // The end time refers to the current status, so it means the next offer only while the company
    // waits for one.
    _nextOffer->Object().SetActive(project.Status == UniqueProjectStatus::WaitForOffer);
    _nextOffer->SetText(Localize("unique_next_offer_in", TimeUntil(project.StatusEndTime)));
}

}  // namespace Korvane::Tessivar::Game
