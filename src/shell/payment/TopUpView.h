#pragma once

#include "engine/ui/View.h"
#include "shell/payment/BuyOffer.h"

namespace Korvane::Tessivar::Game {

/// Stands in a button that buys an offer, and switches it off while that cannot be bought. While the offer
/// `CanBeToppedUp`, it marks the button with a plus and leads a tap on it to the top-up. Every `BuyButtonView` has one.
class TopUpView : public View {
public:
    /// For `Bind`.
    static TopUpView& AddTo(SceneObject& button);
    void SetOffer(BuyOffer offer);

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void TopUp();

    BuyOffer _offer;
    Button* _plus = nullptr;
};

}  // namespace Korvane::Tessivar::Game
