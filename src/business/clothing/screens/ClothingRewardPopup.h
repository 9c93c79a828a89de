#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/motion/Tween.h"

namespace Korvane::Tessivar::Game {

/// Presents the reward of a level. One that is closed without being taken stays due.
class ClothingRewardPopup : public ClothingBrandScreen {
public:
    void ShowReward(std::shared_ptr<ClothingBrandBusiness> brand, int reward);
    void OpenPrepared() override { ShowReward(MakePreparedBrand(), 3); }

    void Bind(Binder& find) override;
    void OnShown() override { _celebration->SetActive(false); }

private:
    void Follow() override;
    void SetupView() override;
    void Celebrate();
    void CollectReward();

    int _currentReward = 0;
    Label* _levelText = nullptr;
    Image* _rewardImage = nullptr;
    Label* _rewardText = nullptr;
    SceneObject* _celebration = nullptr;
    Tween _celebrating;
};

}  // namespace Korvane::Tessivar::Game
