/*
 * Declares the panels for vehicles that the player owns. The common base shows the two options,
 * and each panel adds its own record, which `Open` must set before `ShowPossession` reads it.
 */
#pragma once

#include "possessions/vehicles/AircraftInfo.h"
#include "possessions/vehicles/VehicleShopPanels.h"
#include "possessions/vehicles/YachtInfo.h"

namespace Korvane::Tessivar::Game {

/// A vehicle of the player's with the options that it came with, and its sale.
class OwnedVehiclePanel : public VehiclePanel {
public:
    void Bind(Binder& find) override;

protected:
    // Final, so these panels show the "owned" foot and never the "offered" one.
    bool IsOwned() const final { return true; }
    // Takes finished texts; keys must be localised by the caller.
    void ShowOptions(const std::string& first, const std::string& second);
    // For aircraft and yachts, whose option keys it localises itself.
    void ShowTransport(const OwnedTransportInfo& transport, const ThemeColour& colour);

private:
    Label* _first = nullptr;
    Label* _second = nullptr;
};

class GaragePanel : public OwnedVehiclePanel {
public:
    void Open(std::shared_ptr<CarInfo> car);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void ShowPossession() override;
    void SelectAsPrimary();

    // Shared with the registry's lists, because identity decides whether this is the primary car.
    // Null until the first `Open`.
    std::shared_ptr<CarInfo> _car;
    SceneObject* _selectAsPrimary = nullptr;
};

class HangarPanel : public OwnedVehiclePanel {
public:
    void Open(std::shared_ptr<AircraftInfo> aircraft);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void ShowPossession() override;
    void SelectAsPrimary();

    std::shared_ptr<AircraftInfo> _aircraft;
    SceneObject* _selectAsPrimary = nullptr;
};

/// Opened from the harbor and from the yacht's island alike.
class HarborPanel : public OwnedVehiclePanel {
public:
    void Open(std::shared_ptr<YachtInfo> yacht);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void ShowPossession() override;

    std::shared_ptr<YachtInfo> _yacht;
    // Reports a newly chosen mooring through the callback given in `ShowPossession`.
    HarborRow* _harbor = nullptr;
};

}  // namespace Korvane::Tessivar::Game
