#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/Geometry.h"

namespace Engine {

class Box;
class SceneObject;
class Widget;

/// What a finger finds at each place, from the front to the first solid box, as the screen lies at one moment.
///
/// Small widgets can be touched in `Input::LeastTouchSize` around their middle. What is hit exactly comes first, but
/// for a small widget inside it.
class TouchMap {
public:
    /// Of the present screen. Some microseconds.
    TouchMap();
    /// Whether the screen has stayed as it was. Costs nothing.
    bool IsPresent() const { return _change == _changes; }
    /// What a finger finds may have changed. `Box` says so.
    static void NoteChange() { ++_changes; }

    struct Touch {
        /// The solid object; null where there is none.
        SceneObject* object = nullptr;
        /// The widget that a tap goes to.
        Widget* target = nullptr;
    };
    /// Only for the present screen: nothing may have ended since.
    Touch At(Point onScreen) const;
    /// Tells what a tap there would be for from everything else that ever took taps; 0 if it would be for nothing.
    std::uint64_t MeaningAt(Point onScreen) const;
    /// The same number for a widget, wherever it lies now.
    static std::uint64_t MeaningOf(const Widget& widget);

    /// Whether the point still counts as on the widget.
    static bool IsOver(const Widget& widget, Point onScreen);

private:
    static constexpr int None = -1;

    /// A widget that takes taps.
    struct Target {
        Widget* widget = nullptr;
        std::uint64_t meaning = 0;
        /// The one that it stands in.
        int around = None;
    };
    struct Area {
        /// What is in sight of it, and where it can be touched.
        Rect seen;
        Rect reach;
        Point middle;
        SceneObject* object = nullptr;
        int target = None;
        bool isSolid = false;
    };

    struct Hit {
        /// The first solid area, and a small widget that takes the tap in its place; null where there is none.
        const Area* solid = nullptr;
        const Area* near = nullptr;

        int Target() const { return near ? near->target : solid ? solid->target : None; }
    };

    void Add(const Box& box, const Matrix& parent, Rect sight, int around, std::uint64_t meaning);
    Hit Find(Point onScreen) const;
    bool StandsIn(int target, int other) const;

    static inline std::uint64_t _changes = 0;
    /// The latest that it knows.
    std::uint64_t _change = _changes;
    /// The front one first.
    std::vector<Area> _areas;
    std::vector<Target> _targets;
};

}  // namespace Engine
