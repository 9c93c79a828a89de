/*
 * Declares the profile screen of a CEO and its two parts, one view for the level and one for a
 * task's row. The screen is the source of its own list and answers it from `_tasksList`. The
 * pointers of these views stay null until `Bind` has run, so it must come before any drawing.
 */
#pragma once

#include "business/clothing/screens/ClothingBrandScreen.h"
#include "engine/ui/List.h"
#include "engine/ui/Slider.h"

namespace Korvane::Tessivar::Game {

/// The CEO's level and the way to the next. Layouts: `<use template="clothing_level" id="level"/>`.
class ClothingLevelProgressView : public View {
public:
    void Show(const ClothingBrandLevelInfo& levelInfo);

    void Bind(Binder& find) override;

private:
    Label* _number = nullptr;
    Label* _currentLevelText = nullptr;
    Label* _nextLevelText = nullptr;
    Label* _progressText = nullptr;
    ProgressBar* _progressBar = nullptr;
};

class ClothingBrandTaskItem : public View {
public:
    void ConfigureCell(const ClothingBrandTask& task);

    void Bind(Binder& find) override;

private:
    Image* _icon = nullptr;
    Label* _descText = nullptr;
    Label* _progressText = nullptr;
    ProgressBar* _progressBar = nullptr;
    Label* _rewardText = nullptr;
    // One of these two is active at a time, by whether the task is complete.
    SceneObject* _doneBlock = nullptr;
    SceneObject* _inProgressBlock = nullptr;
};

/// The CEO's level and tasks.
class ClothingBrandProfileScreen : public ClothingBrandScreen, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnShown() override { _list->SetSource(*this); }

    int GetItemCount() override { return static_cast<int>(_tasksList.size()); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void SetupView() override;
    void OpenLevelsScreen();

    // Sorted copy of the tasks as last drawn; the index of a row is an index in here.
    std::vector<ClothingBrandTask> _tasksList;
    ClothingLevelProgressView* _level = nullptr;
    List* _list = nullptr;
};

}  // namespace Korvane::Tessivar::Game
