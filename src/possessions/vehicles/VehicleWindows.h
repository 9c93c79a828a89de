#pragma once

#include "engine/ui/Toggle.h"
#include "possessions/screens/CatalogueView.h"

namespace Korvane::Tessivar::Game {

/// The vehicles of one kind that are for sale, the cheapest first. Layouts: `<use template="vehicle_shop"/>`.
class VehicleShopWindow : public CatalogueView {
public:
    void Bind(Binder& find) override { find("vehicles", _vehicles); }

protected:
    ExhibitList* _vehicles = nullptr;
};

class CarsShopWindow : public VehicleShopWindow {
private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override;
};

class AircraftShopWindow : public VehicleShopWindow {
private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override { _vehicles->Show(CheapestFirst(Catalogues::AircraftForSale())); }
};

class YachtShopWindow : public VehicleShopWindow {
private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override { _vehicles->Show(CheapestFirst(Catalogues::YachtsForSale())); }
};

/// The player's vehicles of one kind by what was paid for them: the dearest first, each time it opens. Layouts:
/// `<use template="owned_vehicles"/>`.
class OwnedVehiclesWindow : public CatalogueView {
public:
    void Bind(Binder& find) override;
    void OnShown() override { _sortType->Select(0); }

protected:
    /// `shop` is the layout that an empty list leads to.
    OwnedVehiclesWindow(PricedExhibits (*owned)(), const char* shop) : _owned(owned), _shop(shop) {}

private:
    void Follow() override;
    void Redraw() override;
    void Sort();
    void OpenShop();

    PricedExhibits (*_owned)();
    const char* _shop;
    ToggleGroup* _sortType = nullptr;
    ExhibitList* _vehicles = nullptr;
    SceneObject* _empty = nullptr;
};

class GarageWindow : public OwnedVehiclesWindow {
public:
    GarageWindow() : OwnedVehiclesWindow(Catalogues::OwnedCars, "CarsShopWindow") {}
};

class HangarWindow : public OwnedVehiclesWindow {
public:
    HangarWindow() : OwnedVehiclesWindow(Catalogues::OwnedAircraft, "AircraftShopWindow") {}
};

class HarborWindow : public OwnedVehiclesWindow {
public:
    HarborWindow() : OwnedVehiclesWindow(Catalogues::OwnedYachts, "YachtShopWindow") {}
};

}  // namespace Korvane::Tessivar::Game
