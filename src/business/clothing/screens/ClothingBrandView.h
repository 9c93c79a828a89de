#pragma once

#include "business/screens/BusinessProfileViewBase.h"

namespace Korvane::Tessivar::Game {

class ClothingBrandBusiness;
class ClothingLevelProgressView;
class NotifyObject;
class SuperStagesView;

/// The screen of a clothing brand: its stages while it is built, and from then on its fashion line.
class ClothingBrandView : public BusinessProfileViewBase {
public:
    void Bind(Binder& find) override;
    void OnShown() override { PresentRewardsAnew(); }

private:
    void Follow() override;
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;

    void DrawLevelBlock(const ClothingBrandBusiness& brand);
    void MarkCollectionsSeen(ClothingBrandBusiness& brand);
    void PresentRewardsAnew() { _lastPresented = -1; }
    void TryShowRewardPopup();
    void OpenTrendsView();

    SuperStagesView* _mainScreen = nullptr;
    SceneObject* _collectionsTeaser = nullptr;
    SceneObject* _levelsScreen = nullptr;
    IncomeBlockView* _fashionIncome = nullptr;
    ClothingLevelProgressView* _level = nullptr;
    Label* _collectionsNumber = nullptr;
    Label* _collectionsIncome = nullptr;
    SceneObject* _openTrends = nullptr;
    NotifyObject* _collectionsNotify = nullptr;
    SceneObject* _stopped = nullptr;
    /// Rewards up to this number have had their popup, taken or not.
    int _lastPresented = -1;
};

}  // namespace Korvane::Tessivar::Game
