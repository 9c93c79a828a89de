#include "shell/widgets/FittingPage.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/ScrollView.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FittingPage);

namespace {

void ShowRoomyParts(SceneObject& branch, bool isRoomy) {
    if (branch.Name() == "roomy[]") branch.SetActive(isRoomy);
    if (branch.Name() == "tight[]") branch.SetActive(!isRoomy);
    for (const auto& child : branch.Children())
        ShowRoomyParts(*child, isRoomy);
}

}  // namespace

void FittingPage::OnResized() {
    SceneObject& screen = *Object().Parent();
    ShowRoomyParts(screen, true);
    const float needed = Get<ScrollView>()->Content().GetBox().MeasureHeight(GetBox().Width());
    if (needed > GetBox().Height()) ShowRoomyParts(screen, false);
}

}  // namespace Korvane::Tessivar::Game
