/*
 * Runs the window of a unique project that was taken on. Taps go to the company or change the
 * selected stage, and SetupView then redraws everything from the project's state: first the
 * summary and status, then the selected stage, the running stage and the buttons. The selected
 * stage is only what the player looks at, while starting, boosting and refilling concern the
 * project's current stage. SetupView settles the selection before the other methods use it.
 */
#include "business/construction/screens/ConstructionUniqueProjectProcessingView.h"

#include "business/construction/screens/PreparedConstruction.h"
#include "business/construction/screens/RefillPopup.h"
#include "core/TimeFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using enum UniqueProjectStatus;
using Localization::Localize;
using ProcessingView = ConstructionUniqueProjectProcessingView;

REGISTER_COMPONENT(ConstructionUniqueProjectProcessingView);

void ProcessingView::Bind(Binder& find) {
    UniqueProjectWindow::Bind(find);
    find("status", _status);
    find("stages", _stages);
    find("stageCard", _stageCard);
    find("stageHeader", _stageHeader);
    find("stageHours", _stageHours);
    find("stageNeeds", _stageNeeds);
    find("stageCost", _stageCost);
    find("stageCompleteBlock", _stageCompleteBlock);
    find("process", _process);
    find("tooLate", _tooLate);
    find("boost", _boost);
    find("startStage", _startStage);
    find("refillButton", _refillButton);
    find("sellButton", _sellButton);
    find("closeButton", _closeButton);
    _stages->OnStageSelected.Subscribe(this, &ProcessingView::SelectStage);
    find.OnClick("startStage", [this] { Business<ConstructionBusiness>()->StartUniqueProjectStage(); });
    find.OnClick("refillButton", this, &ProcessingView::OpenRefillPopup);
    find.OnClick("sellButton", [this] { Business<ConstructionBusiness>()->SellUniqueProject(); });
    find.OnClick("closeButton", [this] { Business<ConstructionBusiness>()->CloseUniqueProject(); });
}

std::shared_ptr<IBusiness> ProcessingView::MakePrepared() const {
    return MakePreparedConstruction(UnderConstruction);
}

// Only changes what is shown; the project itself is untouched. SetupView draws the new selection.
void ProcessingView::SelectStage(int stage) {
    _selectedStage = stage;
    MarkChanged();
}

void ProcessingView::SetupView() {
    const ConstructionUniqueProject& project = Project();
    const bool isBuilding = project.Status == UnderConstruction;
    // The handlers for selling and closing do not leave the window themselves. It leaves here once
    // the status is none of the three it can show.
    if (!isBuilding && project.Status != Completed && project.Status != Failed) return Leave();
    // The exchange stores the current stage and returns the one seen before. Going from 1 to 2
    // returns 1 and selects 2; the next drawing returns 2 and keeps whatever the player has picked
    // since. OnShown resets the seen stage to -1, so a newly shown window starts at the current
    // stage.
    if (std::exchange(_seenStage, project.CurrentStage) != project.CurrentStage) _selectedStage = project.CurrentStage;

    ShowSummary();
    _status->SetText(isBuilding ? Localize("unique_deadline_in", TimeUntil(project.StatusEndTime))
                                : Localize(project.Status == Completed ? "project_finished" : "project_failed"));
    _status->SetColour(ThemeColour(isBuilding ? "kind" : project.Status == Completed ? "positive" : "negative"));
    // Once the building work is over, no marker is selected and the stage card below is hidden.
    _stages->Show(project, isBuilding ? _selectedStage : StageBlocksView::None);
    _stageCard->SetActive(isBuilding);
    SetStageInfo(_selectedStage);
    ShowRunningStage();
    ShowButtons();
}

void ProcessingView::SetStageInfo(int stage) {
    const ConstructionUniqueProject& project = Project();
    const ConstructionWork& work = project.Stage(stage);
    // Looking at another stage while one is running must not show the waiting view, so both
    // conditions are needed.
    const bool isRunning = project.IsStageRunning() && stage == project.CurrentStage;
    _stageHeader->SetText(Localize(work.Name));
    _stageHours->SetText(Localize("hours", work.ConstructionTime));
    _stageCost->ShowCost(work.Cost(), Business<ConstructionBusiness>()->Stock());
    // The needs are shown only for a stage still to be started; a running or completed one has its
    // own block instead.
    _stageNeeds->SetActive(!isRunning && !project.IsStageComplete(stage));
    _stageCompleteBlock->SetActive(project.IsStageComplete(stage));
    _process->Object().SetActive(isRunning);
}

void ProcessingView::ShowRunningStage() {
    const ConstructionUniqueProject& project = Project();
    // Filled from the current stage whichever one is selected. SetStageInfo has already decided
    // whether it can be seen.
    _process->Show(TimeFormatter::GetRemainingTime(project.EndStageTime), project.StageProgress());
    _tooLate->Object().SetActive(project.Status == UnderConstruction && !project.IsInTime());
    // A late project that is still in reach gets the milder text, one out of reach the hopeless
    // one.
    _tooLate->SetKey(project.IsInReach() ? "unique_project_too_late" : "unique_project_hopeless");

    const auto business = Business<ConstructionBusiness>();
    // A late advert must not boost the stage that came after.
    const auto isPossible = [business, end = project.EndStageTime] {
        // The end time, copied when the offer is made, identifies the stage. If the offer was for
        // a stage ending at 10:00 and the running one now ends at 14:00, the offer is no longer
        // possible.
        return business->UniqueProject().CanBoostStage() && business->UniqueProject().EndStageTime == end;
    };
    _boost->SetOffer(ConstructionOffer("BusBuildingBoostStage", isPossible,
                                       [business] { return business->BoostUniqueProjectStage(); }));
}

void ProcessingView::ShowButtons() {
    const ConstructionUniqueProject& project = Project();
    const bool isNext = _selectedStage == project.CurrentStage;
    // Measured against the current stage and not the selected one, since that is the stage that
    // would be started.
    const bool hasResources =
        Business<ConstructionBusiness>()->Stock().Covers(project.Stage(project.CurrentStage).Cost());
    // While a stage waits, there are three cases: the current stage selected with too little stock
    // shows the refill button, with enough stock an enabled start button, and any other selection
    // a disabled start button.
    _refillButton->SetActive(project.IsStageWaiting() && isNext && !hasResources);
    // Reads the state of the refill button, so it has to come after the line above. The two are
    // not shown together.
    _startStage->Object().SetActive(project.IsStageWaiting() && !_refillButton->IsActive());
    _startStage->SetInteractable(isNext);
    _sellButton->SetActive(project.Status == Completed);
    _closeButton->SetActive(project.Status == Failed);
}

void ProcessingView::OpenRefillPopup() {
    const auto business = Business<ConstructionBusiness>();
    // Looks up the current stage anew at each call, so it can be compared with the stage for which
    // the popup was opened.
    const auto nextStage = [business] {
        return &business->UniqueProject().Stage(business->UniqueProject().CurrentStage);
    };
    ScreenOf<RefillPopup>().Open(
        business,
        {.work = nextStage(),
         .start = [=, stage = nextStage()] { return nextStage() == stage && business->StartUniqueProjectStage(); },
         .event = "building_unique_project_started_with_refill_option"});
}

}  // namespace Korvane::Tessivar::Game
