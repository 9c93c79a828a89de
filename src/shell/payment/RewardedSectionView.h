#pragma once

#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// A reward button with the player's tickets above it, or a way to more of them below. It chooses between advert and
/// tickets by itself. Layouts: `<use template="rewarded_section" id="skip" text="@finish_now"/>`.
///
/// Whoever owns it calls `Setup` with the price, asks `AdsService::CanShowRewarded` each frame until it says yes once,
/// and shows the button by `SetRewardButtonActive` while an advert or a ticket can pay. A tap comes by
/// `RewardButton().OnButtonClicked`.
class RewardedSectionView : public View {
public:
    /// A negative price: only adverts.
    void Setup(int ticketPrice);
    RewardButtonView& RewardButton() const { return *_skipExpandTime; }
    void SetRewardButtonActive(bool needActivate);
    void SetColor(const ThemeColour& color);

    void Bind(Binder& find) override;
    void OnShown() override;
    void OnHidden() override;

private:
    void SetRewardButtonMode(int ticketBalance);
    void UpdateBuyTicketsButtonActive();

    RewardButtonView* _skipExpandTime = nullptr;
    SceneObject* _buyTicketsButton = nullptr;
    SceneObject* _ticketsBalanceSection = nullptr;
    int _ticketPrice = -1;
};

}  // namespace Korvane::Tessivar::Game
