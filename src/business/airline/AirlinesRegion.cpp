#include "business/airline/AirlinesRegion.h"

#include <algorithm>

#include "business/airline/AirlinesBusiness.h"
#include "core/BalanceCounter.h"
#include "daily/DailyEvents.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {
namespace {

TimeSpan SigningTime(const AirlineHubPlayable& hub) {
    return TimeSpan::FromMinutes(hub.UpgradeTime);
}

TimeSpan PreparationTime(const AirlinesFlight& flight) {
    return flight.LaunchTime < 1 ? TimeSpan::FromSeconds(3) : TimeSpan::FromMinutes(flight.LaunchTime);
}

}  // namespace

template <class Function>
bool AirlinesRegion::Change(Function change) {
    return _owner.Change([&](AirlinesBusinessDataTable&) { return _row.Change(change); });
}

template <class Function>
bool AirlinesRegion::Invest(double price, Function change) {
    return _owner.Invest(price, [&](AirlinesBusinessDataTable&) { return _row.Change(change); });
}

AirlinesRegion::AirlinesRegion(AirlinesBusiness& owner, const AirlinesRegionTemplate& values, DataTable saved)
    : _owner(owner),
      _values(values),
      _row(std::move(saved)),
      _signing(owner.Waits(),
               {.period = [this] { return SigningPeriod(); },
                .complete = [this] { return Change([this](DataTable& row) { SignHub(row); }); },
                .move = [this](Period to) { return Change([to](DataTable& row) { row.HubTime = to.end; }); },
                .placement = "BusAirSkipHubTime"}),
      _preparation(owner.Waits(),
                   {.period = [this] { return PreparationPeriod(); },
                    .complete = [this] { return Change([this](DataTable& row) { LaunchFlight(row); }); },
                    .move = [this](Period to) { return Change([to](DataTable& row) { row.FlightTime = to.end; }); },
                    .placement = "BusAirFlightSkip"}) {
    DataTable& row = _row.Unsaved();
    row.HubLevel = std::clamp(row.HubLevel, 0, HubLevelMax());
    row.FlightLevel = std::clamp(row.FlightLevel, 0, FlightLevelMax());
    row.IsHubInProgress = row.IsHubInProgress && !IsMaxHubLevel();
    row.IsFlightInProgress = row.IsFlightInProgress && !IsMaxFlightLevel();
}

std::string_view AirlinesRegion::GetRegionID(std::string_view name) {
    constexpr std::pair<std::string_view, std::string_view> Ids[] = {
        {"region_na", "na"},     {"region_australia", "apac"}, {"region_asia", "asia"}, {"region_middle_east", "me"},
        {"region_africa", "af"}, {"region_sa", "sa"},          {"region_eu", "eu"}};
    for (const auto& [region, id] : Ids) {
        if (region == name) return id;
    }
    return "default";
}

void AirlinesRegion::Report(std::string_view eventPrefix) {
    _owner.Report(std::string(eventPrefix).append(GetRegionID(Name())));
}

RegionState AirlinesRegion::GetRegionState() const {
    if (IsMaxFlightLevel()) return RegionState::Completed;
    const bool isBusy = IsFlightInProgress() || IsHubInProgress();
    if (!isBusy && (FlightAvailable() || !IsMaxHubLevel())) return RegionState::IdleActive;
    if (NeedsInternationalLicense()) return RegionState::Idle;
    return isBusy ? RegionState::InProgress : RegionState::Locked;
}

std::span<const AirlineHubPlayable> AirlinesRegion::GetOwnedHubs() const {
    return std::span(_values.hubs).first(static_cast<std::size_t>(HubLevel()));
}

const AirlineHubPlayable& AirlinesRegion::GetNextHub() const {
    return _values.hubs.at(static_cast<std::size_t>(HubLevel()));
}

bool AirlinesRegion::StartHubUpgrade() {
    if (IsMaxHubLevel() || IsHubInProgress()) return false;
    const AirlineHubPlayable& hub = GetNextHub();
    return Invest(hub.Cost, [&](DataTable& row) {
        if (hub.UpgradeTime < 1) return SignHub(row);
        row.IsHubInProgress = true;
        row.HubTime = Clock::UtcNow() + SigningTime(hub);
    });
}

std::optional<Period> AirlinesRegion::SigningPeriod() const {
    return IsHubInProgress() ? Period::Until(true, _row->HubTime, SigningTime(GetNextHub())) : std::nullopt;
}

void AirlinesRegion::SignHub(DataTable& row) {
    row.IsHubInProgress = false;
    ++row.HubLevel;
    _owner.Report("airlines_hub_signed");
    if (IsMaxHubLevel()) Report("airlines_all_hubs_signed_");
}

std::span<const AirlinesFlight> AirlinesRegion::GetLaunchedFlights() const {
    return std::span(_values.flights).first(static_cast<std::size_t>(FlightLevel()));
}

const AirlinesFlight& AirlinesRegion::GetNextFlight() const {
    return _values.flights.at(static_cast<std::size_t>(FlightLevel()));
}

bool AirlinesRegion::NeedsInternationalLicense() const {
    return !IsMaxFlightLevel() && GetNextFlight().Type == FlightType::International &&
           !_owner.HasInternationalLicense();
}

bool AirlinesRegion::FlightAvailable() const {
    return !IsMaxFlightLevel() && !NeedsInternationalLicense() &&
           std::ranges::count(GetOwnedHubs(), GetNextFlight().OriginCode, &AirlinesHub::Code) > 0;
}

bool AirlinesRegion::CanUpgradeFlight() const {
    return !IsFlightInProgress() && FlightAvailable() &&
           _owner.GetUnusedAircraftCount(GetNextFlight().AirplanesType) >= GetNextFlight().AirplanesAmount;
}

bool AirlinesRegion::CanLaunchFlight() const {
    return CanUpgradeFlight() && GetNextFlight().MoneyCost < BalanceCounter::Instance->Balance;
}

bool AirlinesRegion::StartFlightUpgrade() {
    return CanUpgradeFlight() && Invest(GetNextFlight().MoneyCost, [this](DataTable& row) {
               row.IsFlightInProgress = true;
               row.FlightTime = Clock::UtcNow() + PreparationTime(GetNextFlight());
           });
}

std::optional<Period> AirlinesRegion::PreparationPeriod() const {
    return IsFlightInProgress() ? Period::Until(true, _row->FlightTime, PreparationTime(GetNextFlight()))
                                : std::nullopt;
}

void AirlinesRegion::LaunchFlight(DataTable& row) {
    const bool followsDomestic = FlightLevel() > 0 && GetLaunchedFlights().back().Type == FlightType::Domestic;
    if (followsDomestic && GetNextFlight().Type == FlightType::International)
        Report("airlines_all_domestic_flights_launched_");
    row.IsFlightInProgress = false;
    ++row.FlightLevel;
    _owner.Report("airlines_flight_launch");
    if (IsMaxFlightLevel()) Report("airlines_all_international_flights_launched_");
    _owner.FlightLaunchedCheck();
    _owner.AfterCommit([name = Name()] { DailyEvents::AirlinesFlightStarted.Raise(name); });
}

double AirlinesRegion::GetCurrentProfit() const {
    double profit = 0;
    for (const AirlinesFlight& flight : GetLaunchedFlights())
        profit += flight.Income;
    return profit;
}

void AirlinesRegion::AddUsedFleet(AircraftCounts& used) const {
    const auto flying = static_cast<std::size_t>(FlightLevel() + (IsFlightInProgress() ? 1 : 0));
    for (const AirlinesFlight& flight : std::span(_values.flights).first(flying))
        used[flight.AirplanesType] += flight.AirplanesAmount;
}

}  // namespace Korvane::Tessivar::Game
