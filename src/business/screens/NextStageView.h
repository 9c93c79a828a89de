#pragma once

#include <memory>

#include "business/framework/IStagedBusiness.h"
#include "engine/ui/Slider.h"
#include "shell/payment/BuySectionView.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// The foot of a business that grows by stages: the next stage with its price, the time until it is built, or the word
/// that there is none left. All three have the same height. Layouts:
/// `<use template="next_stage" id="nextStage" text="@expand_vault" complete="@vault_is_complete"/>`, with
/// `set-offers-top-up="true"` for a button that leads to the missing money, and `set-gain` for another text than
/// "more_per_hour".
class NextStageView : public View {
public:
    /// Call it in a `Redraw` that runs each second. `gain` is what the next stage brings an hour; negative for a loss.
    void Show(const std::shared_ptr<IStagedBusiness>& business, double gain, RewardOffer speedUp);
    /// For a screen with a foot of its own.
    static BuyOffer OfferOf(const std::shared_ptr<IStagedBusiness>& business);

    void Bind(Binder& find) override;

private:
    SceneObject* _growing = nullptr;
    SceneObject* _complete = nullptr;
    SceneObject* _balance = nullptr;
    SceneObject* _balanceName = nullptr;
    SceneObject* _running = nullptr;
    Label* _gain = nullptr;
    Label* _price = nullptr;
    Label* _timeLeft = nullptr;
    ProgressBar* _progress = nullptr;
    BuyButtonView* _buy = nullptr;
    RewardButtonView* _speedUp = nullptr;
    bool _offersTopUp = false;
    std::string _gainKey = "more_per_hour";
};

}  // namespace Korvane::Tessivar::Game
