#pragma once

#include "business/screens/BusinessProfileViewBase.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/RewardedSectionView.h"

namespace Korvane::Tessivar::Game {

class StagedBusiness;

/// The profile screen of a shop or factory: a plot for each stage and, below, the next stage for sale or the time until
/// it opens.
class StagedBusinessView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void BuildPlots(int count);
    void ArrangePlots();
    void ShowPlots(const StagedBusiness& business);

    SceneObject* _plots = nullptr;
    SceneObject* _caption = nullptr;
    std::shared_ptr<const Template> _plot;
    std::vector<SceneObject*> _stages;
    Localization::LocalizationText* _type = nullptr;
    Localization::LocalizationText* _stage = nullptr;
    SceneObject* _offer = nullptr;
    Label* _necessaryInvestments = nullptr;
    SceneObject* _running = nullptr;
    Label* _expandTime = nullptr;
    SceneObject* _growth = nullptr;
    Label* _expectedGrowth = nullptr;
    SceneObject* _result = nullptr;
    BuySectionView* _openNewPoints = nullptr;
    RewardedSectionView* _rewardedSection = nullptr;
};

}  // namespace Korvane::Tessivar::Game
