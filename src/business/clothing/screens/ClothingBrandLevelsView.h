#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/ui/List.h"

namespace Korvane::Tessivar::Game {

class ClothingLevelItem : public View {
public:
    void SetLevelData(int level, const ClothingBrandLevelInfo& levelInfo);

    void Bind(Binder& find) override;

private:
    Image* _icon = nullptr;
    Label* _levelText = nullptr;
    Label* _levelHeader = nullptr;
    Label* _expValue = nullptr;
    SceneObject* _rewardBlock = nullptr;
    Image* _rewardImage = nullptr;
    Label* _rewardText = nullptr;
};

/// All levels of a CEO, with what they ask and what they bring.
class ClothingBrandLevelsView : public ClothingBrandScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override;
    void OnFrame() override;

    int GetItemCount() override;
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;

    List* _list = nullptr;
    int _shownExperience = 0;
    /// The list can go to the level that is reached only once it has its rows.
    bool _isScrollDue = false;
};

}  // namespace Korvane::Tessivar::Game
