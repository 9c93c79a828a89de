#pragma once

#include "business/screens/BusinessProfileViewBase.h"
#include "business/screens/IncomeBlockView.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/RewardedSectionView.h"

namespace Korvane::Tessivar::Game {

class StagedBusiness;

/// The profile screen of a shop or factory: a plot for each stage and, below, the next stage for sale or the time until
/// it opens.
class StagedBusinessView : public BusinessProfileViewBase {
public:
    void SetupBusiness(std::shared_ptr<IBusiness> business) override;

    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;
    void OnFrame() override;

protected:
    void SetupView() override;
    void SkipExpandTimeForReward() override;
    void SkipExpandTimeForTickets() override;

private:
    StagedBusiness& Business() const;
    void BuildPlots();
    void ShowPlots();
    void UpdateExpandButton();
    void OpenNewPointsClicked();
    std::string SkipPlacement() const;

    IncomeBlockView* _incomeBlockView = nullptr;
    SceneObject* _plots = nullptr;
    SceneObject* _caption = nullptr;
    std::shared_ptr<const Template> _plot;
    std::vector<SceneObject*> _stages;
    Localization::LocalizationText* type = nullptr;
    Localization::LocalizationText* stage = nullptr;
    SceneObject* _offer = nullptr;
    Label* necessaryInvestments = nullptr;
    SceneObject* _running = nullptr;
    Label* expandTime = nullptr;
    SceneObject* _growth = nullptr;
    Label* expectedGrowth = nullptr;
    SceneObject* _result = nullptr;
    BuySectionView* _openNewPoints = nullptr;
    RewardedSectionView* _rewardedSection = nullptr;
};

}  // namespace Korvane::Tessivar::Game
