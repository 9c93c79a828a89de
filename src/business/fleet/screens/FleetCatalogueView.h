#pragma once

#include "business/fleet/screens/FleetScreens.h"
#include "shell/payment/QuantityPanel.h"

namespace Korvane::Tessivar::Game {

/// The cars that a fleet can buy. It closes when a purchase has filled the garage.
class FleetCatalogueView : public FleetListScreen {
public:
    int GetItemCount() override { return static_cast<int>(_shopCars.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override { return _shopCars[static_cast<std::size_t>(index)]->Image; }

    void Bind(Binder& find) override;

private:
    void Follow() override;
    void SetupView() override;
    void ChooseCars() override;
    Merchandise GoodsOf(const CarModel& car) const;
    void GetNewCar(const std::shared_ptr<const CarModel>& car);
    bool AddNewCars(int amount);

    Records<CarModel> _shopCars;
    /// While the panel is open.
    std::shared_ptr<const CarModel> _selectedCar;
    Label* _title = nullptr;
    QuantityPanel* _panel = nullptr;
};

}  // namespace Korvane::Tessivar::Game
