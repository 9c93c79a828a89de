#pragma once

#include <functional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"
#include "shell/windows/ScreenTimeHandler.h"

namespace Korvane::Tessivar::Game {

/// Opens and closes a window: its layout says `opener="slide"`. Showing the object slides it in from the right and puts
/// it on the stack of windows; `GetBack` slides it out and hides the object. While a window comes, nothing on the
/// screen takes taps; what lies below one that leaves takes them at once.
///
/// `opener="page"` is the same for a window that leaves the bottom bar where it is.
class ScreenOpener : public ScreenTimeHandler {
public:
    using Callbacks = std::vector<std::function<void()>>;

    /// Whether the back key may close it.
    bool canBeClosed = true;
    /// The bottom bar is hidden while such a window is on the stack.
    bool coversBottomBar = false;

    /// The closing begins; it is closed and hidden.
    Event<> onGetBackBegin;
    Event<> onGetBackEnd;
    /// Fully shown.
    Event<> onGetForwardEnd;

    /// The opener of the window that a view stands in: `ScreenOpener::Of(*this).GetBack()`. Throws outside of one.
    static ScreenOpener& Of(const Component& part);

    /// Shown, and not on its way out.
    bool IsOpen() const { return Object().IsActive() && !_isLeaving; }
    /// Open, and in its place: nobody sees what it covers.
    bool HasArrived() const { return IsOpen() && !_motion.IsRunning(); }
    /// Closes it; nothing when it is closed. `callback` runs when it has gone.
    void GetBack() { Hide({}); }
    void GetBack(std::function<void()> callback) { Hide({std::move(callback)}); }
    /// For a sheet or popup that does one thing for each opening: runs `action` only while the window is open, and
    /// closes it when that gives true. A second tap then does nothing, and closes nothing else.
    ///
    ///     ScreenOpener::Of(*this).ActOnce([&] { return _stock->Sell(_amount); });
    void ActOnce(const std::function<bool()>& action);
    /// Opens it, as showing the object does; one that is just leaving turns round. Or hides it at once.
    void Activate(bool isActive);
    void GetForward(Callbacks callbacks) { Forward(std::move(callbacks)); }

    /// The way in. Callbacks run when the window has arrived, before `onGetForwardEnd`.
    virtual void Forward(Callbacks callbacks);
    /// The way out; nothing when it is closed already. Callbacks run when the window has gone, before the object is
    /// hidden, and also when somebody else hides or opens it on the way.
    virtual void Hide(Callbacks callbacks);

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    /// Runs the motion in place of one that still runs, and then `end`. The input is off while a window comes.
    void Move(Tween motion, std::function<void()> end);
    void EndForward(const Callbacks& callbacks);
    /// From here on it takes no taps, whatever the other windows do. False when it is closed or on its way out already.
    bool BeginHide(Callbacks callbacks);
    void EndHide();
    /// Puts it out of sight, where its way in begins.
    virtual void Park();
    /// Until no page slides in or out.
    static double SlideSecondsLeft() { return _latestSlide.SecondsLeft(); }

private:
    void Open();
    void SetEventSystemActive(bool active);
    void Slide(float to, std::function<void()> end);
    static void InvokeCallbacks(const Callbacks& callbacks);

    static inline Tween _latestSlide;
    Tween _motion;
    /// Of those who closed it.
    Callbacks _afterwards;
    bool _isLeaving = false;
    bool _blocksInput = false;
};

}  // namespace Korvane::Tessivar::Game
