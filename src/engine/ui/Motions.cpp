#include "engine/ui/Motions.h"

#include "engine/scene/SceneObject.h"

namespace Engine {

Tween MoveTo(Box& box, Point offset, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.Offset(); }, offset, seconds, [&box](Point to) { box.SetOffset(to); });
}
Tween MoveOnScreenTo(Box& box, Point place, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.PivotOnScreen(); }, place, seconds,
        [&box](Point to) { box.MovePivotTo(to); });
}
Tween SizeTo(Box& box, Size size, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return Point{box.Width(), box.Height()}; }, Point{size.width, size.height}, seconds,
        [&box](Point to) { box.SetSize({to.x, to.y}); });
}
Tween ScaleTo(Box& box, Point scale, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.Scale(); }, scale, seconds, [&box](Point to) { box.SetScale(to); });
}
Tween ScaleTo(Box& box, float scale, double seconds) {
    return ScaleTo(box, Point{scale, scale}, seconds);
}
Tween FadeTo(Box& box, float opacity, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return static_cast<double>(box.Opacity()); }, static_cast<double>(opacity), seconds,
        [&box](double to) { box.SetOpacity(static_cast<float>(to)); });
}

}  // namespace Engine
