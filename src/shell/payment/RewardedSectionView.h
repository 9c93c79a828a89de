#pragma once

#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// A reward button with the player's tickets above it, or a way to more of them below. Layouts:
/// `<use template="rewarded_section" id="skip" text="@finish_now"/>`.
class RewardedSectionView : public View {
public:
    /// Call it in `Redraw`: the whole section is hidden while the offer is not possible.
    void SetOffer(RewardOffer offer);
    RewardButtonView& RewardButton() const { return *_button; }

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;

    RewardButtonView* _button = nullptr;
    SceneObject* _buyTicketsButton = nullptr;
    SceneObject* _ticketsBalanceSection = nullptr;
};

}  // namespace Korvane::Tessivar::Game
