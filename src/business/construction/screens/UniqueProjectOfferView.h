#pragma once

#include "business/construction/screens/UniqueProjectWindow.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// The offer of a unique project: the player takes it, or has it exchanged for another.
class UniqueProjectOfferView : public UniqueProjectWindow {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    std::shared_ptr<IBusiness> MakePrepared() const override;
    void ShowReroll();
    void TakeOffer();

    Label* _offerTimer = nullptr;
    Label* _deadline = nullptr;
    std::vector<SceneObject*> _stages;
    SceneObject* _rerollStrip = nullptr;
    Label* _rerollText = nullptr;
    RewardButtonView* _reroll = nullptr;
};

}  // namespace Korvane::Tessivar::Game
