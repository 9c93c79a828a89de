/*
 * Slides a window in and out and keeps input, back stack and callbacks in step with the motion.
 * Showing the object leads through OnShown and Open to Forward, and EndForward follows on arrival.
 * Hide goes through BeginHide, the slide and EndHide, which finally hides the object. _isLeaving
 * marks the time between those two, and _afterwards collects the callbacks of everyone who asked
 * for the closing. Subclasses replace Forward, Hide and Park but use the same begin and end steps.
 */
#include "shell/windows/ScreenOpener.h"

#include <iterator>
#include <limits>
#include <stdexcept>
#include <utility>

#include "engine/input/Input.h"
#include "engine/input/StrayTap.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Screen.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Theme.h"
#include "shell/windows/BackButtonHandler.h"
#include "shell/windows/ScrollKeeper.h"

namespace Korvane::Tessivar::Game {
namespace {

/// It is destroyed, alone or with all around it: what was to follow has nowhere to happen.
bool IsEnding(const SceneObject& object) {
    return object.IsDestroyed() || (object.Parent() && IsEnding(*object.Parent()));
}

void ScrollAllToTop(const SceneObject& window) {
    window.ForEachCreated([](Component& component) {
        if (auto* scroll = dynamic_cast<ScrollView*>(&component)) scroll->SetVerticalPosition(1);
    });
}

}  // namespace

REGISTER_COMPONENT(ScrollKeeper);

void ScreenOpener::OnCreated() {
    Park();
}

// A leaving window is still active, so showing it again would not raise OnShown. It is therefore
// opened directly, after the callbacks waiting for its closing have run; _isLeaving is cleared
// before them.
void ScreenOpener::Activate(bool isActive) {
    if (!isActive || !std::exchange(_isLeaving, false)) return Object().SetActive(isActive);
    InvokeCallbacks(std::exchange(_afterwards, {}));
    Open();
}

void ScreenOpener::OnShown() {
    Open();
}

void ScreenOpener::Open() {
    // Above the windows that are open already.
    Object().SetSiblingIndex(std::numeric_limits<std::size_t>::max());
    GetBox().SetTakesInput(true);
    if (!Get<ScrollKeeper>()) ScrollAllToTop(Object());
    // Needed here because OnShown no longer runs the base version, and a window that turns round
    // is not shown anew.
    RestartTime();
    Forward({});
}

void ScreenOpener::OnHidden() {
    // Hidden by somebody else while it moved: the input must come back.
    _motion.Stop();
    SetEventSystemActive(true);
    Park();
    ScreenTimeHandler::OnHidden();
    // Hidden halfway out, the window still owes its callbacks and onGetBackEnd. After a normal
    // closing _isLeaving is already false here, so EndHide does not run twice.
    if (_isLeaving && !IsEnding(Object())) EndHide();
}

void ScreenOpener::Park() {
    // One screen width to the right; the height is kept.
    GetBox().SetOffset({Screen::Width, GetBox().Offset().y});
}

ScreenOpener& ScreenOpener::Of(const Component& part) {
    auto* opener = part.Object().GetInParents<ScreenOpener>();
    if (!opener) throw std::logic_error(part.Object().Name() + " stands in no window");
    return *opener;
}

void ScreenOpener::ActOnce(const std::function<bool()>& action) {
    if (IsOpen() && action()) GetBack();
}

void ScreenOpener::Forward(Callbacks callbacks) {
    BackButtonHandler::AddToStack(Object());
    Slide(0, [this, callbacks = std::move(callbacks)] { EndForward(callbacks); });
}

void ScreenOpener::Hide(Callbacks callbacks) {
    if (BeginHide(std::move(callbacks))) Slide(Screen::Width, [this] { EndHide(); });
}

bool ScreenOpener::BeginHide(Callbacks callbacks) {
    if (!Object().IsActive()) return false;
    // Added before the check for leaving, so a second closing still gets its callback run. Those
    // given to a closed window are dropped.
    std::move(callbacks.begin(), callbacks.end(), std::back_inserter(_afterwards));
    if (std::exchange(_isLeaving, true)) return false;
    // _isLeaving is already set, so a subscriber that calls GetBack does not start a second
    // closing.
    onGetBackBegin.Raise();
    BackButtonHandler::RemoveFromStack(Object());
    GetBox().SetTakesInput(false);
    return true;
}

void ScreenOpener::Slide(float to, std::function<void()> end) {
    const Theme::Motion& way = Theme::GetMotion("screenSlide");
    Box& box = GetBox();
    // Shared by all openers: a popup reads the time left on it and waits that long before rising.
    _latestSlide = AnimateTo(
        Object(), [&box] { return static_cast<double>(box.Offset().x); }, static_cast<double>(to), way.seconds,
        [&box](double x) { box.SetOffset({static_cast<float>(x), box.Offset().y}); });
    Move(_latestSlide.SetEase(EaseByName(way.ease)), std::move(end));
}

void ScreenOpener::Move(Tween motion, std::function<void()> end) {
    _motion.Stop();
    // Off while the window comes, on while it leaves.
    SetEventSystemActive(_isLeaving);
    // Several quick taps on what opens a window open one, and on what closes it hit nothing below.
    StrayTap::HoldBack();
    _motion = motion.OnComplete([this, end = std::move(end)] {
        SetEventSystemActive(true);
        end();
    });
}

void ScreenOpener::EndForward(const Callbacks& callbacks) {
    // A callback may destroy this opener; the reference then turns null and no member is touched
    // any more.
    const Ref<ScreenOpener> self = this;
    InvokeCallbacks(callbacks);
    if (self) onGetForwardEnd.Raise();
}

void ScreenOpener::EndHide() {
    const Ref<ScreenOpener> self = this;
    InvokeCallbacks(std::exchange(_afterwards, {}));
    // A callback may have opened it again.
    if (!self || !std::exchange(_isLeaving, false)) return;
    // _isLeaving was cleared above, so the OnHidden that follows does not come back here.
    Object().SetActive(false);
    onGetBackEnd.Raise();
}

void ScreenOpener::InvokeCallbacks(const Callbacks& callbacks) {
    for (const auto& callback : callbacks) {
        if (callback) callback();
    }
}

void ScreenOpener::SetEventSystemActive(bool active) {
    // The first window that has arrived gives the input back, also while others still move.
    if (std::exchange(_blocksInput, !active) == active) Input::SetEnabled(active);
}

}  // namespace Korvane::Tessivar::Game
