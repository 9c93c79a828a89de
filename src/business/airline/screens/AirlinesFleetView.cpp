/*
 * Shows an airline's fleet and lets the player maintain it or sell what is unused. Bind has to run
 * first, because the other methods use the found widgets without a check. SetupView refreshes the
 * maintenance part through UpdateTime, then goes over the airplanes of the settings and gives each
 * one to two items, one for the aircraft in use and one for the unused. The amounts and prices
 * come from the airline at each refresh, and the buttons act on it directly.
 */
#include "business/airline/screens/AirlinesFleetView.h"

#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(AirlineAircraftFleetItem);
REGISTER_COMPONENT(AirlinesFleetView);

void AirlineAircraftFleetItem::Bind(Binder& find) {
    find("amountText", _amountText);
    find("nameText", _nameText);
    find("sizeText", _sizeText);
    find("image", _image);
}

void AirlineAircraftFleetItem::SetPlane(const AirlinesAirplane& airplane, int amount) {
    // Zero hides the whole item, while the texts and the picture are still filled.
    Object().SetActive(amount > 0);
    _amountText->SetText(Localization::Localize("lot_pieces", amount));
    _nameText->SetText(airplane.Name);
    _sizeText->SetKey(AirlinesExtra::GetAirplaneSizeKey(airplane.Type));
    _image->SetPicture(airplane.ImageName);
}

void AirlinesFleetView::Bind(Binder& find) {
    AirlinesScreen::Bind(find);
    find("serviceBlock", _service);
    find("serviceCaption", _serviceCaption);
    find("serviceTime", _serviceTime);
    find("serviceLeft", _serviceLeft);
    find("serviceDescription", _serviceDescription);
    find("serviceCost/value", _serviceCost);
    find("maintenanceButton", _maintenanceButton);
    find("used[]", _usedAircraftsItems);
    find("unused[]", _unusedAircraftsItems);
    find("unusedBlock", _unusedBlock);
    find("unusedCost/value", _unusedCost);
    // The airline is asked for at the click, not at binding, when the screen may not have one yet.
    find.OnClick("sellUnused", [this] { Airline()->SellUnused(); });
}

void AirlinesFleetView::SetupView() {
    UpdateTime();
    const AircraftCounts used = Airline()->GetUsedFleet();
    const AircraftCounts unused = Airline()->GetUnusedFleet();
    for (const AirlinesAirplane& airplane : Settings::AirplanesListValuesContainer->airplanes) {
        // The number of the type is the index in both lists, so the items in the layout have to
        // stand in the order of AirplaneType. A list that is too short makes at() throw.
        const auto size = static_cast<std::size_t>(airplane.Type);
        _usedAircraftsItems.at(size)->SetPlane(airplane, used[airplane.Type]);
        _unusedAircraftsItems.at(size)->SetPlane(airplane, unused[airplane.Type]);
    }
    _unusedBlock->SetActive(unused.Total() > 0);
    _unusedCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(AirlinesBusiness::GetFleetCost(unused))));
}

void AirlinesFleetView::UpdateTime() {
    const auto airline = Airline();
    const TimeSpan left = airline->GetRemainingTime();
    const bool isMaintained = airline->IsMaintained();
    _service->GetBox().SetKind(isMaintained ? std::nullopt : std::optional<ThemeColour>("warning"));
    AirlinesExtra::ShowServiceTime(*_serviceCaption, *_serviceTime, left);
    // The bar shows the share of the interval that is left: if MaintenanceTime were 100 hours, 25
    // hours left would give 0.25.
    _serviceLeft->SetValue(left.TotalHours() / AirlinesBusiness::MaintenanceTime);
    _serviceDescription->SetKey(isMaintained ? "airlines_service_info" : "airlines_service_info_suspended");
    _serviceDescription->SetColour(isMaintained ? "textSecondary" : "warning");

    const double price = airline->GetMaintenancePrice();
    _serviceCost->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(price)));
    // The offer keeps a shared pointer to the airline, so the purchase still has its target if the
    // screen moves on. A price of zero leaves nothing to buy and makes the offer impossible.
    _maintenanceButton->SetOffer({.price = price,
                                  .isPossible = price > 0,
                                  .buy = [airline] { airline->StartMaintenance(); },
                                  .hasBadge = airline->IsServiceDue()});
}

}  // namespace Korvane::Tessivar::Game
