#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Geometry.h"

union SDL_Event;

namespace Engine {

class Canvas;

/// What the player sees: a window, or a surface in memory. Keeps the last picture, so only what was marked as damaged
/// is drawn and shown again.
class Display {
public:
    /// A resizable window in a phone's shape that fits the desktop. Throws std::runtime_error without a screen.
    static std::unique_ptr<Display> OpenWindow(const std::string& title, int width = 1080, int height = 2400);
    /// Needs neither screen nor video driver.
    static std::unique_ptr<Display> OpenInMemory(int width, int height);
    ~Display();
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;

    static bool IsOnPhone();
    bool HasWindow() const;
    /// What the desktop shows for the window.
    void SetIcon(const Bitmap& icon);
    /// What the screen supports, in hertz; 60 without a window.
    std::vector<int> RefreshRates() const;
    /// In pixels, also on screens that count in points.
    Size PixelSize() const { return _size; }
    /// Where a position that the window system reports lies in pixels.
    Point ToPixels(Point inWindow) const;
    void Resize(int width, int height);

    /// Marks a part (in pixels) to be drawn again.
    void Damage(const Rect& pixels);
    void DamageAll();

    /// Calls `draw` once for each damaged part, with a canvas that is clipped to it and counts in pixels, then shows
    /// the result. Does nothing, and returns false, when nothing is damaged.
    bool Draw(const std::function<void(Canvas&)>& draw);

    /// The picture as last drawn.
    const Bitmap& Pixels() const { return _pixels; }

    /// Whoever polls events passes them all here first: takes care of a new size, an uncovered window, the return from
    /// the background and lost graphics memory. True when the size changed.
    bool HandleEvent(const SDL_Event& event);

private:
    struct Window;
    Display();
    Rect Whole() const;
    void Show(const std::vector<Rect>& parts);
    bool ShowBySurface(const std::vector<Rect>& parts);
    bool ShowByRenderer(const std::vector<Rect>& parts);

    std::unique_ptr<Window> _window;
    Size _size;
    /// Made by the first `Draw` at this size.
    Bitmap _pixels;
    std::vector<Rect> _damage;
};

}  // namespace Engine
