#pragma once

#include <functional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"
#include "shell/windows/ScreenTimeHandler.h"

namespace Korvane::Tessivar::Game {

/// Opens and closes a window: its layout says `opener="slide"`. Showing the object slides it in from the right and puts
/// it on the stack of windows; `GetBack` slides it out and hides the object. While a window moves, nothing on the
/// screen takes taps.
///
/// `opener="page"` is the same for a window that leaves the bottom bar where it is.
class ScreenOpener : public ScreenTimeHandler {
public:
    using Callbacks = std::vector<std::function<void()>>;

    /// Whether the back key may close it.
    bool canBeClosed = true;
    /// The bottom bar, for windows that cover it.
    Ref<SceneObject> bottomPanel;

    /// The closing begins; it is closed and hidden.
    Event<> onGetBackBegin;
    Event<> onGetBackEnd;
    /// Fully shown.
    Event<> onGetForwardEnd;

    /// Closes it. The bottom bar stays as it is or, given a value, is shown or hidden when the window is gone.
    virtual void GetBack() { Hide({}); }
    virtual void GetBack(bool bottomPanelActive);
    virtual void GetBack(bool bottomPanelActive, std::function<void()> callback);
    /// Opens it, as showing the object does; one that is just leaving turns round. Or hides it at once.
    void Activate(bool isActive);
    void GetForward(Callbacks callbacks) { Forward(std::move(callbacks)); }
    void SetBottomPanelActive(bool active);
    void UnsubscribesFromForwardEnd() { onGetForwardEnd.Clear(); }

    /// The way in. Callbacks run when the window has arrived, before `onGetForwardEnd`.
    virtual void Forward(Callbacks callbacks);
    /// The way out; nothing when it is closed already. Callbacks run when the window has gone, before the object is
    /// hidden, and also when somebody else hides or opens it on the way.
    virtual void Hide(Callbacks callbacks);

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    /// Runs the motion with the input switched off, in place of one that still runs, and then `end`.
    void Move(Tween motion, std::function<void()> end);
    void EndForward(const Callbacks& callbacks);
    /// From here on it takes no taps, whatever the other windows do. False when it is closed or on its way out already.
    bool BeginHide(Callbacks callbacks);
    void EndHide();
    /// Puts it out of sight, where its way in begins.
    virtual void Park();

private:
    void Open();
    void SetEventSystemActive(bool active);
    static void InvokeCallbacks(const Callbacks& callbacks);

    Tween _motion;
    /// Of those who closed it.
    Callbacks _afterwards;
    bool _isLeaving = false;
    bool _blocksInput = false;
};

}  // namespace Korvane::Tessivar::Game
