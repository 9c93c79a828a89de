#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Geometry.h"

namespace Engine {

class Box;
class Canvas;
class ThemeColour;

/// What the boxes stand on: 1080 theme units wide, as high as the display is. In a window that is wider than a phone,
/// the screen stands in the middle.
///
/// Each frame lays out what changed, marks what looks different as damaged, and draws only that. Without a display the
/// layout runs all the same, on 1080 x 2400.
class Screen {
public:
    static void Open(std::unique_ptr<Display> display);
    static void Close();
    static Display* GetDisplay();
    /// After the display was resized.
    static void DisplayChanged();

    static constexpr float Width = 1080;
    /// Below this height the whole screen gets smaller instead.
    static constexpr float LeastHeight = 1920;
    static Size GetSize();
    /// Pixels per theme unit.
    static float Scale();
    static Point FromPixels(Point pixels);
    static Event<>& Resized();

    /// What the phone's own bars and a banner cover, in theme units.
    static void SetSafeArea(const Insets& insets);
    static const Insets& SafeArea();

    /// The colour behind everything.
    static void SetBackground(const ThemeColour& colour);

    /// Lays out everything that changed, at once.
    static void RebuildNow();
    /// Draws everything again in the next frame.
    static void RepaintAll();
    /// Frames in which something was drawn, since the display was opened: a resting screen adds none.
    static long DrawnFrames();
    /// Lays out and draws at once.
    static void Refresh();
    /// The screen as last drawn, in pixels.
    static const Bitmap& Pixels();

private:
    friend class Box;

    /// The first box joins the frame loop.
    static void Join();
    static void Layout();
    static void Draw();
    static void Damage(const Rect& pixels);
    static void MarkContent(Box& box);
    static void NoteResized(Box& box);
    static void Forget(const Box& box);

    // All in pixels.
    static Matrix BaseMatrix();
    static void FindDamage(Box& box, const Matrix& parent, const Rect& clip, bool parentMoved);
    static void DrawBox(Canvas& canvas, Box& box, const Rect& damage);
    static bool Covers(const Box& box, const Rect& damage);
};

}  // namespace Engine
