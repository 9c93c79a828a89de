#pragma once

#include "possessions/islands/HarborChooser.h"
#include "possessions/screens/PossessionPanel.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/vehicles/OptionGroup.h"
#include "possessions/vehicles/TransportInfo.h"
#include "possessions/vehicles/VehicleOptions.h"

namespace Korvane::Tessivar::Game {

/// One vehicle on a stage in its colour, for sale or owned. Layouts: `<use template="vehicle_stage">`.
class VehiclePanel : public PossessionPanel {
public:
    void Bind(Binder& find) override;

protected:
    void ShowVehicle(const std::string& name, const std::string& picture, double price, const ThemeColour& colour);

private:
    Label* _price = nullptr;
};

/// A catalogue vehicle with its options and their total. A purchase leads back out of its shop.
class VehicleShopPanel : public VehiclePanel {
protected:
    bool IsOwned() const final { return false; }
    /// `shop` is the layout of the list that leads here.
    void OfferVehicle(double total, const char* shop, Trade trade);
};

class CarsShopPanel : public VehicleShopPanel {
public:
    void Open(std::shared_ptr<CarInfo> entry);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void Follow() override;
    void ShowPossession() override;

    std::shared_ptr<CarInfo> _entry;
    OptionGroup* _engineType = nullptr;
    OptionGroup* _equipmentType = nullptr;
};

/// What buying an aircraft and a yacht have in common: a crew and a decor.
class TransportShopPanel : public VehicleShopPanel {
public:
    void Bind(Binder& find) override;

protected:
    void OpenWith(std::shared_ptr<TransportInfo> entry, const VehicleOptions::TransportSurcharges& surcharges);
    void Follow() override;
    bool HasTeam() const { return _hireATeam->IsOn(); }
    bool IsPremium() const { return _design->Chosen() > 0; }
    double Total() const;

    std::shared_ptr<TransportInfo> _entry;

private:
    VehicleOptions::TransportSurcharges _surcharges{};
    OptionGroup* _design = nullptr;
    Toggle* _hireATeam = nullptr;
    Label* _teamSurcharge = nullptr;
};

class AircraftShopPanel : public TransportShopPanel {
public:
    void Open(std::shared_ptr<TransportInfo> entry) { OpenWith(std::move(entry), VehicleOptions::Aircraft); }
    void OpenPrepared() override;

private:
    void ShowPossession() override;
};

class YachtShopPanel : public TransportShopPanel {
public:
    void Open(std::shared_ptr<TransportInfo> entry);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    void ShowPossession() override;
    void SelectYachtLocation(const Harbor& harbor);

    Harbor _selectedIsland;
    HarborRow* _harbor = nullptr;
};

}  // namespace Korvane::Tessivar::Game
