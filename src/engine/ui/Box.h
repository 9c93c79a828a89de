#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "engine/drawing/Fill.h"
#include "engine/drawing/Geometry.h"
#include "engine/ui/Arrangement.h"
#include "engine/ui/ThemeColour.h"

namespace Engine {

class Canvas;
class SceneObject;
class Widget;

/// The rectangle of a scene object on the screen: `object.GetBox()`. Lengths are theme units (the screen is 1080 wide),
/// y grows downwards.
///
/// Where it stands depends on its parent's `Arrangement`. In a `Free` parent (or with `SetIgnoresLayout`) by anchors:
/// shares of the parent between which it stretches, or a single point. In a row, column, grid or stack the parent gives
/// it a place; `SetOffset` then moves it away from there, so everything can be animated.
///
/// Setters only note what changed. The frame's layout step works it out, once; whoever needs sizes before that calls
/// `RebuildNow`.
class Box {
public:
    explicit Box(SceneObject& object);
    ~Box();
    Box(const Box&) = delete;
    Box& operator=(const Box&) = delete;

    SceneObject& Object() const { return _object; }
    /// Null for a box that stands directly on the screen.
    Box* Parent() const;

    // Place by anchors. A new box fills its parent.

    /// (0, 0) is the parent's upper left corner, (1, 1) its lower right one.
    void SetAnchors(Point from, Point to);
    void SetAnchor(Point both) { SetAnchors(both, both); }
    /// The point of the box that stands on the anchor and about which it turns and scales; (0.5, 0.5) at first.
    void SetPivot(Point pivot);
    /// From the anchor (or, in a layout, from the given place) to where the box is.
    void SetOffset(Point offset);
    Point Offset() const { return _offset; }
    /// Distances from the anchors' rectangle where the box stretches: `SetEdges({24, 0, 24, 0})`.
    void SetEdges(const Insets& edges);

    // Size. What is not set follows the content.

    /// The size to have; along an axis that stretches, what is added to it. `Auto` follows the content.
    static constexpr float Auto = std::numeric_limits<float>::infinity();
    void SetSize(Size size);
    void SetWidth(float width) { SetSize({width, _wanted.height}); }
    void SetHeight(float height) { SetSize({_wanted.width, height}); }
    /// A set size shrinks to the minimum when room is short.
    void SetMinimum(Size size);
    void SetMaximum(Size size);
    /// Height = width / aspect (or the width follows a set height). 0 ends it.
    void SetAspect(float widthByHeight);
    /// At least as large as the parent: the content of a scroll view, whose growing parts then fill a tall screen.
    void SetFillsParent(bool fills);

    // In a layout.

    /// The share of the room left over; 0 takes none.
    void SetGrow(float share);
    void SetMargin(const Insets& margin);
    /// How many columns of a grid it takes.
    void SetSpan(int columns);
    /// In place of the parent's `align`.
    void SetAlign(std::optional<Arrangement::Align> align);
    void SetIgnoresLayout(bool ignores);

    void SetArrangement(const Arrangement& arrangement);
    const Arrangement& GetArrangement() const { return _arrangement; }
    void SetPadding(const Insets& padding);
    /// Edges at which the phone's own bars are added to the padding.
    void SetSafeEdges(bool top, bool bottom);

    // Look of the whole branch.

    void SetScale(Point scale);
    void SetScale(float both) { SetScale(Point{both, both}); }
    Point Scale() const { return _scale; }
    /// Clockwise, in degrees.
    void SetRotation(float degrees);
    float Rotation() const { return _rotation; }
    void SetOpacity(float opacity);
    float Opacity() const { return _opacity; }
    /// Shows nothing of the branch outside the box.
    void SetClips(bool clips, const Corners& corners = {});
    /// What the theme colour "kind" means in this branch: the colour of a business.
    void SetKind(std::optional<ThemeColour> colour);
    const std::optional<ThemeColour>& Kind() const { return _kind; }
    /// What the theme colour "ink" means in this branch: texts and icons that have no colour of their own. A button
    /// sets it for what stands on it.
    void SetInk(std::optional<ThemeColour> colour);
    const std::optional<ThemeColour>& Ink() const { return _ink; }

    // Touch.

    /// Off: a finger finds what lies behind the branch.
    void SetTakesInput(bool takes);
    /// Keeps taps from what lies behind. Panels, buttons and scroll views do so by themselves.
    void SetSolid(bool solid) { _solid = solid; }
    bool IsSolid() const { return _solid; }

    /// Taps in this branch are for another row, goods or wait from now on: they count once the player has seen it (see
    /// `StrayTap`).
    void StandForAnother();
    /// The same, if this number is another one than the last time.
    void StandFor(std::uint64_t thing);

    // As of the latest layout.

    /// In the parent's coordinates, without scale and rotation.
    const Rect& GetRect() const { return _rect; }
    Size GetSize() const { return _rect.GetSize(); }
    float Width() const { return _rect.width; }
    float Height() const { return _rect.height; }
    /// The box in its own coordinates: what a widget draws in.
    Rect Area() const { return {0, 0, _rect.width, _rect.height}; }

    /// Theme units of the whole screen, from its upper left corner.
    Point ToScreen(Point local) const;
    Point ToLocal(Point onScreen) const;
    /// The upright rectangle around the box on the screen.
    Rect ScreenRect() const;
    Matrix ScreenMatrix() const;
    /// Where the pivot is: on the screen, and seen from the parent's pivot. Setting moves the offset.
    Point PivotOnScreen() const;
    void MovePivotTo(Point onScreen);
    Point PivotFromParent() const;
    void MovePivotFromParent(Point distance);

    /// Lays out this branch at once, with all changes noted so far. A hidden one too, by its anchors.
    void RebuildNow();
    /// Asks for a new layout of this box at the end of the frame.
    void MarkLayout();

    /// The widths that the content asks for; explicit sizes, minimum and maximum included. Where room is short, all
    /// first yield down to `least` (names get cut, texts wrap) and only then to `tightest` (amounts get smaller).
    struct Span {
        float tightest = 0;
        float least = 0;
        float preferred = 0;
        bool operator==(const Span&) const = default;
    };
    Span MeasureWidth();
    float MeasureHeight(float width);

private:
    friend class Arranger;
    friend class SceneObject;
    friend class Screen;
    friend class TouchMap;
    friend class Widget;

    // From widgets: the look changed; the wanted size may have changed.
    void Repaint();
    void ContentChanged();
    // From the scene object.
    void ActiveChanged();
    void ShownChanged(bool shown);
    void Left();
    void Reordered();

    void SettleContent();
    void MarkMoved();
    void MarkDrawing();
    void SetRect(const Rect& place);
    Rect PlaceByAnchors(const Rect& parent);
    Matrix LocalMatrix() const;
    Point PivotInParent() const;
    Insets InnerPadding() const;
    /// Where its first line of text stands when it has this size; without text: its lower edge.
    float Baseline(const Rect& place) const;
    Span ContentWidth();
    float ContentHeight(float width);
    bool HasFixedWidth() const;

    SceneObject& _object;
    std::vector<Widget*> _widgets;

    Point _anchorFrom{0, 0};
    Point _anchorTo{1, 1};
    Point _pivot{0.5f, 0.5f};
    Point _offset;
    Size _wanted{Auto, Auto};
    std::optional<Size> _minimum;
    Size _maximum{Auto, Auto};
    float _aspect = 0;
    float _grow = 0;
    int _span = 1;
    Insets _margin;
    Arrangement _arrangement;
    std::optional<Arrangement::Align> _align;
    std::optional<ThemeColour> _kind;
    std::optional<ThemeColour> _ink;
    Corners _clipCorners;
    Point _scale{1, 1};
    float _rotation = 0;
    float _opacity = 1;
    std::uint64_t _meaning = 0;
    std::uint64_t _thing = 0;

    Rect _rect;
    Span _width;
    float _height = 0;
    float _heightFor = 0;
    // Pixels, as last drawn.
    Matrix _matrix;
    Rect _drawn;
    Rect _drawnBranch;

    bool _fillsParent = false;
    bool _ignoresLayout = false;
    bool _safeTop = false;
    bool _safeBottom = false;
    bool _clips = false;
    bool _solid = false;
    bool _takesInput = true;
    // What is to be done, and where the way down leads to it.
    bool _layoutStale = true;
    bool _widthKnown = false;
    bool _heightKnown = false;
    bool _contentStale = false;
    bool _moved = true;
    bool _repaint = true;
    bool _drawingStale = true;
};

}  // namespace Engine
