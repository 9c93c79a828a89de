#pragma once

#include "engine/ui/View.h"
#include "shop/IAPManager.h"

namespace Korvane::Tessivar::Game {

/// On a button with the parts "idle" and "loading": asks the store for what the player has bought, and tells him the
/// outcome. A restore goes on when he leaves the screen, but then ends without a word.
class RestorePurchasesButton : public View {
public:
    void Bind(Binder& find) override;

private:
    void Redraw() override;
    void RestorePurchasesClicked();
    void OnRestorePurchasesFinished(RestorePurchasesResult result);

    SceneObject* _idle = nullptr;
    SceneObject* _loading = nullptr;
    bool _restoreInProgress = false;
};

}  // namespace Korvane::Tessivar::Game
