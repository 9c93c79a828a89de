#include "shell/widgets/RectangleExtension.h"

#include <algorithm>
#include <array>

#include "engine/ui/Box.h"
#include "engine/ui/Screen.h"

namespace Korvane::Tessivar::Game {

int CountCornersVisibleFrom(SceneObject& object) {
    const Box& box = object.GetBox();
    const Size size = box.GetSize();
    const Size screen = Screen::GetSize();
    const std::array corners{Point{0, 0}, Point{size.width, 0}, Point{0, size.height}, Point{size.width, size.height}};
    return static_cast<int>(std::count_if(corners.begin(), corners.end(), [&](Point corner) {
        return Rect{0, 0, screen.width, screen.height}.Contains(box.ToScreen(corner));
    }));
}

bool IsVisibleFrom(SceneObject& object) {
    return object.IsShown() && CountCornersVisibleFrom(object) > 0;
}
bool IsFullyVisibleFrom(SceneObject& object) {
    return object.IsShown() && CountCornersVisibleFrom(object) == 4;
}

}  // namespace Korvane::Tessivar::Game
