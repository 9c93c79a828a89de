#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"

namespace Engine {

/// Lets `AnimateTo` move points.
inline Point Mix(Point from, Point to, double share) {
    return from + (to - from) * static_cast<float>(share);
}

/// Tweens of boxes, from what they are when the tween begins. They end with the object:
/// `MoveTo(box, {0, -24}, 0.2).SetEase(Ease::OutCubic)`.

/// By the offset from its anchor or from its place in a layout.
Tween MoveTo(Box& box, Point offset, double seconds);
/// By the place of its pivot on the screen.
Tween MoveOnScreenTo(Box& box, Point place, double seconds);
Tween SizeTo(Box& box, Size size, double seconds);
Tween ScaleTo(Box& box, Point scale, double seconds);
Tween ScaleTo(Box& box, float scale, double seconds);
/// Of the whole branch.
Tween FadeTo(Box& box, float opacity, double seconds);

}  // namespace Engine
