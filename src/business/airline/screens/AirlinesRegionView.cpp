/*
 * Shows one region of an airline around a single flight: the next to launch, or the last launched
 * when none remain. SetupView works out from the region whether that flight can go, is being
 * prepared, or waits for a hub or a licence, and switches the blocks and buttons to match. It then
 * passes the flight to UpdateFlightBlock, which goes on to UpdateRequirements, while
 * UpdateHubsBlock reads the region by itself. The buttons either start work on the region or open
 * the screen where the missing thing is bought.
 */
#include "business/airline/screens/AirlinesRegionView.h"

#include "business/airline/screens/AirlinesAircraftShopView.h"
#include "business/airline/screens/AirlinesHubsView.h"
#include "business/airline/screens/AirlinesLicensesView.h"
#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/PlaceNames.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(AirlinesRegionView);

namespace {

// Callers apply the boosters first; this just formats the amount.
std::string GainPerHour(double income) {
    return Localize("gain_per_hour", StringFormatter::FormatNumberMoney(income));
}

}  // namespace

// The id is a parent in the path: "hubs" leads to "hubs/count" and "hubs/bar".
void AirlinesRegionView::Count::Bind(Binder& find, const std::string& id) {
    find(id + "/count", text);
    find(id + "/bar", bar);
}

void AirlinesRegionView::Count::Show(int reached, int all) const {
    text->SetText(Localize("slash_template", reached, all));
    // The cast keeps the fraction that a division of integers would drop: 3 of 12 fill a quarter
    // of the bar.
    bar->SetValue(static_cast<double>(reached) / all);
}

// Here the id is a prefix of the name, not a parent as in Count: "origin" leads to "originCode",
// "originCity" and "originFlag".
void AirlinesRegionView::Airport::Bind(Binder& find, const std::string& id) {
    find(id + "Code", code);
    find(id + "City", city);
    find(id + "Flag", flag);
}

void AirlinesRegionView::Airport::Show(std::string_view hubCode) const {
    // The code has to be in the hub list of the settings, as the result is used without a check.
    const AirlinesHub& hub = *Settings::HubListValuesContainer->Find(hubCode);
    code->SetText(hub.Code);
    city->SetText(Localization::LocalizePlace(hub.City));
    flag->SetPicture(AirlinesExtra::Flag(hub));
}

void AirlinesRegionView::Bind(Binder& find) {
    AirlinesRegionScreen::Bind(find);
    find("title", _title);
    find("regionImage", _regionImage);
    find("airplane", _airplane);
    find("regionName", _regionName);
    _hubs.Bind(find, "hubs");
    _flights.Bind(find, "flights");
    find("flightBlock", _flightBlock);
    find("noFlightsBlock", _noFlightsBlock);
    find("noFlightsBlock/text", _missingHub);
    find("getInternationalBlock", _getInternationalBlock);
    find("allCompletedBlock", _allCompletedBlock);
    find("allCompletedBlock/text", _regionProfit);
    find("flightTypeImage", _flightTypeImage);
    find("flightTypeText", _flightTypeText);
    find("flightProfit", _flightProfit);
    _origin.Bind(find, "origin");
    _destination.Bind(find, "dest");
    find("flown", _flown);
    find("ahead", _ahead);
    find("flightTime", _flightTime);
    find("startFlightBlock", _startFlightBlock);
    find("hasAirplanes", _hasAirplanes);
    find("airplanesType", _airplanesType);
    find("flightAirplanesCost", _flightAirplanesCost);
    find("buyAirplanes", _buyAirplanes);
    find("hasMoney", _hasMoney);
    find("flightCost", _flightCost);
    find("preparingFlightBlock", _preparingFlightBlock);
    find("prepareFlightTime", _prepareFlightTime);
    find("preparation", _preparation);
    find("hubText", _hubText);
    find("hubCaption", _hubCaption);
    find("hubsInProgress", _hubsInProgress);
    find("hubTimeText", _hubTimeText);
    find("launchFlightButton", _launchFlightButton);
    find("skipPrepareFlightButton", _skipPrepareFlightButton);
    find("toHubs", _toHubs);
    find("toLicenses", _toLicenses);
    find.OnClick("hubsButton", this, &AirlinesRegionView::OpenHubs);
    // Two buttons lead to the hubs: one of the hubs block, and one that SetupView shows when the
    // flight waits for a hub.
    find.OnClick("toHubs", this, &AirlinesRegionView::OpenHubs);
    find.OnClick("toLicenses", [this] { ScreenOf<AirlinesLicensesView>().Open(Airline()); });
    find.OnClick("buyAirplanes", this, &AirlinesRegionView::BuyMissingAirplanes);
}

void AirlinesRegionView::OpenHubs() {
    // Both the airline and the region are passed, because the hubs screen finds its region by name
    // within the airline.
    ScreenOf<AirlinesHubsView>().SetView(Airline(), Region());
}

// Opens the shop with the shortage filled in: a flight that needs 5 aircraft, with 2 unused, asks
// for 3. UpdateRequirements hides the button when there is no shortage, which keeps the difference
// above zero. The count is taken again at the click.
void AirlinesRegionView::BuyMissingAirplanes() {
    const AirlinesFlight& flight = Region().GetNextFlight();
    const int unused = Airline()->GetUnusedAircraftCount(flight.AirplanesType);
    ScreenOf<AirlinesAircraftShopView>().Open(Airline(), flight.AirplanesType, flight.AirplanesAmount - unused);
}

void AirlinesRegionView::SetupView() {
    AirlinesRegion& region = Region();
    const bool isCompleted = region.IsMaxFlightLevel();
    const bool isPreparing = region.IsFlightInProgress();
    // A flight in preparation counts as one to show even if FlightAvailable says no. The licence
    // is considered when there is no flight, and the hub is what remains when neither of these
    // applies and the region is not completed.
    const bool hasFlight = isPreparing || region.FlightAvailable();
    const bool needsLicense = !hasFlight && region.NeedsInternationalLicense();
    const bool needsHub = !isCompleted && !hasFlight && !needsLicense;
    // A completed region has no next flight, so its last launched one stands in. This gives the
    // code below a flight to show in either case.
    const AirlinesFlight& flight = isCompleted ? region.GetLaunchedFlights().back() : region.GetNextFlight();

    _title->SetText(Airline()->GetName());
    _regionImage->SetPicture(region.Values().ImageName);
    _airplane->SetPicture(Settings::AirplanesListValuesContainer->Of(flight.AirplanesType).ImageName);
    _regionName->SetKey(region.Name());
    _hubs.Show(region.HubLevel(), region.HubLevelMax());
    _flights.Show(region.FlightLevel(), region.FlightLevelMax());

    _flightBlock->SetActive(hasFlight);
    _noFlightsBlock->SetActive(needsHub);
    _getInternationalBlock->SetActive(needsLicense);
    _allCompletedBlock->SetActive(isCompleted);
    // Filled even when its block is hidden, so showing the block needs no further step.
    UpdateFlightBlock(flight);
    // The hint names the city the flight leaves from, since that is where a hub is missing.
    _missingHub->SetText(
        Localize("airlines_no_flights_hint",
                 Localization::LocalizePlace(Settings::HubListValuesContainer->Find(flight.OriginCode)->City)));
    // The region's profit passes through the boosters like that of a single flight, so the two
    // figures can be compared.
    _regionProfit->SetText(GainPerHour(Airline()->WithBoosters(region.GetCurrentProfit())));
    UpdateHubsBlock();

    // Launching is offered just until preparation begins; from then on the wait can be skipped
    // instead.
    _launchFlightButton->Object().SetActive(hasFlight && !isPreparing);
    // The offer holds the airline, which the region lives by.
    _launchFlightButton->SetOffer({.price = flight.MoneyCost,
                                   .isPossible = region.CanUpgradeFlight(),
                                   .buy = [airline = Airline(), &region] { region.StartFlightUpgrade(); }});
    _skipPrepareFlightButton->SetOffer(RewardOffer::ToSkip(region.Preparation()));
    _toHubs->SetActive(needsHub);
    _toLicenses->SetActive(needsLicense);
}

void AirlinesRegionView::UpdateFlightBlock(const AirlinesFlight& flight) {
    const Wait& preparation = Region().Preparation();
    _flightTypeImage->SetPicture(flight.Type == FlightType::Domestic ? "icon_map_pin" : "icon_globe");
    _flightTypeText->SetKey(AirlinesExtra::GetFlightTypeString(flight.Type));
    _flightProfit->SetText(GainPerHour(Airline()->WithBoosters(flight.Income)));
    _origin.Show(flight.OriginCode);
    _destination.Show(flight.DestinationCode);
    _flightTime->SetText(StringFormatter::HoursAndMinutes(TimeSpan::FromMinutes(flight.FlightDuration)));

    // The two parts share the line by their grow values, which add up to 1. Progress of 0.3 gives
    // 0.3 and 0.7; without a running preparation both get 0.5 and the line is split in the middle.
    const auto flown = static_cast<float>(preparation.IsRunning() ? preparation.Progress() : 0.5);
    _flown->GetBox().SetGrow(flown);
    _ahead->GetBox().SetGrow(1 - flown);
    _preparingFlightBlock->SetActive(preparation.IsRunning());
    _prepareFlightTime->SetText(AirlinesExtra::Countdown(preparation.TimeLeft()));
    _preparation->SetValue(preparation.Progress());
    // The requirements give way to the countdown once preparation runs. They are still updated
    // below.
    _startFlightBlock->SetActive(!preparation.IsRunning());
    UpdateRequirements(flight);
}

void AirlinesRegionView::UpdateRequirements(const AirlinesFlight& flight) {
    // One rule for both requirements: the mark and the colour of the amount follow the same flag,
    // so they cannot disagree.
    const auto show = [](CheckMark& mark, Label& amount, bool isCovered, const std::string& text) {
        mark.SetChecked(isCovered);
        amount.SetText(text);
        amount.SetColour(isCovered ? "text" : "negative");
    };
    // Aircraft already in service on other flights do not count towards this one.
    const int unused = Airline()->GetUnusedAircraftCount(flight.AirplanesType);
    _airplanesType->SetText(
        Localize("airplanes_template", Localize(AirlinesExtra::GetAirplaneSizeKey(flight.AirplanesType))));
    show(*_hasAirplanes, *_flightAirplanesCost, unused >= flight.AirplanesAmount,
         Localize("slash_template", unused, flight.AirplanesAmount));
    _buyAirplanes->SetActive(unused < flight.AirplanesAmount);
    // Having exactly the price is enough, just as an equal number of aircraft is above.
    show(*_hasMoney, *_flightCost, flight.MoneyCost <= BalanceCounter::Instance->Balance,
         StringFormatter::FormatNumberMoney(flight.MoneyCost));
}

void AirlinesRegionView::UpdateHubsBlock() {
    AirlinesRegion& region = Region();
    _hubsInProgress->SetActive(region.IsHubInProgress());
    _hubTimeText->SetText(AirlinesExtra::Countdown(region.Signing().TimeLeft()));
    // There is no next hub at the last level, so this has to return before GetNextHub. The
    // countdown above is set either way.
    if (region.IsMaxHubLevel()) {
        _hubText->SetText(Localize("airlines_hubs"));
        _hubCaption->SetKey("airlines_all_hubs_signed");
        return;
    }
    const AirlineHubPlayable& hub = region.GetNextHub();
    // While the contract runs the text names the hub by its code, and before that by its city.
    _hubText->SetText(region.IsHubInProgress() ? Localize("airlines_contract_signing", hub.Code)
                                               : Localization::LocalizePlace(hub.City));
    _hubCaption->SetKey("airlines_next_hub");
}

}  // namespace Korvane::Tessivar::Game
