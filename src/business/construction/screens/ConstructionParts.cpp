/*
 * Draws the pieces that the construction screens share: resource amounts, a building site with its
 * scaffold, and the stage markers of a unique project. Each view gets its widgets in Bind and is
 * then filled by its Show methods, which can be repeated with new values. The overloads for a
 * unique project turn its status and stage into the plain picture and progress that the basic Show
 * draws. Two small helpers format a remaining time and put together a reward offer.
 */
#include "business/construction/screens/ConstructionParts.h"

#include <algorithm>
#include <cmath>

#include "core/StringFormatter.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/widgets/Room.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ResourceAmountsView);
REGISTER_COMPONENT(BuildingSiteView);
REGISTER_COMPONENT(StageBlocksView);

namespace {

constexpr float UnfinishedOpacity = 0.5f;
/// Of the scaffold, just before the building is ready.
constexpr double LeastScaffold = 0.25;
/// Of its site's height, what a building leaves free.
constexpr float SiteMargins = 36;

}  // namespace

void ResourceAmountsView::ShowCost(const ConstructionResources& cost, const ConstructionResources& stock) {
    // Labels and Kinds are paired by position, so the layout has to list its amounts in the order
    // of Kinds. The count of a kind is a pointer to a member and picks the same resource out of
    // cost and stock.
    for (std::size_t i = 0; i < _amounts.size(); ++i) {
        const ConstructionResources::Kind& kind = ConstructionResources::Kinds.at(i);
        _amounts[i]->SetText(MarkAmount(kind.Amount(cost.*kind.count)));
        // Only a real shortage is marked: a cost of 5 with 5 in stock keeps the plain colour. Show
        // passes the same amounts twice and so marks nothing.
        _amounts[i]->SetColour(ThemeColour(cost.*kind.count > stock.*kind.count ? "warning" : "text"));
    }
}

void BuildingSiteView::Bind(Binder& find) {
    find("light", _light);
    find("plot", _plot);
    find("building", _building);
    find("scaffold", _scaffold);
    find.Setting("most-width", _mostWidth);
    find.Setting("most-height", _mostHeight);
    // The fit depends on the height of the site's box, so it has to be repeated when that changes
    // and not just when a picture is set.
    Room::WhenResized(Object(), [this] { FitPlot(); });
}

void BuildingSiteView::FitPlot() {
    // Without a picture there is no natural size to divide by.
    if (_building->PictureName().empty()) return;
    // The plot has the building's own shape, so that the scaffold is as broad as its walls.
    const Size size = _building->GetPicture().NaturalSize();
    // A site 270 high leaves 234 for the building, or less if the layout's most-height is smaller.
    // A site lower than the margins gives 0 and not a negative size.
    const float height = std::clamp(GetBox().Height() - SiteMargins, 0.0f, _mostHeight);
    // The tighter of the two limits wins, which keeps the proportions. A picture of 200 by 100 in
    // a room of 150 by 100 gets the scale 0.75 and becomes 150 by 75.
    const float scale = std::min(_mostWidth / size.width, height / size.height);
    _plot->GetBox().SetSize({size.width * scale, size.height * scale});
}

void BuildingSiteView::Show(const std::string& picture, double progress) {
    const bool isReady = progress >= 1;
    _light->SetActive(isReady);
    _building->SetPicture(picture);
    _building->GetBox().SetOpacity(isReady ? 1 : UnfinishedOpacity);

    // The light and the building are already updated here, but the scaffold is left as it was.
    // ShowIdle hides it by itself.
    if (picture.empty()) return;
    // Has to come after SetPicture, because it measures the picture that the building has now.
    FitPlot();
    const Size size = _building->GetPicture().NaturalSize();
    _scaffold->SetPicture(size.width > size.height ? "scaffold-low" : "scaffold-high");
    // The filled part runs from 1 at no progress down to 0.25 just before the end. Half way it is
    // 1 - 0.5 * 0.75 = 0.625, rounded to 0.63. Rounding to hundredths keeps tiny steps of progress
    // from changing the value.
    _scaffold->SetFilled(static_cast<float>(std::round(100 * (1 - progress * (1 - LeastScaffold))) / 100));
    _scaffold->Object().SetActive(!isReady);
}

void BuildingSiteView::ShowIdle(const std::string& picture) {
    Show(picture, 0);
    // Must follow Show, which turns the scaffold on for a progress of 0.
    _scaffold->Object().SetActive(false);
}

void BuildingSiteView::Show(const ConstructionUniqueProject& project) {
    const std::string& picture = project.Values().BuildingSpriteName;
    if (project.Status == UniqueProjectStatus::Failed) return ShowIdle(picture);
    // Neither failed nor under construction means full progress, so an offer looks just like a
    // completed building.
    if (project.Status != UniqueProjectStatus::UnderConstruction) return Show(picture);
    // Finished stages count whole and the running one by its share: CurrentStage 2 with a stage
    // progress of 0.5 out of 4 stages gives 2.5 / 4 = 0.625.
    Show(picture, (project.CurrentStage + project.StageProgress()) / project.StageCount());
}

void StageBlocksView::Bind(Binder& find) {
    find("stage[]", _blocks);
    find.Setting("selects", _areButtons);
    for (int stage = 0; Button * block : _blocks) {
        block->Object().Find("number")->Get<Label>()->SetText(std::to_string(stage + 1));
        // The index is captured by value before it is incremented, so each button reports its own
        // stage, counted from 0, while its label counts from 1.
        block->Clicked().Subscribe(this, [this, stage] { OnStageSelected.Raise(stage); });
        ++stage;
    }
}

void StageBlocksView::Show(const ConstructionUniqueProject& project, int selected) {
    for (int stage = 0; Button * button : _blocks) {
        SceneObject& block = button->Object();
        const bool isComplete = project.IsStageComplete(stage);
        const bool isRunning = project.IsStageRunning() && stage == project.CurrentStage;
        // The layout has a fixed set of markers. Those beyond the project's last stage are hidden,
        // so a project of 3 stages uses the first three.
        block.SetActive(stage < project.StageCount());
        block.GetBox().SetTakesInput(_areButtons && project.Status == UniqueProjectStatus::UnderConstruction);
        block.Find("lit")->SetActive(isComplete);
        block.Find("completed")->SetActive(isComplete);
        block.Find("progress")->SetActive(isRunning);
        // The number stays only on stages still to be done; a completed or running stage shows its
        // own sign instead.
        block.Find("number")->SetActive(!isComplete && !isRunning);
        block.Find("selected")->SetActive(stage == selected);
        ++stage;
    }
}

std::string TimeUntil(UtcTime end) {
    return StringFormatter::HoursAndMinutes(TimeFormatter::GetRemainingTime(end));
}

RewardOffer ConstructionOffer(const std::string& placement, std::function<bool()> isPossible,
                              std::function<bool()> grant) {
    return {.placement = "Rewarded" + placement,
            .ticketPlacement = placement,
            .isPossible = std::move(isPossible),
            .grant = std::move(grant)};
}

}  // namespace Korvane::Tessivar::Game
