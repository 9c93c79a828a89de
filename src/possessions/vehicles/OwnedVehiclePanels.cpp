/*
 * Fills the panels for the player's cars, aircraft and yachts. `Open` stores the shared record and
 * presents the panel; the base class then calls `ShowPossession`, which writes the vehicle and its
 * options and sets up the sale. Changes go through `Items`, to which the panels pass the very
 * record that they were opened with. `OpenPrepared` opens a panel without a given record, on one
 * made up from the dearest catalogue entry.
 */
#include "possessions/vehicles/OwnedVehiclePanels.h"

#include "core/StringFormatter.h"
#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(GaragePanel);
REGISTER_COMPONENT(HangarPanel);
REGISTER_COMPONENT(HarborPanel);

namespace {

// Only the catalogue's entry knows, and what has left the catalogue is not sold again either.

bool IsNeverForSale(const CarInfo& car) {
    const auto entry = FindRecord(Settings::carValuesContainer->Items, &CarInfo::carImage, car.carImage);
    // A New Year car counts as obtainable even when its event is not running, so its sale needs no
    // extra question. A car with `AvailableForPurchase` false and any other event type does.
    return !entry || (!entry->AvailableForPurchase && entry->EventType != AssociatedEventType::NewYear);
}

bool IsNeverForSale(const OwnedTransportInfo& transport, const TransportValuesContainer& catalogue) {
    // Aircraft and yachts are joined to their catalogue by name, where cars use the picture name.
    // Renaming an entry would make the vehicles already owned count as never for sale.
    const auto entry = FindRecord(catalogue.Items, &TransportInfo::Name, transport.Name);
    return !entry || !entry->AvailableForPurchase;
}

}  // namespace

void OwnedVehiclePanel::Bind(Binder& find) {
    VehiclePanel::Bind(find);
    find("first/value", _first);
    find("second/value", _second);
}

void OwnedVehiclePanel::ShowOptions(const std::string& first, const std::string& second) {
    _first->SetText(first);
    _second->SetText(second);
}

void OwnedVehiclePanel::ShowTransport(const OwnedTransportInfo& transport, const ThemeColour& colour) {
    ShowVehicle(transport.Name, transport.Image, transport.MoneySpent, colour);
    ShowOptions(Localize(transport.team), Localize(transport.decor));
}

void GaragePanel::Bind(Binder& find) {
    OwnedVehiclePanel::Bind(find);
    find("primary", _selectAsPrimary);
    find.OnClick("primary", this, &GaragePanel::SelectAsPrimary);
}

void GaragePanel::Open(std::shared_ptr<CarInfo> car) {
    _car = std::move(car);
    Present();
}

void GaragePanel::OpenPrepared() {
    const auto entry = Dearest(Settings::carValuesContainer->Items, &CarInfo::carPrice);
    // The amount paid is the bare catalogue price, without a surcharge for the options named here.
    // At a price of 100,000 the panel offers 67,000 for the sale.
    Open(std::make_shared<CarInfo>(*entry, "S+", "premium", entry->carPrice));
}

void GaragePanel::ShowPossession() {
    ShowVehicle(_car->carName, _car->carImage, _car->MoneySpent, _car->GetCarColor());
    ShowOptions(_car->MotorType, Localize(_car->DesignType));
    // Compares pointers, not ids or contents: the button hides only when the panel holds the same
    // object that `Items` has as primary.
    _selectAsPrimary->SetActive(_car != Items::Instance().GetPrimaryCar());
    // The operation keeps its own reference to the car, so it sells the one that was shown even if
    // `_car` is replaced by another `Open`.
    OfferSale(
        StringFormatter::GetCurrencyFormatString(_car->SellPrice()), "",
        {[car = _car] { return Items::Instance().SellCar(car); }, "InterstitialSellOwnedCar", IsNeverForSale(*_car)});
}

void GaragePanel::SelectAsPrimary() {
    Items::Instance().SetPrimaryCar(_car);
}

void HangarPanel::Bind(Binder& find) {
    OwnedVehiclePanel::Bind(find);
    find("primary", _selectAsPrimary);
    find.OnClick("primary", this, &HangarPanel::SelectAsPrimary);
}

void HangarPanel::Open(std::shared_ptr<AircraftInfo> aircraft) {
    _aircraft = std::move(aircraft);
    Present();
}

void HangarPanel::OpenPrepared() {
    Open(std::make_shared<AircraftInfo>(*Dearest(Settings::aircraftValuesContainer->Items, &TransportInfo::Price), true,
                                        true));
}

void HangarPanel::ShowPossession() {
    ShowTransport(*_aircraft, "sky");
    _selectAsPrimary->SetActive(_aircraft != Items::Instance().GetPrimaryAircraft());
    // The amount is already net of the 30 percent and the deduction text stays empty: an aircraft
    // that cost 100,000 shows 70,000.
    OfferSale(StringFormatter::GetCurrencyFormatString(_aircraft->SellPrice()), "",
              {[aircraft = _aircraft] { return Items::Instance().SellAircraft(aircraft); },
               "InterstitialSellOwnedAircraft", IsNeverForSale(*_aircraft, *Settings::aircraftValuesContainer)});
}

void HangarPanel::SelectAsPrimary() {
    Items::Instance().SetPrimaryAircraft(_aircraft);
}

void HarborPanel::Bind(Binder& find) {
    OwnedVehiclePanel::Bind(find);
    find("harbor", _harbor);
}

void HarborPanel::Open(std::shared_ptr<YachtInfo> yacht) {
    _yacht = std::move(yacht);
    Present();
}

void HarborPanel::OpenPrepared() {
    Open(std::make_shared<YachtInfo>(*Dearest(Settings::yachtValuesContainer->Items, &TransportInfo::Price), true, true,
                                     nullptr));
}

void HarborPanel::ShowPossession() {
    ShowTransport(*_yacht, "water");
    // A null harbor from the row stands for the public one and is passed on as `PublicHarbor`,
    // since `UpdateYachtHarbor` takes an id and not an island.
    _harbor->Show(_yacht->location, [yacht = _yacht](const Harbor& harbor) {
        Items::Instance().UpdateYachtHarbor(yacht, harbor ? harbor->Id : YachtInfo::PublicHarbor);
    });
    // Unlike the other two panels, this one shows the full amount paid and names the tax beside
    // it: a yacht that cost 100,000 shows 100,000 with a deduction of 30 percent.
    OfferSale(StringFormatter::GetCurrencyFormatString(_yacht->MoneySpent),
              Localize("sales_tax_template", YachtInfo::SalesTaxPercent),
              {[yacht = _yacht] { return Items::Instance().SellYacht(yacht); }, "InterstitialSellOwnedYacht",
               IsNeverForSale(*_yacht, *Settings::yachtValuesContainer)});
}

}  // namespace Korvane::Tessivar::Game
