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
/// Each frame lays out what changed, marks what looks different as damaged, and draws only that. A display without a
/// window is drawn only when somebody asks for its picture. Without any display the layout runs all the same, on
/// 1080 x 2400.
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
    /// Draws a part of a box again, given in the box's own coordinates: for a large widget in which little moves.
    static void Repaint(const Box& box, const Rect& part);
    /// Draws in each frame also without a window, until the display is closed: to measure drawing, or to test it.
    static void DrawEachFrame();
    /// Frames in which something was drawn, since the display was opened: a resting screen adds none. Throws
    /// std::logic_error unless each frame draws.
    static long DrawnFrames();
    /// The screen as it looks now, in pixels: lays out and draws what has changed.
    static const Bitmap& Pixels();
    /// For a widget that is being drawn: the whole screen with only what lies behind its box.
    static Bitmap DrawBehind(const Box& box);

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
    static Rect UsedPixels();
    static void FindDamage(Box& box, const Matrix& parent, const Rect& clip, bool parentMoved);
    /// `end` is the first box that is left out; with null all are drawn.
    static void DrawAll(Canvas& canvas, const Box* end);
    static void DrawBox(Canvas& canvas, Box& box, const Rect& damage, const Box* end);
    static bool Covers(const Box& box, const Rect& damage);
};

}  // namespace Engine
