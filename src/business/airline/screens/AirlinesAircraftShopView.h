#pragma once

#include <optional>

#include "business/airline/screens/AirlinesScreen.h"
#include "engine/ui/List.h"
#include "shell/payment/QuantityPanel.h"

namespace Korvane::Tessivar::Game {

/// The aircraft for sale and, once one is chosen, the question how many.
class AirlinesAircraftShopView : public AirlinesScreen, public ListSource {
public:
    /// Who buys more at once may be shown an advert.
    static constexpr int MostWithoutAdvert = 14;

    using AirlinesScreen::Open;
    /// With so many of a size chosen.
    void Open(std::shared_ptr<AirlinesBusiness> airline, AirplaneType type, int amount);

    void Bind(Binder& find) override;
    void OnShown() override;

    int GetItemCount() override { return static_cast<int>(AirplaneTypeCount); }
    void SetCell(SceneObject& cell, int index) override;

private:
    void Follow() override;
    void SetupView() override;
    void GetNewAircraft(const AirlinesAirplane& airplane, int wanted = 1);

    List* _airplanes = nullptr;
    QuantityPanel* _panel = nullptr;
    std::optional<AirplaneType> _selectedAircraft;
};

}  // namespace Korvane::Tessivar::Game
