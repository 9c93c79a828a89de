/*
 * Scrolls a content box inside a clipped view by giving it the negated position as its offset.
 * Dragging, gliding and calls from code all end in Place, which stores the position, moves the box
 * and tells OnScrolled; only Shift goes round it. A drag counts the finger's way in _dragged and
 * shows it softened behind the ends. Letting go passes the finger's speed to Glide, whose routine
 * Move runs frame by frame until both axes rest within the range. SetPosition stops that routine
 * first, so a glide can't carry the content off again.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/input/StrayTap.h"
#include "engine/time/Clock.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Attributes.h"
#include "engine/ui/Screen.h"

namespace Engine {
namespace {

/// How fast speed is lost, and how fast the content springs back behind its end: shares a second, as exponents.
constexpr float Friction = 2.1f;
// Takes the place of Friction behind an end: after 0.1 s about 20% of the speed is left, against
// 81% inside.
constexpr float Braking = 16;
constexpr float Spring = 11;
/// A finger on content that is faster than this only stops it.
constexpr float CatchSpeed = 150;
constexpr float RestSpeed = 12;
constexpr float FastestSpeed = 12000;

/// Tells the view when its content gets another size.
class ScrolledContent : public Widget {
public:
    // Looks for the view on the parent, so it works only on a direct child of the view's object.
    void OnResized() override {
        if (auto* view = Object().Parent()->Get<ScrollView>()) view->OnResized();
    }
};

/// Behind the end the content follows the finger less and less.
float Stretched(float position, float range, float view) {
    // The result nears the view's size but never reaches it: in a view of 1000, a finger 100
    // beyond shows 52 and one 1000 beyond shows 355.
    const auto soften = [view](float beyond) { return view > 0 ? (1 - 1 / (beyond * 0.55f / view + 1)) * view : 0; };
    if (position < 0) return -soften(-position);
    if (position > range) return range + soften(position - range);
    return position;
}

/// The finger's place for a stretched position.
float Unstretched(float position, float range, float view) {
    const auto harden = [view](float beyond) {
        // At a share of 1 the inverse would divide by zero, hence the cap.
        const float share = std::min(beyond / view, 0.99f);
        return view > 0 ? (1 / (1 - share) - 1) * view / 0.55f : 0;
    };
    if (position < 0) return -harden(-position);
    if (position > range) return range + harden(position - range);
    return position;
}

}  // namespace

void ScrollView::OnAttached() {
    Widget::OnAttached();
    GetBox().SetClips(true);
    _content = &Object().AddChild("content");
    _content->Add<ScrolledContent>();
    Arrangement arrangement;
    arrangement.kind = Arrangement::Kind::Column;
    Box& content = _content->GetBox();
    content.SetArrangement(arrangement);
    content.SetPivot({0, 0});
    content.SetFillsParent(true);
    SetDirections(false, true);
}

void ScrollView::SetDirections(bool horizontal, bool vertical) {
    _horizontal = horizontal;
    _vertical = vertical;
    // An axis that scrolls keeps both anchors at 0; the other spans the view from 0 to 1.
    _content->GetBox().SetAnchors({0, 0}, {horizontal ? 0.0f : 1.0f, vertical ? 0.0f : 1.0f});
}

Point ScrollView::Range() const {
    const Size view = GetBox().GetSize();
    const Size content = _content->GetBox().GetSize();
    return {_horizontal ? std::max(0.0f, content.width - view.width) : 0,
            _vertical ? std::max(0.0f, content.height - view.height) : 0};
}

// Doesn't clamp, because drags and the spring need places behind the ends. An unchanged position
// returns early, so OnScrolled hears of real moves only.
void ScrollView::Place(Point position) {
    if (_position == position) return;
    _position = position;
    _content->GetBox().SetOffset({-position.x, -position.y});
    OnScrolled();
}

// Moves _dragged too, or the next drag step would jump back by the same amount. A running glide
// goes on from the new place, as Move reads _position anew each frame.
void ScrollView::Shift(float down) {
    _position.y += down;
    _dragged.y += down;
    _content->GetBox().SetOffset({-_position.x, -_position.y});
}

void ScrollView::SetPosition(Point position) {
    Stop();
    const Point range = Range();
    Place({std::clamp(position.x, 0.0f, range.x), std::clamp(position.y, 0.0f, range.y)});
}

float ScrollView::VerticalPosition() const {
    const float range = Range().y;
    // With a range of 400, position 100 gives 0.75. Content that fits counts as being at the top.
    return range > 0 ? 1 - _position.y / range : 1;
}
void ScrollView::SetVerticalPosition(float position) {
    // The start is where it is, whatever the content comes to.
    if (position < 1) Screen::RebuildNow();
    SetPosition({_position.x, position < 1 ? (1 - position) * Range().y : 0});
}
void ScrollView::SetHorizontalPosition(float position) {
    if (position > 0) Screen::RebuildNow();
    SetPosition({position > 0 ? position * Range().x : 0, _position.y});
}

void ScrollView::Reveal(const Box& box, float margin) {
    Screen::RebuildNow();
    // Measured within the content, so the result doesn't depend on how far it is scrolled now.
    const Point from = _content->GetBox().ToLocal(box.ToScreen({0, 0}));
    Size view = GetBox().GetSize();
    view.height -= Arranger::CoveredEnd(*this);
    // With room for 400 and a margin of 10, a box of 100 at 500 moves position 0 to 210, while
    // position 300 stays since the box is whole already. A start before the position wins over the
    // end.
    const auto reveal = [margin](float position, float start, float size, float room) {
        if (start - margin < position) return start - margin;
        return std::max(position, start + size + margin - room);
    };
    SetPosition(
        {reveal(_position.x, from.x, box.Width(), view.width), reveal(_position.y, from.y, box.Height(), view.height)});
}

void ScrollView::Stop() {
    StopRoutine(_motion);
    _speed = {};
}

Routine ScrollView::Move() {
    while (true) {
        co_await NextFrame();
        // A long frame counts as 0.05 s at most, so that a hitch doesn't fling the content.
        const auto seconds = std::min(static_cast<float>(Clock::UnscaledDeltaTime()), 0.05f);
        const Point range = Range();
        bool isMoving = false;
        const auto move = [&](float position, float& speed, float most) {
            const float end = std::clamp(position, 0.0f, most);
            const bool isBeyond = end != position;
            const float decay = isBeyond ? Braking : Friction;
            // The exact way covered while speed decays, so the frame rate doesn't change where a
            // glide ends: 2100 a second at Friction runs 1000 in all.
            position += speed * (1 - std::exp(-decay * seconds)) / decay;
            speed *= std::exp(-decay * seconds);
            if (isBeyond) position += (end - position) * (1 - std::exp(-Spring * seconds));
            // Both must be small: fast content may just be crossing the end, and slow content may
            // still be far behind it. The clamp then takes away the last half unit.
            if (std::abs(speed) < RestSpeed && std::abs(position - end) < 0.5f) {
                speed = 0;
                return std::clamp(position, 0.0f, most);
            }
            isMoving = true;
            return position;
        };
        const float x = move(_position.x, _speed.x, range.x);
        const float y = move(_position.y, _speed.y, range.y);
        Place({x, y});
        StrayTap::NoteScrolled(Object());
        if (!isMoving) co_return;
    }
}

void ScrollView::Glide(Point speed) {
    const Point range = Range();
    _speed = {range.x > 0 ? std::clamp(speed.x, -FastestSpeed, FastestSpeed) : 0,
              range.y > 0 ? std::clamp(speed.y, -FastestSpeed, FastestSpeed) : 0};
    // Calling Stop here would clear the speed that was just set.
    StopRoutine(_motion);
    _motion = StartRoutine(Move());
}

// True only when the finger caught fast content. Slow content within the range is stopped as well,
// but the touch isn't reported as a catch.
bool ScrollView::OnTouched(const PointerEvent& /*event*/) {
    const bool isCaught = IsMoving() && _speed.Length() > CatchSpeed;
    const Point range = Range();
    const bool isBeyond = _position.x < 0 || _position.y < 0 || _position.x > range.x || _position.y > range.y;
    // One that is springing back goes on by itself when the finger only taps.
    if (isCaught || !isBeyond) Stop();
    return isCaught;
}

bool ScrollView::TakesDrag(const PointerEvent& event) const {
    const Point moved = event.Moved();
    const Point range = Range();
    // A tie counts as vertical. The main direction only decides who gets the drag; once taken, it
    // moves each axis that has a range.
    const bool isVertical = std::abs(moved.y) >= std::abs(moved.x);
    return isVertical ? _vertical && range.y > 0 : _horizontal && range.x > 0;
}

void ScrollView::OnDragBegan(const PointerEvent& /*event*/) {
    Stop();
    const Point range = Range();
    const Size view = GetBox().GetSize();
    // Turns the softened position back into the finger's, so content grabbed behind its end
    // doesn't jump at the first move.
    _dragged = {Unstretched(_position.x, range.x, view.width), Unstretched(_position.y, range.y, view.height)};
}

void ScrollView::OnDragged(const PointerEvent& event) {
    const Point range = Range();
    const Size view = GetBox().GetSize();
    // Content follows the finger, so the position runs against it. Adding up here and not in
    // _position keeps the softening from being applied twice.
    _dragged -= {range.x > 0 ? event.delta.x : 0, range.y > 0 ? event.delta.y : 0};
    Place({Stretched(_dragged.x, range.x, view.width), Stretched(_dragged.y, range.y, view.height)});
}

void ScrollView::OnDragEnded(const PointerEvent& event) {
    Glide(Point() - event.speed);
}

// A plain wheel also moves content that can only go sideways. False means nothing moved, as at an
// end.
bool ScrollView::OnWheel(const PointerEvent& /*event*/, Point by) {
    const Point range = Range();
    if (range.y <= 0 && range.x > 0 && by.x == 0) by = {by.y, 0};
    const Point before = _position;
    SetPosition(_position + by);
    return _position != before;
}

void ScrollView::OnResized() {
    const Point range = Range();
    // Growing content leaves a glide alone; only a position past the new range is clamped, which
    // also stops the motion.
    if (_position.x <= range.x && _position.y <= range.y) return;
    SetPosition(_position);
}

// Ends any motion and pulls the content back into its range, so it isn't left stretched while
// hidden.
void ScrollView::OnHidden() {
    SetPosition(_position);
}

void ScrollView::Read(Attributes& from) {
    enum class Direction { Vertical, Horizontal, Both };
    Direction direction = Direction::Vertical;
    from.Take("direction", direction,
              {{"vertical", Direction::Vertical}, {"horizontal", Direction::Horizontal}, {"both", Direction::Both}});
    // "both" differs from either single direction, so it turns on both axes; its children stay in
    // the column from OnAttached.
    SetDirections(direction != Direction::Vertical, direction != Direction::Horizontal);
    if (direction != Direction::Horizontal) return;
    Arrangement arrangement = _content->GetBox().GetArrangement();
    arrangement.kind = Arrangement::Kind::Row;
    _content->GetBox().SetArrangement(arrangement);
}

}  // namespace Engine
