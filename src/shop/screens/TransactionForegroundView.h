#pragma once

#include "engine/base/Names.h"
#include "engine/motion/Tween.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// Dims its screen and keeps every tap from it for exactly as long as a purchase runs. The last part of a
/// `PurchaseScreen`: `<use template="transaction_foreground"/>`.
class TransactionForegroundView : public View {
public:
    void Bind(Binder& find) override;
    void OnHidden() override;

private:
    void Follow() override;
    void Redraw() override;

    SceneObject* _foreground = nullptr;
    Tween _fade;
    bool _isOpen = false;
};

}  // namespace Korvane::Tessivar::Game
