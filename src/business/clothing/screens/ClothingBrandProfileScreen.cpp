/*
 * Draws the CEO's profile: the level with its progress, and the sorted list of tasks. `SetupView`
 * takes both from the brand's level info, keeps the tasks in `_tasksList` and reloads the list
 * only when they differ from the last ones. The list then fills its cells from that stored copy by
 * index. A button leads on to the screen with all levels, opened for the same brand.
 */
#include "business/clothing/screens/ClothingBrandProfileScreen.h"

#include "business/clothing/ClothingBrandLevels.h"
#include "business/clothing/screens/ClothingBrandLevelsView.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ClothingLevelProgressView);
REGISTER_COMPONENT(ClothingBrandTaskItem);
REGISTER_COMPONENT(ClothingBrandProfileScreen);

namespace {

/// By `ClothingTaskKind`.
constexpr const char* TaskIcons[] = {"icon_shirt", "icon_banknote", "icon_palette", "icon_scissors",
                                     "icon_tag",   "icon_users",    "icon_sparkles"};

}  // namespace

void ClothingLevelProgressView::Bind(Binder& find) {
    find("number", _number);
    find("currentLevelText", _currentLevelText);
    find("nextLevelText", _nextLevelText);
    find("progressText", _progressText);
    find("progressBar", _progressBar);
}

void ClothingLevelProgressView::Show(const ClothingBrandLevelInfo& levelInfo) {
    const auto nameOf = [](int level) { return Localize(ClothingBrandLevel::Get(level).Name); };
    _number->SetText(Localize("clothing_brand_level", levelInfo.Level));
    _currentLevelText->SetText(nameOf(levelInfo.Level));
    // At the top level there is no next one, so the lookup of its name is skipped as well.
    _nextLevelText->SetText(levelInfo.IsMaxLevel() ? "" : Localize("clothing_next_level", nameOf(levelInfo.Level + 1)));
    const auto [done, needed] = levelInfo.GetLevelProgress();
    _progressText->SetText(Localize("slash_template", done, needed));
    // The cast gives a fraction: 30 of 120 sets 0.25. `needed` must not be zero.
    _progressBar->SetValue(static_cast<double>(done) / needed);
}

void ClothingBrandTaskItem::Bind(Binder& find) {
    find("icon", _icon);
    find("descText", _descText);
    find("progressText", _progressText);
    find("progressBar", _progressBar);
    find("rewardText", _rewardText);
    find("doneBlock", _doneBlock);
    find("inProgressBlock", _inProgressBlock);
}

void ClothingBrandTaskItem::ConfigureCell(const ClothingBrandTask& task) {
    // The kind's number is the index, so the icons must keep the order of the enum, and a new kind
    // needs an entry of its own.
    _icon->SetPicture(TaskIcons[static_cast<int>(task.info->Kind())]);
    _descText->SetText(task.GetDescription());
    _descText->SetColour(task.IsComplete() ? "textMuted" : "text");
    _progressText->SetText(task.GetProgressText());
    // A negative share shows as an empty bar.
    _progressBar->SetValue(std::max(0.0, task.CompletionPercent()));
    _rewardText->SetText(FormatInvariant("+ {0}", task.info->ExpReward));
    _doneBlock->SetActive(task.IsComplete());
    _inProgressBlock->SetActive(!task.IsComplete());
}

void ClothingBrandProfileScreen::Bind(Binder& find) {
    ClothingBrandScreen::Bind(find);
    find("level", _level);
    find("tasks", _list);
    find.OnClick("openLevels", this, &ClothingBrandProfileScreen::OpenLevelsScreen);
}

void ClothingBrandProfileScreen::SetupView() {
    _level->Show(Brand()->LevelInfo());
    const std::vector<ClothingBrandTask> tasks = SortTasks(Brand()->LevelInfo().GetTasks());
    // The new tasks are stored before the reload, since the list's count and cells are read from
    // `_tasksList`.
    if (std::exchange(_tasksList, tasks) != tasks) _list->Reload();
}

void ClothingBrandProfileScreen::SetCell(SceneObject& cell, int index) {
    cell.Get<ClothingBrandTaskItem>()->ConfigureCell(_tasksList[static_cast<std::size_t>(index)]);
}

void ClothingBrandProfileScreen::OpenLevelsScreen() {
    ScreenOf<ClothingBrandLevelsView>().Open(Brand());
}

}  // namespace Korvane::Tessivar::Game
