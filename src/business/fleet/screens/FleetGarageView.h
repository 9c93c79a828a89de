#pragma once

#include "business/fleet/screens/FleetScreens.h"

namespace Korvane::Tessivar::Game {

/// The cars that a fleet owns, with how far each has driven.
class FleetGarageView : public FleetListScreen {
public:
    int GetItemCount() override { return static_cast<int>(_fleetCars.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override { return PictureOf(*CarAt(index).Model); }

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    /// In the order of the buttons.
    enum class Order { MostDriven, LeastDriven, HighestCategory, LowestCategory };

    void SetupView() override;
    void ChooseCars() override;
    void ChangeOrder(int) { StartOver(); }
    const FleetCar& CarAt(int index) const { return *_fleetCars[static_cast<std::size_t>(index)]; }

    /// The garage as it is listed, and those of it that show.
    std::shared_ptr<const FleetCars> _garage;
    std::vector<const FleetCar*> _fleetCars;
    ToggleGroup* _sortTypes = nullptr;
    SceneObject* _empty = nullptr;
    Label* _emptyTitle = nullptr;
    Label* _emptyHint = nullptr;
};

}  // namespace Korvane::Tessivar::Game
