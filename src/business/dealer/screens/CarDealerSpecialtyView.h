#pragma once

#include "business/dealer/screens/CarDealerScreen.h"
#include "engine/ui/Toggle.h"
#include "shell/payment/WaitView.h"

namespace Korvane::Tessivar::Game {

/// The choice between mass-use, luxury and premium cars; during a changeover, its target and its wait.
class CarDealerSpecialtyView : public CarDealerScreen {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    int Chosen() const { return _specialties->Selected() + 1; }

    ToggleGroup* _specialties = nullptr;
    SceneObject* _choice = nullptr;
    Button* _changeSpeciality = nullptr;
    WaitView* _updateInProgress = nullptr;
};

}  // namespace Korvane::Tessivar::Game
