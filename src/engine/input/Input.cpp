#include "engine/input/Input.h"

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/input/StrayTap.h"
#include "engine/input/TouchMap.h"
#include "engine/loop/FrameLoop.h"
#include "engine/time/Clock.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

/// The last moments of a movement tell its speed.
constexpr double SpeedSeconds = 0.1;

struct Sample {
    Point position;
    double time = 0;
};

struct State {
    bool isEnabled = true;
    bool hasJoined = false;

    bool isDown = false;
    PointerEvent event;
    std::deque<Sample> samples;
    double pressedTime = 0;
    /// It was meant for the field that has the focus, and that has moved away.
    bool isForField = false;
    /// What lies under the finger: its parents are asked for drags.
    Ref<SceneObject> touched;
    Ref<Widget> pressed;
    /// What the press was for.
    std::uint64_t meaning = 0;
    Ref<Widget> dragged;
    bool isOver = false;
    bool hasMoved = false;
    bool wasHeld = false;
    /// While it handles its click.
    Ref<Widget> harmless;

    Ref<Widget> focused;
    Keyboard keyboard = Keyboard::None;
    /// What the input method has not finished.
    std::string composing;
    std::vector<Key> keys;
    Event<const KeyPress&> keyPressed;
    Event<int> digitPressed;
    Event<bool> textWanted;
};

State& Shared() {
    static State state;
    return state;
}

/// Calls a widget's hook. One that fails is logged and counts as having taken nothing.
template <class Result, class... Taken, class... Given>
Result Tell(Widget& widget, Result (Widget::*hook)(Taken...), const Given&... arguments) {
    try {
        return (widget.*hook)(arguments...);
    } catch (...) {
        LogCaughtError("An input handler");
        return Result();
    }
}

bool IsUsable(const Ref<Widget>& widget) {
    return widget && widget->IsShown();
}

void Note(Point position, double age) {
    State& state = Shared();
    state.event.delta = position - state.event.position;
    state.event.position = position;
    const double time = Clock::RealTime() - age;
    state.samples.push_back({position, time});
    while (state.samples.size() > 2 && time - state.samples.front().time > SpeedSeconds)
        state.samples.pop_front();
    const Sample& first = state.samples.front();
    const auto seconds = static_cast<float>(time - first.time);
    // A finger that rested before it went up throws nothing, nor does its last twitch, which takes a few milliseconds.
    constexpr float ShortestThrow = 0.01f;
    state.event.speed =
        seconds > ShortestThrow && seconds < 2 * SpeedSeconds ? (position - first.position) / seconds : Point();
}

/// From an object up: the first shown widget for which the question is answered with yes.
template <class Question>
Widget* FindUpwards(const SceneObject* object, Question question) {
    for (; object; object = object->Parent()) {
        for (const auto& component : object->Components()) {
            auto* widget = dynamic_cast<Widget*>(component.get());
            if (widget && widget->IsShown() && question(*widget)) return widget;
        }
    }
    return nullptr;
}

/// Before anything else happens to the text, what is still composed counts as it stands.
void EndComposing() {
    State& state = Shared();
    const std::string composed = std::exchange(state.composing, {});
    const Ref<Widget> focused = state.focused;
    if (composed.empty() || !focused) return;
    Tell(*focused, &Widget::OnComposing, std::string_view());
    Tell(*focused, &Widget::OnText, std::string_view(composed));
    state.textWanted.Raise(true);
}

void Release(bool isClick) {
    State& state = Shared();
    const Ref<Widget> pressed = std::exchange(state.pressed, {});
    if (!pressed) return;
    // It may have begun to stand for another thing under the finger.
    const bool isUsable =
        pressed->IsShown() && (pressed->IsHarmless() || TouchMap::MeaningOf(*pressed) == state.meaning);
    Tell(*pressed, &Widget::OnReleased, state.event);
    // The first hook may have hidden or destroyed it.
    if (!isClick || !isUsable || !IsUsable(pressed)) return;
    if (pressed->IsHarmless()) state.harmless = pressed;
    Tell(*pressed, &Widget::OnClicked, state.event);
    state.harmless = {};
}

void EndDrag() {
    const Ref<Widget> dragged = std::exchange(Shared().dragged, {});
    if (dragged) Tell(*dragged, &Widget::OnDragEnded, Shared().event);
}

void BeginDrag() {
    State& state = Shared();
    state.hasMoved = true;
    // What was meant for the field moves nothing else, but lists scroll.
    Widget* taker = FindUpwards(state.touched.Get(), [&](const Widget& widget) {
        return !(state.isForField && widget.TakesTaps()) && widget.TakesDrag(state.event);
    });
    if (!taker) return;
    Release(false);
    state.dragged = taker;
    Tell(*taker, &Widget::OnDragBegan, state.event);
}

/// At the start of each frame.
void Update() {
    State& state = Shared();
    if (state.focused && !state.focused->IsShown()) Input::Focus(nullptr);
    if (state.pressed && !state.pressed->IsShown()) Release(false);
    if (state.dragged && !state.dragged->IsShown()) EndDrag();
    if (!state.pressed || state.hasMoved || state.wasHeld) return;
    if (!Clock::HasCome(state.pressedTime + Input::HoldSeconds, Clock::RealTime())) return;
    state.wasHeld = true;
    const Ref<Widget> pressed = state.pressed;
    if (Tell(*pressed, &Widget::OnHeld, state.event)) Release(false);
}

void Join() {
    if (std::exchange(Shared().hasJoined, true)) return;
    FrameLoop::Phase(FramePhase::Input).Subscribe(&Update);
    FrameLoop::Phase(FramePhase::EndOfFrame).Subscribe([] { Shared().keys.clear(); });
}

}  // namespace

void Input::SetEnabled(bool enabled) {
    if (Shared().isEnabled == enabled) return;
    if (!enabled) PointerCancel();
    Shared().isEnabled = enabled;
}
bool Input::IsEnabled() {
    return Shared().isEnabled;
}

void Input::PointerDown(Point position, double age) {
    Join();
    State& state = Shared();
    if (state.isDown) return;
    const TouchMap map;
    const bool isStray = StrayTap::Begin(position, map, state.isEnabled);
    // One that comes while a window moves is dropped too, and counts as such.
    if (!state.isEnabled) return StrayTap::End();
    EndComposing();
    state.isDown = true;
    state.isForField = isStray && state.focused;
    state.samples.clear();
    state.event = {position, {}, position, {}};
    Note(position, age);
    state.pressedTime = Clock::RealTime();
    state.hasMoved = state.wasHeld = false;

    const TouchMap::Touch touch = map.At(position);
    state.touched = touch.object;
    const Ref<Widget> target = touch.target;
    bool isTaken = false;
    FindUpwards(touch.object, [&](Widget& widget) {
        isTaken = Tell(widget, &Widget::OnTouched, state.event) || isTaken;
        return false;
    });
    if (isTaken || isStray || !target) return;
    state.pressed = target;
    state.meaning = TouchMap::MeaningOf(*target);
    state.isOver = true;
    Tell(*state.pressed, &Widget::OnPressed, state.event);
}

void Input::PointerMove(Point position, double age) {
    State& state = Shared();
    if (!state.isDown) return;
    Note(position, age);
    if (state.dragged) {
        if (IsUsable(state.dragged)) {
            StrayTap::NoteScrolled(state.dragged->Object());
            Tell(*state.dragged, &Widget::OnDragged, state.event);
        } else {
            EndDrag();
        }
        return;
    }
    if (!state.hasMoved && state.event.Moved().Length() >= DragThreshold) BeginDrag();
    if (!IsUsable(state.pressed)) return;
    const bool isOver = TouchMap::IsOver(*state.pressed, position);
    if (isOver != std::exchange(state.isOver, isOver)) Tell(*state.pressed, &Widget::OnPressedOver, isOver);
}

void Input::PointerUp(Point position, double age) {
    State& state = Shared();
    if (!state.isDown) return;
    if (position != state.event.position) PointerMove(position, age);
    Note(position, age);
    state.isDown = false;
    if (state.dragged) return EndDrag();
    // A tap beside the field ends the typing, before anybody acts on it. An advert keeps the keys.
    if (WantedKeyboard() != Keyboard::None && !state.hasMoved && !state.isForField &&
        !state.focused->Object().Contains(state.touched.Get())) {
        Input::Focus(nullptr);
    }
    Release(state.isOver);
    StrayTap::End();
}

void Input::PointerCancel() {
    State& state = Shared();
    if (std::exchange(state.isDown, false)) StrayTap::End();
    state.event.speed = {};
    EndDrag();
    Release(false);
}

void Input::Wheel(Point position, Point by) {
    State& state = Shared();
    if (!state.isEnabled || state.isDown) return;
    const PointerEvent event{position, {}, position, {}};
    Widget* taker = FindUpwards(Input::FindSolid(position),
                                [&](Widget& widget) { return Tell(widget, &Widget::OnWheel, event, by); });
    if (taker) StrayTap::NoteScrolled(taker->Object());
}

void Input::KeyDown(const KeyPress& key) {
    Join();
    State& state = Shared();
    if (key.control) EndComposing();
    if (state.isEnabled && IsUsable(state.focused) && Tell(*state.focused, &Widget::OnKey, key)) return;
    if (!key.isRepeated) state.keys.push_back(key.key);
    state.keyPressed.Raise(key);
}
void Input::Text(std::string_view text) {
    if (Shared().isEnabled && IsUsable(Shared().focused)) Tell(*Shared().focused, &Widget::OnText, text);
}
void Input::Composing(std::string_view text) {
    if (!Shared().isEnabled || !IsUsable(Shared().focused)) return;
    Shared().composing = text;
    Tell(*Shared().focused, &Widget::OnComposing, text);
}
bool Input::WasPressed(Key key) {
    const std::vector<Key>& keys = Shared().keys;
    return std::find(keys.begin(), keys.end(), key) != keys.end();
}
Event<int>& Input::DigitPressed() {
    return Shared().digitPressed;
}
Event<const KeyPress&>& Input::KeyPressed() {
    return Shared().keyPressed;
}

void Input::Focus(Widget* widget, Keyboard keyboard) {
    Join();
    State& state = Shared();
    if (state.focused == widget) return;
    EndComposing();
    const Ref<Widget> before = std::exchange(state.focused, Ref<Widget>(widget));
    if (before) Tell(*before, &Widget::OnFocusLost);
    // Losing the focus may have given it to somebody else.
    if (!(state.focused == widget)) return;
    state.keyboard = keyboard;
    // The page may make room for the typing, and move under a double click.
    if (widget) StrayTap::HoldBack();
    if (widget) Tell(*widget, &Widget::OnFocusGained);
    state.textWanted.Raise(WantedKeyboard() != Keyboard::None);
}
Widget* Input::Focused() {
    return Shared().focused.Get();
}
Event<bool>& Input::TextWanted() {
    return Shared().textWanted;
}

Keyboard Input::WantedKeyboard() {
    return Shared().focused ? Shared().keyboard : Keyboard::None;
}

Widget* Input::FindTapTarget(Point position) {
    return TouchMap().At(position).target;
}
SceneObject* Input::FindSolid(Point position) {
    return TouchMap().At(position).object;
}
Widget* Input::ClickedHarmless() {
    return Shared().harmless.Get();
}
bool Input::IsStrayTap(Point position) {
    return StrayTap::IsStray(position, TouchMap());
}

void Input::Clear() {
    State& state = Shared();
    const bool hasJoined = state.hasJoined;
    state = State();
    state.hasJoined = hasJoined;
    StrayTap::Clear();
}

}  // namespace Engine
