#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"
#include "shell/payment/RewardOffer.h"

namespace Korvane::Tessivar::Game {

/// The button of a `RewardOffer`. It shows itself while the offer is available, says whether tickets or an advert pay,
/// and takes the payment. Layouts: `<use template="reward_button" id="skip" text="@finish_now"/>`, and
/// "reward_button_small" inside a strip.
class RewardButtonView : public View {
public:
    /// `IsOffered` or `GetSpendMode` has changed: for a view that shows more around the button.
    Event<> OnOfferChanged;

    void SetOffer(RewardOffer offer);
    /// The offer is available.
    bool IsOffered() const { return _isOffered; }
    SpendMode GetSpendMode() const { return _spendMode; }
    /// Off: seen, but not to be tapped.
    void SetInteractable(bool interactable) { Get<Button>()->SetInteractable(interactable); }

    void Bind(Binder& find) override;

private:
    void Watch();
    void ShowOffer();
    void Take() { _offer.Take(); }

    RewardOffer _offer;
    /// The view that the button stands in.
    Ref<View> _owner;
    Image* _face = nullptr;
    Label* _ticketPrice = nullptr;
    SpendMode _spendMode = SpendMode::Reward;
    bool _isOffered = false;
};

}  // namespace Korvane::Tessivar::Game
