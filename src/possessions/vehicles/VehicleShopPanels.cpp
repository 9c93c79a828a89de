/*
 * Shows a catalogue vehicle with its options and sells it at the resulting total. Open stores the
 * entry and resets the options before it presents the panel, because ShowPossession reads both.
 * ShowPossession then draws the stage and builds a new trade from the current choices. Follow ties
 * the option controls to a redraw, so a new choice also brings a new total and a new trade.
 */
#include "possessions/vehicles/VehicleShopPanels.h"

#include <span>

#include "core/StringFormatter.h"
#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(CarsShopPanel);
REGISTER_COMPONENT(AircraftShopPanel);
REGISTER_COMPONENT(YachtShopPanel);

namespace {

// Keeps the order of the options, so that the index chosen in an OptionGroup also finds the option
// in its array.
std::vector<int> SurchargesOf(std::span<const VehicleOption> options) {
    std::vector<int> surcharges;
    for (const VehicleOption& option : options)
        surcharges.push_back(option.surcharge);
    return surcharges;
}

}  // namespace

void VehiclePanel::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("price", _price);
}

void VehiclePanel::ShowVehicle(const std::string& name, const std::string& picture, double price,
                               const ThemeColour& colour) {
    GetBox().SetKind(colour);
    ShowName(name);
    ShowPicture(picture);
    _price->SetText(WholeAmount(price));
}

void VehicleShopPanel::OfferVehicle(double total, const char* shop, Trade trade) {
    // The capture copies the old operation before the assignment replaces it, so the wrapper calls
    // the purchase and not itself. It keeps `shop` as a bare pointer, which therefore has to be a
    // string that outlives the trade, such as a literal.
    trade.operation = [buy = trade.operation, shop] {
        // A failed purchase leaves the player on the panel with the choices intact.
        if (!buy()) return false;
        ScreenManager::Instance->GetScreen(shop).Get<ScreenOpener>()->GetBack();
        return true;
    };
    OfferPurchase(total, StringFormatter::GetCurrencyFormatString(total), std::move(trade));
}

void CarsShopPanel::Bind(Binder& find) {
    VehicleShopPanel::Bind(find);
    find("engine", _engineType);
    find("equipment", _equipmentType);
}

void CarsShopPanel::Open(std::shared_ptr<CarInfo> entry) {
    _entry = std::move(entry);
    _engineType->Reset(SurchargesOf(VehicleOptions::Engines));
    _equipmentType->Reset(SurchargesOf(VehicleOptions::Equipment));
    Present();
}

void CarsShopPanel::OpenPrepared() {
    Open(Dearest(Settings::carValuesContainer->Items, &CarInfo::carPrice));
}

void CarsShopPanel::Follow() {
    VehicleShopPanel::Follow();
    RedrawOn(_engineType->OnChosen(), _equipmentType->OnChosen());
}

void CarsShopPanel::ShowPossession() {
    ShowVehicle(_entry->carName, _entry->carImage, _entry->carPrice, _entry->GetCarColor());
    const char* engine = VehicleOptions::Engines.at(_engineType->Chosen()).key;
    const char* equipment = VehicleOptions::Equipment.at(_equipmentType->Chosen()).key;
    // The trade holds its own share of the entry and the keys that were priced, so it buys what
    // the total was worked out for.
    OfferVehicle(_entry->PriceWith(engine, equipment).value(), "CarsShopWindow",
                 {[entry = _entry, engine, equipment] { return Items::Instance().BuyCar(*entry, engine, equipment); },
                  "InterstitialBuyCarToGarage"});
}

void TransportShopPanel::Bind(Binder& find) {
    VehicleShopPanel::Bind(find);
    find("design", _design);
    find("hireATeam", _hireATeam);
    find("teamSurcharge", _teamSurcharge);
}

void TransportShopPanel::OpenWith(std::shared_ptr<TransportInfo> entry,
                                  const VehicleOptions::TransportSurcharges& surcharges) {
    _entry = std::move(entry);
    _surcharges = surcharges;
    // The first decor costs nothing extra and the second is the premium one; IsPremium relies on
    // this order.
    _design->Reset({0, surcharges.premium});
    _hireATeam->SetOnSilently(false);
    _teamSurcharge->SetText(OptionGroup::SurchargeText(surcharges.team));
    Present();
}

void TransportShopPanel::Follow() {
    VehicleShopPanel::Follow();
    RedrawOn(_design->OnChosen(), _hireATeam->Changed());
}

double TransportShopPanel::Total() const {
    // The percentages are added before they are applied: a yacht at 1,000,000 with a crew (15) and
    // premium decor (30) comes to 1,000,000 * 145 / 100 = 1,450,000.
    return VehicleOptions::WithSurcharge(_entry->Price, _surcharges.Of(HasTeam(), IsPremium()));
}

void AircraftShopPanel::OpenPrepared() {
    Open(Dearest(Settings::aircraftValuesContainer->Items, &TransportInfo::Price));
}

void AircraftShopPanel::ShowPossession() {
    ShowVehicle(_entry->Name, _entry->Image, _entry->Price, "sky");
    // Unlike the car's trade, this one captures the panel and reads the entry and the options when
    // it runs, so the panel must still exist then.
    OfferVehicle(
        Total(), "AircraftShopWindow",
        {[this] { return Items::Instance().BuyAircraft(*_entry, HasTeam(), IsPremium()); }, "InterstitialBuyAircraft"});
}

void YachtShopPanel::Bind(Binder& find) {
    TransportShopPanel::Bind(find);
    find("harbor", _harbor);
}

void YachtShopPanel::Open(std::shared_ptr<TransportInfo> entry) {
    // Has to come before OpenWith, which presents the panel: the harbor row would otherwise show
    // the island picked for the yacht before.
    _selectedIsland = nullptr;
    OpenWith(std::move(entry), VehicleOptions::Yacht);
}

void YachtShopPanel::OpenPrepared() {
    Open(Dearest(Settings::yachtValuesContainer->Items, &TransportInfo::Price));
}

void YachtShopPanel::ShowPossession() {
    ShowVehicle(_entry->Name, _entry->Image, _entry->Price, "water");
    _harbor->Show(_selectedIsland, [this](const Harbor& harbor) { SelectYachtLocation(harbor); });
    OfferVehicle(Total(), "YachtShopWindow",
                 {[this] { return Items::Instance().BuyYacht(*_entry, HasTeam(), IsPremium(), _selectedIsland); },
                  "InterstitialBuyOwnYacht"});
}

// The island is no control that Follow listens to, so the change has to be marked by hand. Null
// stands for the public harbor.
void YachtShopPanel::SelectYachtLocation(const Harbor& harbor) {
    _selectedIsland = harbor;
    MarkChanged();
}

}  // namespace Korvane::Tessivar::Game
