/*
 * Declares the popup that reports a purchase's outcome, with one entry for success and one for
 * failure, both leading to a shared private opener.
 */
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shell/windows/ScreenManager.h"
#include "shop/ShopProduct.h"

namespace Korvane::Tessivar::Game {

/// Tells how a purchase has ended.
class PurchaseStatusPopupView : public View, public IPreparedScreen {
public:
    void OpenSuccess(const ShopProduct& product);
    /// Nothing when the player cancelled it himself.
    void OpenError(Platform::PurchaseFailureReason reason);
    static bool IsOpen();

    void Bind(Binder& find) override;
    // Unknown has no case of its own in OpenError, so the prepared popup shows the general error.
    void OpenPrepared() override { OpenError(Platform::PurchaseFailureReason::Unknown); }

private:
    void OpenNotice(const char* icon, const char* title, const char* message);
    void Open(bool isSuccess, const char* title, const char* message);

    // Used for success alone; `_icon` takes its place in notices.
    Image* _logo = nullptr;
    Image* _icon = nullptr;
    Label* _title = nullptr;
    Label* _message = nullptr;
    Label* _buttonText = nullptr;
};

}  // namespace Korvane::Tessivar::Game
