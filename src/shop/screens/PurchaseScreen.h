#pragma once

#include "engine/ui/Label.h"
#include "online/FirebaseService.h"
#include "shell/windows/ScreenManager.h"
#include "shop/IAPManager.h"

namespace Korvane::Tessivar::Game {

/// Base of the screens that sell for real money. The player cannot leave them while a purchase runs. They close when
/// what he bought there has arrived.
class PurchaseScreen : public View {
public:
    /// The store's price, or that it has none; the button is off then.
    static void ShowPrice(const ShopProduct& product, Button& button, Label& price);

protected:
    using FirebaseService = Services::FirebaseService;

    void Follow() override;
    void OnHidden() override;

    void Open();
    void Close() { ScreenOpener::Of(*this).GetBack(); }
    /// Starts the purchase of what is shown, or tells that the store is not there. `reportSuccess` may run when the
    /// screen has long been closed.
    void Buy(const ShopProduct& product, const Goods& shown, std::function<void()> reportSuccess);
    /// A purchase that began here has succeeded.
    virtual void EndTransaction() { Close(); }
    /// An offer that the player did not ask for stays for three seconds, without its cross.
    void SetForced(bool isForced, SceneObject& closeButton);
    bool IsForced() const { return _forcedOpened; }

private:
    void OnSuccess(const ShopProduct& product);
    void UpdateClosing();
    Routine ShowCloseButtonWithDelay(SceneObject* closeButton);

    /// The last that the player wanted here since the screen was opened.
    const ShopProduct* _wanted = nullptr;
    bool _forcedOpened = false;
    bool _isHeldOpen = false;
};

}  // namespace Korvane::Tessivar::Game
