/*
 * Lays a veil over the screen that follows IsPurchaseRunning, fading in when a transaction starts
 * and out when it succeeds or fails.
 */
#include "shop/screens/TransactionForegroundView.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shop/IAPManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(TransactionForegroundView);

namespace {
constexpr double FadeSeconds = 0.5;
}

void TransactionForegroundView::Bind(Binder& find) {
    find("foreground", _foreground);
}

void TransactionForegroundView::Follow() {
    IAPManager& store = *IAPManager::Instance;
    RedrawOn(store.OnTransactionStart, store.OnTransactionSuccess, store.OnTransactionFailed);
}

void TransactionForegroundView::Redraw() {
    const bool isRunning = IAPManager::Instance->IsPurchaseRunning();
    // An event that changes nothing ends here and leaves a running fade alone.
    if (std::exchange(_isOpen, isRunning) == isRunning) return;
    Box& box = _foreground->GetBox();
    // Switched before the fade, so taps are held off or let through at once and not half a second
    // later.
    box.SetSolid(isRunning);
    _foreground->SetActive(true);
    _fade.Stop();
    _fade = AnimateTo(
        *this, [&box] { return static_cast<double>(box.Opacity()); }, isRunning ? 1.0 : 0.0, FadeSeconds,
        [&box](double opacity) { box.SetOpacity(static_cast<float>(opacity)); });
    // The veil stays active while it fades out and is put away at the end.
    _fade.OnComplete([this] { _foreground->SetActive(_isOpen); });
}

void TransactionForegroundView::OnHidden() {
    _fade.Stop();
    // Otherwise a purchase still running at the next showing would look like no change.
    _isOpen = false;
    _foreground->GetBox().SetOpacity(0);
    _foreground->SetActive(false);
}

}  // namespace Korvane::Tessivar::Game
