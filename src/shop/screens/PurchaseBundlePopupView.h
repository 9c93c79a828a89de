#pragma once

#include "engine/time/Instant.h"
#include "shell/texts/LocalizationText.h"
#include "shop/screens/PurchaseScreen.h"

namespace Korvane::Tessivar::Game {

class BundleView;

/// The bundle on offer, large, with the time that is left. It keeps to the one that it was opened with.
class PurchaseBundlePopupView : public PurchaseScreen, public IPreparedScreen {
public:
    /// Nothing when there is no bundle left.
    void Show(bool forcedOpening);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void OpenWith(int bundle, bool forcedOpening);
    void Follow() override;
    void Redraw() override;
    void BuyBundle(const ShopProduct& bundle, const Goods& shown);

    UtcTime _offerEnd;
    Localization::LocalizationText* _title = nullptr;
    Label* _timeLeft = nullptr;
    BundleView* _bundle = nullptr;
    SceneObject* _closeButton = nullptr;
};

}  // namespace Korvane::Tessivar::Game
