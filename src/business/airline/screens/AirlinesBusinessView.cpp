/*
 * Draws the airline's profile with a button for each region in the settings. The buttons are made
 * once in OnCreated, in the order of the settings, and SetupView later hands each its region by
 * the same index. A licensed region's button leads to the region's screen, and the other buttons
 * to the fleet, the licences and the shop. The coverage bar is drawn by both SetupView and the
 * filling animation, which share how far it is filled.
 */
#include "business/airline/screens/AirlinesBusinessView.h"

#include "business/airline/screens/AirlinesAircraftShopView.h"
#include "business/airline/screens/AirlinesFleetView.h"
#include "business/airline/screens/AirlinesLicensesView.h"
#include "business/airline/screens/AirlinesRegionView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(AirlinesRegionButtonView);
REGISTER_COMPONENT(AirlinesBusinessView);

namespace {

// Seconds.
constexpr double FillingDelay = 0.2;
constexpr double FillingTime = 0.5;

struct RegionLook {
    const char* icon;
    const char* colour;
};

// Maps a state to its icon and colour. Locked leaves the switch for the last return, which also
// serves a value outside the enum. With no default case, a compiler can warn when a new state is
// not handled.
RegionLook LookOf(RegionState state) {
    switch (state) {
        case RegionState::IdleActive:
            return {"icon_plane_takeoff", "kind"};
        case RegionState::Idle:
            return {"icon_globe", "textSecondary"};
        case RegionState::InProgress:
            return {"icon_timer", "kind"};
        case RegionState::Completed:
            return {"icon_circle_check", "positive"};
        case RegionState::Locked:
            break;
    }
    return {"icon_lock", "textMuted"};
}

}  // namespace

void AirlinesRegionButtonView::Bind(Binder& find) {
    find("map[]", _maps);
    find("state", _icon);
    find("name", _name);
    find("flights", _flights);
    find("active", _active);
    find("badge", _badge);
    Get<Button>()->Clicked().Subscribe(this, &AirlinesRegionButtonView::RegionClick);
}

// Runs again on each redraw, so the region is looked up anew and a licence bought since then takes
// effect.
void AirlinesRegionButtonView::SetUp(std::shared_ptr<AirlinesBusiness> airline, const AirlinesRegionTemplate& values) {
    _airline = std::move(airline);
    _region = _airline->FindRegion(values.Name);
    // An airline has no region object without the licence, so a null region counts as Locked.
    const RegionState state = _region ? _region->GetRegionState() : RegionState::Locked;
    const RegionLook look = LookOf(state);
    for (Image* map : _maps) {
        map->SetPicture(values.ImageName);
        // The outline of an unlicensed region has its own colour, while its icon keeps the one
        // from LookOf.
        map->SetColour(_region ? look.colour : "pressed");
    }
    _icon->SetPicture(look.icon);
    _icon->SetColour(look.colour);
    _name->SetKey(values.Name);
    // The total comes from the template, so an unlicensed region can show it too: with 12 flights
    // it reads 0 of 12.
    _flights->SetText(
        Localize("slash_template", _region ? _region->FlightLevel() : 0, static_cast<int>(values.flights.size())));
    _active->SetActive(state == RegionState::IdleActive);
    // Stricter than the mark above: a region can be active because a hub can be signed, or because
    // a flight lacks only money, and the badge waits until the flight can be paid for.
    _badge->ShowNotifyStatus({_region && _region->CanLaunchFlight(), 0, false});
    Get<Button>()->SetInteractable(_region != nullptr);
}

void AirlinesRegionButtonView::RegionClick() {
    // The region is null before SetUp and without a licence, and a click then does nothing.
    if (_region) ScreenOf<AirlinesRegionView>().SetView(_airline, *_region);
}

void AirlinesBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("regions", _regions);
    find("region", _regionTemplate);
    find("flightProgressText", _flightProgressText);
    find("flightProgress", _flightProgress);
    find("ownedAircrafts", _ownedAircrafts);
    find("service", _service);
    find("serviceBadge", _serviceBadge);
    find("replenishButton", _buyAircraft);
    find("firstLicense", _buyFirstLicense);
    find("serviceCaption", _serviceCaption);
    find("nextServiceTime", _nextServiceTime);
    find.OnClick("fleetButton", [this] { ScreenOf<AirlinesFleetView>().Open(Business()); });
    // Both buttons open the licences; firstLicense is the one that SetupView shows to an airline
    // without regions.
    for (const char* id : {"licensesButton", "firstLicense"})
        find.OnClick(id, [this] { ScreenOf<AirlinesLicensesView>().Open(Business()); });
    find.OnClick("replenishButton", [this] { ScreenOf<AirlinesAircraftShopView>().Open(Business()); });
}

void AirlinesBusinessView::OnCreated() {
    for (const AirlinesRegionTemplate& region : Settings::RegionsListValuesContainer->regions) {
        SceneObject& button = _regionTemplate->Copy(*_regions);
        button.SetName(region.Name);
        // The size before the button is added gives 0, 1, 2 and so on, which keeps the buttons in
        // the order of the settings.
        button.SetSiblingIndex(_regionButtons.size());
        button.SetActive(true);
        _regionButtons.push_back(button.Get<AirlinesRegionButtonView>());
    }
}

void AirlinesBusinessView::OnShown() {
    // Stops a run left from the last showing, which could otherwise go on writing its share over
    // the new start at 0.
    _filling.Stop();
    _filled = 0;
    _filling = Animate(*this, FillingTime,
                       [this](double share) {
                           _filled = share;
                           ShowCoverage();
                       })
                   .SetDelay(FillingDelay)
                   .SetRealTime();
}

// Scales the bar alone: the text gives the full coverage from the start. At a share of 0.5 the bar
// stands at half its final value. A redraw in mid-animation keeps that share, so the bar does not
// jump, and the initial share of 1 shows the whole value when no animation has run.
void AirlinesBusinessView::ShowCoverage() {
    const auto airline = Business<AirlinesBusiness>();
    _flightProgressText->SetText(Localize("airlines_coverage", airline->GetCoverage()));
    _flightProgress->SetValue(airline->GetCompletionPercent() * _filled);
}

void AirlinesBusinessView::SetupView() {
    const auto airline = Business<AirlinesBusiness>();
    ShowCoverage();
    _ownedAircrafts->SetText(StringFormatter::FormatNumber(airline->GetFleet().Total()));
    AirlinesExtra::ShowServiceTime(*_serviceCaption, *_nextServiceTime, airline->GetRemainingTime());
    _serviceBadge->ShowNotifyStatus({airline->IsServiceDue(), 0, false});
    _service->GetBox().SetInk(ThemeColour(airline->IsMaintained() ? "text" : "warning"));
    // Once all flights are launched, aircraft would only stand about.
    const bool hasRegions = !airline->OwnedRegions().empty();
    // Needs a region as well, so a new airline is offered its first licence in place of aircraft.
    // The two buttons are never active together.
    _buyAircraft->SetActive(hasRegions && airline->GetCoverage() < 100);
    _buyFirstLicense->SetActive(!hasRegions);
    const auto& regions = Settings::RegionsListValuesContainer->regions;
    // The index is valid because OnCreated made one button for each region of this same list; at()
    // would throw if the list were shorter.
    for (std::size_t i = 0; i < _regionButtons.size(); ++i)
        _regionButtons[i]->SetUp(airline, regions.at(i));
}

}  // namespace Korvane::Tessivar::Game
