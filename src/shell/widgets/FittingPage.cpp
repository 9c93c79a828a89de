/*
 * Chooses which optional parts of a page to show so that its content fits the height. `Fit` tries
 * three layouts from the fullest to the barest and keeps the first that fits, or else the last;
 * `OnLateFrame` repeats this when the measured need changes.
 */
#include "shell/widgets/FittingPage.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/ScrollView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FittingPage);

namespace {

void ShowParts(SceneObject& branch, bool isRoomy, bool hasSpare) {
    if (branch.Name() == "roomy[]") branch.SetActive(isRoomy);
    if (branch.Name() == "tight[]") branch.SetActive(!isRoomy);
    if (branch.Name() == "spare[]") branch.SetActive(hasSpare);
    for (const auto& child : branch.Children())
        ShowParts(*child, isRoomy, hasSpare);
}

}  // namespace

float FittingPage::NeededHeight() {
    const ScrollView* scroll = Get<ScrollView>();
    return (scroll ? scroll->Content().GetBox() : GetBox()).MeasureHeight(GetBox().Width());
}

void FittingPage::Fit() {
    // Parts may also stand beside the scroll view, so the search then starts at its parent.
    SceneObject& screen = Get<ScrollView>() ? *Object().Parent() : Object();
    const auto fits = [&](bool isRoomy, bool hasSpare) {
        ShowParts(screen, isRoomy, hasSpare);
        _needed = NeededHeight();
        return _needed <= GetBox().Height();
    };
    if (!fits(true, true) && !fits(false, true)) fits(false, false);
}

void FittingPage::OnLateFrame() {
    // `_needed` holds the measure of the layout that was kept, so an unchanged page is not fitted
    // again.
    if (GetBox().Height() > 0 && NeededHeight() != _needed) Fit();
}

}  // namespace Korvane::Tessivar::Game
