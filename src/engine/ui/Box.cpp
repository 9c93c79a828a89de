/*
 * Holds one object's rectangle, measures the size it would like and notes what must be laid out or
 * drawn again. Setters store a value and then call MarkLayout, which drops cached sizes up through
 * the parents, or MarkMoved, which flags the drawing. Measuring goes width first, then height for
 * that width, and the results stay cached until MarkLayout or SettleContent drops them. The
 * rectangle is in the parent's coordinates, and ScreenMatrix chains the parents' matrices to reach
 * the screen.
 */
#include "engine/ui/Box.h"

#include <algorithm>
#include <cmath>

#include "engine/input/TouchMap.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

// Tells whether the value was really new, so that setters called with the same value cause no new
// layout or drawing.
template <class T>
bool Change(T& stored, const T& value) {
    if (stored == value) return false;
    stored = value;
    return true;
}

}  // namespace

Box::Box(SceneObject& object) : _object(object) {
    StandForAnother();
    Screen::Join();
    if (Box* parent = Parent()) parent->MarkLayout();
    MarkMoved();
}

Box::~Box() {
    TouchMap::NoteChange();
    // Screen is handed references to boxes, as in MarkContent and NoteResized, so it has to drop
    // this one before it is gone.
    Screen::Forget(*this);
}

Box* Box::Parent() const {
    return _object.Parent() ? _object.Parent()->FindBox() : nullptr;
}

// ---- Setters

void Box::SetAnchors(Point from, Point to) {
    if (_anchorFrom == from && _anchorTo == to) return;
    _anchorFrom = from;
    _anchorTo = to;
    MarkLayout();
}
void Box::SetPivot(Point pivot) {
    if (!Change(_pivot, pivot)) return;
    // The pivot takes part in placing the box and is also the centre of its rotation and scale, so
    // both marks are needed.
    MarkLayout();
    MarkMoved();
}
void Box::SetOffset(Point offset) {
    const Point by = offset - _offset;
    if (by == Point()) return;
    _offset = offset;
    // PlaceByAnchors adds the offset as a plain sum, so the finished rectangle can be shifted by
    // the same distance without a new layout.
    _rect = _rect.Moved(by);
    MarkMoved();
}
void Box::SetEdges(const Insets& edges) {
    // Between stretched anchors the size is added to their span, so edges make it negative. Edges
    // of 10 left and 20 right give -30; with a pivot of 0.5 the offset is 10 - 15 = -5. In a
    // parent 100 wide the box is then 70 wide and starts at 50 - 5 - 35 = 10.
    const Size more = {-edges.Horizontal(), -edges.Vertical()};
    SetSize(more);
    SetOffset({edges.left + _pivot.x * more.width, edges.top + _pivot.y * more.height});
}
void Box::SetSize(Size size) {
    if (Change(_wanted, size)) MarkLayout();
}
void Box::SetMinimum(Size size) {
    if (_minimum == size) return;
    _minimum = size;
    MarkLayout();
}
void Box::SetMaximum(Size size) {
    if (Change(_maximum, size)) MarkLayout();
}
void Box::SetAspect(float widthByHeight) {
    if (Change(_aspect, widthByHeight)) MarkLayout();
}
void Box::SetFillsParent(bool fills) {
    _fillsParent = fills;
    MarkLayout();
}
void Box::SetGrow(float share) {
    if (Change(_grow, share)) MarkLayout();
}
void Box::SetMargin(const Insets& margin) {
    if (Change(_margin, margin)) MarkLayout();
}
void Box::SetSpan(int columns) {
    if (Change(_span, std::max(1, columns))) MarkLayout();
}
void Box::SetAlign(std::optional<Arrangement::Align> align) {
    if (Change(_align, align)) MarkLayout();
}
void Box::SetIgnoresLayout(bool ignores) {
    if (_ignoresLayout == ignores) return;
    _ignoresLayout = ignores;
    MarkLayout();
}
void Box::SetArrangement(const Arrangement& arrangement) {
    if (Change(_arrangement, arrangement)) MarkLayout();
}
void Box::SetPadding(const Insets& padding) {
    if (Change(_arrangement.padding, padding)) MarkLayout();
}
void Box::SetSafeEdges(bool top, bool bottom) {
    if (_safeTop == top && _safeBottom == bottom) return;
    _safeTop = top;
    _safeBottom = bottom;
    MarkLayout();
}

void Box::SetScale(Point scale) {
    if (Change(_scale, scale)) MarkMoved();
}
void Box::SetRotation(float degrees) {
    if (Change(_rotation, degrees)) MarkMoved();
}
void Box::SetOpacity(float opacity) {
    // Clamped before the comparison, so 1.5 on a box that is already at 1 changes nothing.
    if (Change(_opacity, std::clamp(opacity, 0.0f, 1.0f))) MarkMoved();
}
void Box::SetClips(bool clips, const Corners& corners) {
    if (_clips == clips && _clipCorners == corners) return;
    _clips = clips;
    _clipCorners = corners;
    MarkMoved();
}
void Box::SetKind(std::optional<ThemeColour> colour) {
    if (Change(_kind, colour)) MarkMoved();
}

void Box::SetInk(std::optional<ThemeColour> colour) {
    if (Change(_ink, colour)) MarkMoved();
}

void Box::SetTakesInput(bool takes) {
    if (Change(_takesInput, takes)) TouchMap::NoteChange();
}

void Box::StandForAnother() {
    static std::uint64_t things = 0;
    // The counter is shared by all boxes, so each call gives a number that no box has had before.
    _meaning = ++things;
    TouchMap::NoteChange();
}
void Box::StandFor(std::uint64_t thing) {
    if (Change(_thing, thing)) StandForAnother();
}

// ---- Where it is

Matrix Box::LocalMatrix() const {
    if (_rotation == 0 && _scale == Point{1, 1}) return Matrix::Translation(_rect.Position());
    const Point pivot = {_pivot.x * _rect.width, _pivot.y * _rect.height};
    // Applied from right to left: the pivot goes to the origin, the box is scaled and rotated
    // there, then moved to its place. The pivot itself therefore stays where it was.
    return Matrix::Translation(_rect.Position() + pivot) * Matrix::Rotation(_rotation) *
           Matrix::Scaling(_scale.x, _scale.y) * Matrix::Translation(Point() - pivot);
}
Matrix Box::ScreenMatrix() const {
    const Box* parent = Parent();
    return parent ? parent->ScreenMatrix() * LocalMatrix() : LocalMatrix();
}
Point Box::ToScreen(Point local) const {
    return ScreenMatrix().Apply(local);
}
Point Box::ToLocal(Point onScreen) const {
    const std::optional<Matrix> inverted = ScreenMatrix().Inverted();
    // A scale of 0 can't be inverted; the answer is then the origin.
    return inverted ? inverted->Apply(onScreen) : Point();
}
Rect Box::ScreenRect() const {
    return ScreenMatrix().Bounds(Area());
}
Point Box::PivotOnScreen() const {
    return ToScreen({_pivot.x * _rect.width, _pivot.y * _rect.height});
}
Point Box::PivotInParent() const {
    const Box* parent = Parent();
    // In a parent that arranges its children the anchors don't decide the place, so the pivot is
    // read from the present rectangle.
    if (parent && parent->_arrangement.kind != Arrangement::Kind::Free && !_ignoresLayout) {
        return _rect.Position() + Point{_pivot.x * _rect.width, _pivot.y * _rect.height};
    }
    // Right before the first layout too: the own size does not matter.
    const Size screen = Screen::GetSize();
    Rect room = parent ? parent->Area() : Rect{0, 0, screen.width, screen.height};
    if (parent && !_ignoresLayout) room = room.Inset(parent->InnerPadding());
    // The pivot picks a point between the anchors: from 0.25 to 0.75 with a pivot of 0.5 it lies
    // at 0.5 of the room.
    const Point at =
        _anchorFrom + Point{(_anchorTo.x - _anchorFrom.x) * _pivot.x, (_anchorTo.y - _anchorFrom.y) * _pivot.y};
    return room.Position() + Point{room.width * at.x, room.height * at.y} + _offset;
}
void Box::MovePivotTo(Point onScreen) {
    const Box* parent = Parent();
    // Adds what is missing between the wanted and the present pivot. This holds in an arranged
    // parent too, because SetOffset moves the rectangle that PivotInParent reads there.
    SetOffset(_offset + (parent ? parent->ToLocal(onScreen) : onScreen) - PivotInParent());
}
Point Box::PivotFromParent() const {
    const Size parent = Parent() ? Parent()->GetSize() : Screen::GetSize();
    // Without a parent the distance counts from the middle of the screen.
    const Point origin = Parent() ? Parent()->_pivot : Point{0.5f, 0.5f};
    return PivotInParent() - Point{origin.x * parent.width, origin.y * parent.height};
}
void Box::MovePivotFromParent(Point distance) {
    SetOffset(_offset + distance - PivotFromParent());
}

// ---- Layout

void Box::MarkLayout() {
    for (Box* box = this; box; box = box->Parent()) {
        if (box->_layoutStale && !box->_widthKnown && !box->_heightKnown) {
            // An ancestor that is stale and has no cached size ends the climb, as those above it
            // were marked along with it. For the box itself that is not certain: SetRect makes it
            // stale without telling its parents, so the climb goes on.
            if (box != this) return;
            continue;
        }
        box->_layoutStale = true;
        box->_widthKnown = false;
        box->_heightKnown = false;
    }
}

void Box::RebuildNow() {
    MarkLayout();
    Screen::RebuildNow();
    if (!_layoutStale) return;
    // Hidden: nobody else gives it a place.
    const Size screen = Screen::GetSize();
    const Box* parent = Parent();
    SetRect(
        PlaceByAnchors(parent && !parent->Area().IsEmpty() ? parent->Area() : Rect{0, 0, screen.width, screen.height}));
    Arranger::Place(*this);
    Screen::RebuildNow();
}

Insets Box::InnerPadding() const {
    Insets padding = _arrangement.padding;
    if (_safeTop) padding.top += Screen::SafeArea().top;
    if (_safeBottom) padding.bottom += Screen::SafeArea().bottom;
    return padding;
}

bool Box::HasFixedWidth() const {
    // A height and an aspect fix the width as well: height 50 at aspect 2 gives 100.
    return _wanted.width != Auto || (_aspect > 0 && _wanted.height != Auto);
}

Box::Span Box::ContentWidth() {
    Span width = Arranger(*this).Width();
    for (Widget* widget : _widgets) {
        const Span own = widget->ContentWidth();
        width.tightest = std::max(width.tightest, own.tightest);
        width.least = std::max(width.least, own.least);
        width.preferred = std::max(width.preferred, own.preferred);
    }
    return width;
}

float Box::ContentHeight(float width) {
    float height = Arranger(*this).Height(width);
    for (Widget* widget : _widgets)
        height = std::max(height, widget->ContentHeight(width));
    return height;
}

Box::Span Box::MeasureWidth() {
    if (_widthKnown) return _width;
    if (HasFixedWidth()) {
        const float width = _wanted.width != Auto ? _wanted.width : _wanted.height * _aspect;
        // A minimum lets a fixed width shrink: 200 with a minimum of 120 gives {120, 120, 200}.
        // Without one, all three are 200.
        const float least = _minimum ? std::min(_minimum->width, width) : width;
        _width = {least, least, width};
    } else {
        _width = ContentWidth();
        const float least = _minimum ? _minimum->width : 0;
        // The maximum is applied first and the minimum last, so the minimum wins where the two
        // contradict each other.
        for (float* each : {&_width.tightest, &_width.least, &_width.preferred})
            *each = std::max(least, std::min(*each, _maximum.width));
        _width.preferred = std::max(_width.preferred, _width.least);
    }
    _widthKnown = true;
    return _width;
}

float Box::MeasureHeight(float width) {
    // Only one height is remembered, together with its width; asking for another width measures
    // again and replaces it.
    if (_heightKnown && _heightFor == width) return _height;
    // A wanted height is taken as it is; minimum and maximum count only for a height from the
    // aspect or the content.
    if (_wanted.height != Auto) {
        _height = _wanted.height;
    } else {
        _height = _aspect > 0 ? width / _aspect : ContentHeight(width);
        if (_minimum) _height = std::max(_height, _minimum->height);
        // For heights the maximum has the last word: a minimum of 80 with a maximum of 60 gives
        // 60.
        _height = std::min(_height, _maximum.height);
    }
    _heightFor = width;
    _heightKnown = true;
    return _height;
}

float Box::Baseline(const Rect& place) const {
    for (const Widget* widget : _widgets) {
        // Zero means that the widget has no baseline, so the next one is asked; if none has one,
        // the lower edge serves.
        if (const float baseline = widget->Baseline(place.width)) return baseline;
    }
    return place.height;
}

Rect Box::PlaceByAnchors(const Rect& parent) {
    const Rect anchors =
        Rect::FromEdges(parent.x + parent.width * _anchorFrom.x, parent.y + parent.height * _anchorFrom.y,
                        parent.x + parent.width * _anchorTo.x, parent.y + parent.height * _anchorTo.y);
    Size size;
    if (_anchorFrom.x != _anchorTo.x) {
        // Stretched: the wanted width is a difference to the span, so a span of 300 with -30 gives
        // 270, and Auto adds nothing.
        size.width = anchors.width + (_wanted.width == Auto ? 0 : _wanted.width);
    } else {
        size.width = MeasureWidth().preferred;
        // Content is held to the parent's width but not squeezed below its tightest: preferred 400
        // and tightest 320 in a parent of 300 give 320.
        if (!HasFixedWidth()) size.width = std::min(size.width, std::max(parent.width, MeasureWidth().tightest));
        if (_fillsParent) size.width = std::max(size.width, parent.width);
    }
    if (_anchorFrom.y != _anchorTo.y) {
        size.height = anchors.height + (_wanted.height == Auto ? 0 : _wanted.height);
    } else {
        // The width must be final apart from nothing else here, since the height is measured for
        // exactly that width.
        size.height = MeasureHeight(size.width);
        if (_fillsParent) size.height = std::max(size.height, parent.height);
    }
    // Puts the box's pivot at the same fraction of the anchors' span, then adds the offset.
    return {anchors.x + anchors.width * _pivot.x + _offset.x - _pivot.x * size.width,
            anchors.y + anchors.height * _pivot.y + _offset.y - _pivot.y * size.height, size.width, size.height};
}

void Box::SetRect(const Rect& rect) {
    if (rect == _rect) return;
    const bool resized = rect.GetSize() != _rect.GetSize();
    _rect = rect;
    MarkMoved();
    // Children are placed relative to this box, so a mere move leaves their layout valid.
    if (!resized) return;
    _layoutStale = true;
    if (!_widgets.empty()) Screen::NoteResized(*this);
}

void Box::ContentChanged() {
    Repaint();
    // The box is registered once, however often its content changes before SettleContent clears
    // the flag.
    if (_contentStale) return;
    _contentStale = true;
    Screen::MarkContent(*this);
}

void Box::SettleContent() {
    _contentStale = false;
    // Nobody has asked for the size, or it is measured anyway.
    if (!_widthKnown && !_heightKnown) return;
    const Span width = _width;
    const float height = _height;
    // The flags are cleared so that the measuring below computes afresh instead of returning the
    // cached values.
    const bool hadWidth = std::exchange(_widthKnown, false);
    const bool hadHeight = std::exchange(_heightKnown, false);
    // The height is measured for the same width as before. If both sizes come out equal the layout
    // stands, and a new text of the same size costs only a repaint.
    const bool same = (!hadWidth || MeasureWidth() == width) && (!hadHeight || MeasureHeight(_heightFor) == height);
    if (!same) MarkLayout();
}

// ---- Drawing

void Box::MarkDrawing() {
    TouchMap::NoteChange();
    // The climb stops at the first box already marked, which relies on the parents of a marked box
    // being marked too.
    for (Box* box = this; box && !box->_drawingStale; box = box->Parent())
        box->_drawingStale = true;
}
void Box::MarkMoved() {
    _moved = true;
    MarkDrawing();
}
void Box::Repaint() {
    _repaint = true;
    MarkDrawing();
}

void Box::ActiveChanged() {
    Box* parent = Parent();
    if (!parent) return;
    parent->MarkLayout();
    parent->MarkDrawing();
}

void Box::ShownChanged(bool shown) {
    TouchMap::NoteChange();
    if (!shown) {
        // The area it was last drawn in must be painted over; it is then emptied so that it isn't
        // reported again.
        Screen::Damage(_drawnBranch);
        _drawnBranch = {};
        return;
    }
    // The next popup may have the parts of the last one.
    StandForAnother();
    // Set directly, because MarkDrawing would stop at once if this box were still marked from
    // before; the climb starts at the parent instead.
    _moved = true;
    _drawingStale = true;
    if (Box* parent = Parent()) parent->MarkDrawing();
}

void Box::Left() {
    Screen::Damage(_drawnBranch);
    _drawnBranch = {};
    ActiveChanged();
    // The new parent does not know yet that there is something to do.
    _moved = true;
    _drawingStale = true;
}

void Box::Reordered() {
    ActiveChanged();
    MarkMoved();
}

}  // namespace Engine
