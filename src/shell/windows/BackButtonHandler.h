#pragma once

#include <functional>

#include "core/LongLivedComponent.h"
#include "shell/windows/FILOStack.h"

namespace Korvane::Tessivar::Game {

class ScreenTimeHandler;

/// Owns the stack of open windows and answers the back key. The screens of the bottom bar but the earning screen stand
/// in the stack too, at its bottom. It also keeps the time that the player spends on the present screen, so that the
/// next start can report the last screen of this run.
///
/// The stack's operations do nothing before the game scene runs.
class BackButtonHandler : public LongLivedComponent<BackButtonHandler> {
public:
    /// The most recent window is on top.
    FILOStack<Ref<SceneObject>> windowStack;
    /// What the player sees when no window is open.
    Ref<ScreenTimeHandler> earningsScreen;
    /// The screen whose time is kept: the uppermost that measures it. Empty before the game scene runs.
    Ref<ScreenTimeHandler> lastScreen;

    /// Openers call these; a window without an opener is added by whoever shows it.
    static void AddToStack(SceneObject& window);
    static void RemoveFromStack(const SceneObject& window);
    static void RemoveFromStack();

    /// What the back key does: closes the top window if it may be closed, and ends the game when none is open.
    void GetBack();
    /// Closes every window down to one that may not be closed, then calls `callback`, while they still slide out.
    void BackAll(const std::function<void()>& callback = nullptr);
    /// The same down to a window that stays open; null closes all.
    void BackTo(const SceneObject* window);
    /// Hides every window at once, also those that may not be closed, and leaves the screen of the tab.
    void HideAllWindows();
    /// Whether an open window covers the bottom bar, and not only a part of it on its way in.
    bool CoversBottomBar() const;
    /// Forgets windows that somebody else has hidden or destroyed.
    void RemoveClosedWindows();

    /// Finds the screen whose time is kept anew, and saves it.
    void FollowTop();

    void OnFrame() override;
    void OnQuit() override;

private:
    void OnBecameInstance() override;
    void RememberScreenTime() const;
    static void ReportLastRun();
};

}  // namespace Korvane::Tessivar::Game
