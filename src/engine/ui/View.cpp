/*
 * Collects views that are marked as changed and redraws them together in the frame's Redraw phase,
 * while showing or FollowAnew redraws a view at once. The flag _isChanged keeps a view from being
 * queued twice, and RedrawNow clears it, so an entry whose view was redrawn meanwhile is skipped.
 */
#include "engine/ui/View.h"

#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"

namespace Engine {
namespace {

/// A view may mark those inside it while it redraws, and they theirs. What is still marked after so many rounds marks
/// itself, and waits for the next frame.
constexpr int MostRedraws = 4;

std::vector<Ref<View>>& Changed() {
    static std::vector<Ref<View>> views;
    return views;
}

}  // namespace

void View::MarkChanged() {
    [[maybe_unused]] static const SubscriptionId redrawing =
        FrameLoop::Phase(FramePhase::Redraw).Subscribe(&View::RedrawChanged);
    if (IsShown() && !std::exchange(_isChanged, true)) Changed().emplace_back(this);
}

void View::RedrawChanged() {
    for (int round = 0; round < MostRedraws && !Changed().empty(); ++round) {
        // The list is swapped out first, so views marked during this round go into a new list for
        // the next one.
        for (const Ref<View>& view : std::exchange(Changed(), {})) {
            try {
                if (view && view->_isChanged) view->RedrawNow();
            } catch (const std::exception& error) {
                Log::Error(std::string("A view could not be redrawn: ") + error.what());
            }
        }
    }
}

void View::FollowAnew() {
    if (!IsShown()) return;
    const std::uint64_t subject = Label::SubjectOf(Object());
    StartFollowing();
    RedrawNow();
    if (Label::SubjectOf(Object()) != subject) GetBox().StandForAnother();
}

void View::BecomeShown() {
    StartFollowing();
    OnShown();
    RedrawNow();
}

void View::BecomeHidden() {
    _showing.EndSubscriptions();
    OnHidden();
}

void View::StartFollowing() {
    // Without this, following anew would leave the old object's subscriptions beside the new ones.
    _showing.EndSubscriptions();
    _isInFollow = true;
    Follow();
    _isInFollow = false;
}

void View::RedrawNow() {
    // Cleared before Redraw, so that a mark made while drawing queues the view again.
    _isChanged = false;
    if (IsShown()) Redraw();
}

const Subscriber& View::Following() const {
    if (!_isInFollow) throw std::logic_error(Object().Name() + ": WhileShown and RedrawOn belong into Follow");
    return _showing;
}

}  // namespace Engine
