/*
 * Lists all CEO levels with what each asks and rewards. The list pulls its rows: it asks the view
 * for their count and hands it a cell to fill for an index. `SetupView` reloads the rows when the
 * experience has changed, while the scroll to the reached level waits for a frame in which the
 * list has cells.
 */
#include "business/clothing/screens/ClothingBrandLevelsView.h"

#include "business/clothing/ClothingBrandLevels.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(ClothingLevelItem);
REGISTER_COMPONENT(ClothingBrandLevelsView);

void ClothingLevelItem::Bind(Binder& find) {
    find("icon", _icon);
    find("levelText", _levelText);
    find("levelHeader", _levelHeader);
    find("expValue", _expValue);
    find("rewardBlock", _rewardBlock);
    find("rewardImage", _rewardImage);
    find("rewardText", _rewardText);
}

void ClothingLevelItem::SetLevelData(int level, const ClothingBrandLevelInfo& levelInfo) {
    const ClothingBrandLevel& data = ClothingBrandLevel::Get(level);
    const bool isCompleted = level <= levelInfo.Level;
    // Only the level right after the reached one is open. With level 5 reached, rows 1 to 5 are
    // completed, 6 shows progress and 7 onwards are locked.
    const bool isClosed = level > levelInfo.Level + 1;
    _icon->SetPicture(isCompleted ? "icon_circle_check" : isClosed ? "icon_lock" : "icon_circle_dot");
    _icon->SetColour(isClosed ? "textMuted" : "kind");
    _levelText->SetText(Localize("clothing_brand_level", level));
    _levelHeader->SetKey(data.Name);
    _levelHeader->SetColour(isClosed ? "textMuted" : "text");
    _expValue->SetText(isCompleted ? Localize("num_template", data.Experience)
                                   : Localize("slash_template", isClosed ? 0 : levelInfo.Experience, data.Experience));
    _expValue->SetColour(isCompleted || isClosed ? "textMuted" : "kind");

    _rewardBlock->SetActive(data.HasReward);
    if (!data.HasReward) return;
    // Relies on `ClothingBrandRewards` having an entry for each level with `HasReward`.
    const ClothingBrandReward& reward = *std::ranges::find(ClothingBrandRewards, level, &ClothingBrandReward::level);
    _rewardImage->SetPicture(reward.picture);
    _rewardText->SetText(reward.Name());
}

void ClothingBrandLevelsView::Bind(Binder& find) {
    ClothingBrandScreen::Bind(find);
    find("levels", _list);
}

void ClothingBrandLevelsView::OnShown() {
    _list->SetSource(*this);
    _isScrollDue = true;
}

void ClothingBrandLevelsView::OnFrame() {
    // The cell count is tested first, so the flag stays set until there are rows. It is then
    // cleared, so that later frames leave the player's scrolling alone.
    if (_list->CellCount() == 0 || !std::exchange(_isScrollDue, false)) return;
    // Rows count from zero: level 5 has index 4, and the target is index 3, the row before it. Up
    // to level 2 it is the first row.
    _list->ScrollTo(std::max(0, Brand()->LevelInfo().Level - 2));
}

void ClothingBrandLevelsView::SetupView() {
    const int experience = Brand()->LevelInfo().Experience;
    if (std::exchange(_shownExperience, experience) != experience) _list->Reload();
}

int ClothingBrandLevelsView::GetItemCount() {
    return ClothingBrandLevel::MaxLevel();
}

void ClothingBrandLevelsView::SetCell(SceneObject& cell, int index) {
    cell.Get<ClothingLevelItem>()->SetLevelData(index + 1, Brand()->LevelInfo());
}

}  // namespace Korvane::Tessivar::Game
