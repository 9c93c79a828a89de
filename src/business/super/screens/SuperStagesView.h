#pragma once

#include <memory>
#include <vector>

#include "business/screens/NextStageView.h"

namespace Korvane::Tessivar::Game {

class SuperBusiness;

/// One rung of the ladder of stages.
class MergedBusinessStage : public View {
public:
    void SetAsLockedStage();
    void SetAsCurrentStage(std::string_view text) { Show("icon_circle_dot", "kind", text, "strong", "text"); }
    void SetAsRunningStage(std::string_view text) { Show("icon_hourglass", "kind", text, "strong", "text"); }
    void SetAsMilestoneStage(std::string_view text) {
        Show("icon_circle_check", "kind", text, "label", "textSecondary");
    }

    void Bind(Binder& find) override;

private:
    void Show(const char* icon, const char* iconColour, std::string_view text, const char* style, const char* colour);

    Image* _marker = nullptr;
    Label* _title = nullptr;
};

/// A super business on its way up: what it looks like, what comes next, the ladder of its stages, and the foot that
/// pays for a build or shortens it. It fills the screen below the header; what is inside stands on top and scrolls
/// along:
///
///     <use template="super_stages" id="stages"><use template="income_block" id="incomeBlock"/></use>
class SuperStagesView : public View {
public:
    /// Call it in a `Redraw` that runs each second.
    void Show(const std::shared_ptr<SuperBusiness>& business);

    void Bind(Binder& find) override;

private:
    void DrawCurrentStage(const SuperBusiness& business);
    void DrawLadder(const SuperBusiness& business);
    void DrawFoot(const std::shared_ptr<SuperBusiness>& business);

    Label* _stage = nullptr;
    Image* _picture = nullptr;
    Label* _currentStageName = nullptr;
    Label* _stageDescription = nullptr;
    ProgressBar* _fillProgressBar = nullptr;
    SceneObject* _ladder = nullptr;
    std::shared_ptr<const Template> _rung;
    std::vector<MergedBusinessStage*> _stages;
    NextStageView* _nextStage = nullptr;
    Button* _boost = nullptr;
};

}  // namespace Korvane::Tessivar::Game
