#pragma once

#include "business/construction/screens/UniqueProjectWindow.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// A unique project that was taken: its stages are started and boosted here, and at the end it is sold or closed.
class ConstructionUniqueProjectProcessingView : public UniqueProjectWindow {
public:
    void Bind(Binder& find) override;
    void OnShown() override { _seenStage = StageBlocksView::None; }

private:
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;
    void SetStageInfo(int stage);
    void ShowRunningStage();
    void ShowButtons();
    void SelectStage(int stage);
    void OpenRefillPopup();

    /// The stage that is shown. It goes back to the current one whenever that changes.
    int _selectedStage = 0;
    int _seenStage = StageBlocksView::None;
    Label* _status = nullptr;
    StageBlocksView* _stages = nullptr;
    SceneObject* _stageCard = nullptr;
    Label* _stageHeader = nullptr;
    Label* _stageHours = nullptr;
    SceneObject* _stageNeeds = nullptr;
    ResourceAmountsView* _stageCost = nullptr;
    SceneObject* _stageCompleteBlock = nullptr;
    WaitView* _process = nullptr;
    Label* _tooLate = nullptr;
    RewardButtonView* _boost = nullptr;
    Button* _startStage = nullptr;
    SceneObject* _refillButton = nullptr;
    SceneObject* _sellButton = nullptr;
    SceneObject* _closeButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
