#include "engine/ui/Motions.h"

#include <optional>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

namespace Engine {
Tween MoveTo(Box& box, Point offset, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.Offset(); }, offset, seconds, [&box](Point to) { box.SetOffset(to); });
}
Tween MoveFromParentTo(Box& box, Point distance, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.PivotFromParent(); }, distance, seconds,
        [&box](Point to) { box.MovePivotFromParent(to); });
}
Tween MoveOnScreenTo(Box& box, Point place, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.PivotOnScreen(); }, place, seconds,
        [&box](Point to) { box.MovePivotTo(to); });
}
Tween SizeTo(Box& box, Size size, double seconds) {
    return AnimateTo(
        box.Object(),
        [&box] {
            return Point{box.Width(), box.Height()};
        },
        Point{size.width, size.height}, seconds,
        [&box](Point to) {
            box.SetSize({to.x, to.y});
        });
}
Tween ScaleTo(Box& box, Point scale, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return box.Scale(); }, scale, seconds, [&box](Point to) { box.SetScale(to); });
}
Tween ScaleTo(Box& box, float scale, double seconds) {
    return ScaleTo(box, Point{scale, scale}, seconds);
}
Tween RotateTo(Box& box, float degrees, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return static_cast<double>(box.Rotation()); }, static_cast<double>(degrees), seconds,
        [&box](double to) { box.SetRotation(static_cast<float>(to)); });
}
Tween FadeTo(Box& box, float opacity, double seconds) {
    return AnimateTo(
        box.Object(), [&box] { return static_cast<double>(box.Opacity()); }, static_cast<double>(opacity), seconds,
        [&box](double to) { box.SetOpacity(static_cast<float>(to)); });
}

Tween ColourTo(Graphic& graphic, const ThemeColour& colour, double seconds) {
    auto from = std::make_shared<std::optional<Colour>>();
    return Animate(graphic, seconds, [from, &graphic, colour](double share) {
        if (!*from) *from = graphic.GetColour();
        // At the end it is the theme's colour again, which follows the season.
        if (share >= 1) return graphic.SetColour(colour);
        graphic.SetColour((*from)->Mix(colour.In(graphic.GetBox()), static_cast<float>(share)));
    });
}
Tween AlphaTo(Graphic& graphic, float alpha, double seconds) {
    return AnimateTo(
        graphic, [&graphic] { return static_cast<double>(graphic.Alpha()); }, static_cast<double>(alpha), seconds,
        [&graphic](double to) { graphic.SetAlpha(static_cast<float>(to)); });
}
Tween FillTo(Image& image, float share, double seconds) {
    return AnimateTo(
        image, [&image] { return static_cast<double>(image.Filled()); }, static_cast<double>(share), seconds,
        [&image](double to) { image.SetFilled(static_cast<float>(to)); });
}

}  // namespace Engine
