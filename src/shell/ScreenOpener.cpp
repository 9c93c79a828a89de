/*
 * Slides a window in from beyond the screen's edge when it is shown and out again when it goes
 * back. Forward and Hide both run through Move, which blocks input until the slide ends and then
 * calls EndForward or EndHide. Those run the callbacks first and raise their event afterwards. The
 * back button's stack is updated at the start of each slide, not at its end.
 */
#include "shell/ScreenOpener.h"

#include <limits>
#include <utility>

#include "engine/input/Input.h"
#include "engine/ui/Box.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Theme.h"
#include "shell/BackButtonHandler.h"

namespace Korvane::Tessivar::Game {
namespace {

Tween Slide(Box& box, float to) {
    const Theme::Motion& motion = Theme::GetMotion("screenSlide");
    Tween slide = AnimateTo(
        box.Object(), [&box] { return static_cast<double>(box.Offset().x); }, static_cast<double>(to), motion.seconds,
        [&box](double x) {
            box.SetOffset({static_cast<float>(x), box.Offset().y});
        });
    return slide.SetEase(EaseByName(motion.ease));
}

}  // namespace

void ScreenOpener::OnCreated() {
    // The parked place is one screen width to the side: at a width of 1080 the window waits at x
    // 1080, slides in to 0 and leaves to 1080 again.
    _startPosX = Screen::Width;
    Park();
}

void ScreenOpener::OnShown() {
    // Above the windows that are open already.
    Object().SetSiblingIndex(std::numeric_limits<std::size_t>::max());
    // BeginHide turned this off for the way out, so a window shown again must get it back.
    GetBox().SetTakesInput(true);
    Forward({});
    RestartTime();
}

void ScreenOpener::OnHidden() {
    // Hidden by somebody else while it moved: the input must come back.
    _motion.Stop();
    SetEventSystemActive(true);
    Park();
    ScreenTimeHandler::OnHidden();
}

void ScreenOpener::Park() {
    GetBox().SetOffset({_startPosX, GetBox().Offset().y});
}

void ScreenOpener::GetBack(bool bottomPanelActive) {
    GetBack(bottomPanelActive, nullptr);
}
void ScreenOpener::GetBack(bool bottomPanelActive, std::function<void()> callback) {
    // The bottom panel is set before the caller's callback runs. An empty callback is allowed,
    // since InvokeCallbacks skips it.
    Hide({[this, bottomPanelActive] { SetBottomPanelActive(bottomPanelActive); }, std::move(callback)});
}

void ScreenOpener::Forward(Callbacks callbacks) {
    SetBottomPanelActive(false);
    BackButtonHandler::AddToStack(Object());
    Move(Slide(GetBox(), 0), [this, callbacks = std::move(callbacks)] { EndForward(callbacks); });
}

void ScreenOpener::Hide(Callbacks callbacks) {
    // For a window that is already inactive nothing moves, no event is raised and the callbacks
    // are not run.
    if (!BeginHide()) return;
    Move(Slide(GetBox(), _startPosX), [this, callbacks = std::move(callbacks)] { EndHide(callbacks); });
}

bool ScreenOpener::BeginHide() {
    if (!Object().IsActive()) return false;
    onGetBackBegin.Raise();
    BackButtonHandler::RemoveFromStack(Object());
    GetBox().SetTakesInput(false);
    return true;
}

void ScreenOpener::Move(Tween motion, std::function<void()> end) {
    // One window has one motion: a slide still under way is stopped before the next takes its
    // place.
    _motion.Stop();
    SetEventSystemActive(false);
    _motion = motion.OnComplete([this, end = std::move(end)] {
        SetEventSystemActive(true);
        end();
    });
}

void ScreenOpener::EndForward(const Callbacks& callbacks) {
    // A callback may destroy this window, so the reference is tested before any member is used
    // again.
    const Ref<ScreenOpener> self = this;
    InvokeCallbacks(callbacks);
    if (self) onGetForwardEnd.Raise();
}

void ScreenOpener::EndHide(const Callbacks& callbacks) {
    const Ref<ScreenOpener> self = this;
    InvokeCallbacks(callbacks);
    if (!self) return;
    Activate(false);
    onGetBackEnd.Raise();
}

void ScreenOpener::InvokeCallbacks(const Callbacks& callbacks) {
    // The list belongs to the running motion's completion function, which a callback may replace
    // by starting another slide; the copy outlasts that.
    const Callbacks kept = callbacks;
    for (const auto& callback : kept) {
        if (callback) callback();
    }
}

void ScreenOpener::SetBottomPanelActive(bool active) {
    if (bottomPanel) bottomPanel->SetActive(active);
}

void ScreenOpener::SetEventSystemActive(bool active) {
    // The first window that has arrived gives the input back, also while others still move.
    if (std::exchange(_blocksInput, !active) == active) Input::SetEnabled(active);
}

}  // namespace Korvane::Tessivar::Game
