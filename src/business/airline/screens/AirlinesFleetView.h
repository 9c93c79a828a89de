#pragma once

#include "business/airline/screens/AirlinesScreen.h"
#include "engine/ui/Slider.h"
#include "shell/payment/BuySectionView.h"

namespace Korvane::Tessivar::Game {

/// The aircraft of one size in a fleet.
class AirlineAircraftFleetItem : public View {
public:
    /// Hidden when there are none.
    void SetPlane(const AirlinesAirplane& airplane, int amount);

    void Bind(Binder& find) override;

private:
    Label* _amountText = nullptr;
    Label* _nameText = nullptr;
    Label* _sizeText = nullptr;
    Image* _image = nullptr;
};

/// An airline's fleet: its maintenance, the aircraft in service, and those that can be sold.
class AirlinesFleetView : public AirlinesScreen {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void UpdateTime();

    SceneObject* _service = nullptr;
    Label* _serviceCaption = nullptr;
    Label* _serviceTime = nullptr;
    ProgressBar* _serviceLeft = nullptr;
    Label* _serviceDescription = nullptr;
    Label* _serviceCost = nullptr;
    BuySectionView* _maintenanceButton = nullptr;
    std::vector<AirlineAircraftFleetItem*> _usedAircraftsItems;
    std::vector<AirlineAircraftFleetItem*> _unusedAircraftsItems;
    SceneObject* _unusedBlock = nullptr;
    Label* _unusedCost = nullptr;
};

}  // namespace Korvane::Tessivar::Game
