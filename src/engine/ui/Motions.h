#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"

namespace Engine {

class Graphic;
class Image;
class Label;

/// Lets `AnimateTo` move points.
inline Point Mix(Point from, Point to, double share) {
    return from + (to - from) * static_cast<float>(share);
}

/// Tweens of boxes and graphics, from what they are when the tween begins. They end with the object:
/// `MoveTo(box, {0, -24}, 0.2).SetEase(Ease::OutCubic)`.

/// By the offset from its anchor or from its place in a layout.
Tween MoveTo(Box& box, Point offset, double seconds);
/// By the distance of its pivot from its parent's, and on the screen.
Tween MoveFromParentTo(Box& box, Point distance, double seconds);
Tween MoveOnScreenTo(Box& box, Point place, double seconds);
Tween SizeTo(Box& box, Size size, double seconds);
Tween ScaleTo(Box& box, Point scale, double seconds);
Tween ScaleTo(Box& box, float scale, double seconds);
Tween RotateTo(Box& box, float degrees, double seconds);
/// Of the whole branch.
Tween FadeTo(Box& box, float opacity, double seconds);

Tween ColourTo(Graphic& graphic, const ThemeColour& colour, double seconds);
Tween AlphaTo(Graphic& graphic, float alpha, double seconds);
Tween FillTo(Image& image, float share, double seconds);

}  // namespace Engine
