#include "business/airline/AirlinesBusiness.h"

#include <algorithm>
#include <cmath>

#include "business/framework/BusinessConstants.h"
#include "core/BalanceCounter.h"
#include "core/TimeFormatter.h"
#include "core/economy/IncomeTimers.h"
#include "daily/DailyEvents.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr auto OpeningPrice = static_cast<double>(BusinessConstants::AirlinesInvestments);

const BusinessKind::Registered kind(
    BusinessType::Airlines,
    {.name = "airlines_business",
     .view = "AirlinesBusinessView",
     .variantQuestion = "",
     .nameQuestion = "write_airlines_title",
     .variants =
         [] { return std::vector<BusinessKind::Variant>{{"airlines_business", "business_airlines", OpeningPrice}}; },
     .create = BusinessKind::New<AirlinesBusiness>,
     .load = BusinessKind::Rows<AirlinesBusiness>(),
     .events = {"airlines_opened"}});

std::vector<AirlinesRegion::DataTable> SavedRegions(int ownerId) {
    if (ownerId == 0) return {};
    return DataBase::SavedRow<AirlinesRegion::DataTable>::Read("OWNER_ID = ?", ownerId);
}

int CountAllFlights() {
    return static_cast<int>(Settings::FlightsListValuesContainer->flights.size());
}

}  // namespace

AirlinesBusiness::AirlinesBusiness(DataTable row) : AirlinesBusiness(row, SavedRegions(row.Id)) {}

AirlinesBusiness::AirlinesBusiness(DataTable saved, const std::vector<AirlinesRegion::DataTable>& regions)
    : BusinessOf({.type = BusinessType::Airlines,
                  .taxPercent = 2,
                  .hasBooster = true,
                  .childTables = {AirlinesRegion::DataTable::TableName}},
                 std::move(saved)) {
    for (const AirlinesRegion::DataTable& region : regions) {
        const AirlinesRegionTemplate* values = Settings::RegionsListValuesContainer->Find(region.Name);
        if (values && !FindRegion(region.Name)) {
            _regions.push_back(std::make_shared<AirlinesRegion>(*this, *values, region));
        } else {
            Log::Error(FormatInvariant("The airline region of row {0} was left in the save file", region.Id));
        }
    }
    // The designers may have given a flight more aircraft since it was launched.
    const AircraftCounts used = GetUsedFleet();
    std::vector<int>& fleet = RepairRow().Fleet;
    fleet.resize(AirplaneTypeCount);
    for (std::size_t size = 0; size < fleet.size(); ++size)
        fleet[size] = std::clamp(fleet[size], used.counts[size], MostAircraft);
}

AirlinesBusinessDataTable AirlinesBusiness::NewRow(int) {
    DataTable row;
    row.Capitalization = OpeningPrice;
    row.ServiceTime = Clock::UtcNow().AddHours(MaintenanceTime);
    return row;
}

AirlinesRegion* AirlinesBusiness::FindRegion(std::string_view name) const {
    const auto found = std::ranges::find(_regions, name, &AirlinesRegion::Name);
    return found == _regions.end() ? nullptr : found->get();
}

int AirlinesBusiness::GetCompletedFlights() const {
    int flights = 0;
    for (const auto& region : _regions)
        flights += region->FlightLevel();
    return flights;
}

float AirlinesBusiness::GetCompletionPercent() const {
    return static_cast<float>(GetCompletedFlights()) / static_cast<float>(CountAllFlights());
}

int AirlinesBusiness::GetCoverage() const {
    return 100 * GetCompletedFlights() / CountAllFlights();
}

void AirlinesBusiness::FlightLaunchedCheck() {
    if (GetCompletedFlights() == CountAllFlights()) Report("airlines_all_flights_launched");
}

bool AirlinesBusiness::HasLicense(const AirlinesLicense& license) const {
    return license.IsInternational() ? HasInternationalLicense() : FindRegion(license.Region) != nullptr;
}

bool AirlinesBusiness::CanBuyLicense(const AirlinesLicense& license) const {
    return !HasLicense(license) && (!license.IsInternational() ||
                                    GetCompletedFlights() >= Settings::FlightsListValuesContainer->CountDomestic());
}

bool AirlinesBusiness::BuyLicense(const AirlinesLicense& license) {
    return CanBuyLicense(license) && Invest(license.Cost, [&](DataTable& row) {
               AfterCommit([region = license.Region] { DailyEvents::AirlinesLicenseBought.Raise(region); });
               if (!license.IsInternational()) return AddRegion(license.Region);
               row.HasInternationalLicense = true;
               Report("airlines_all_licenses_bought");
               return true;
           });
}

bool AirlinesBusiness::AddRegion(std::string_view name) {
    const AirlinesRegionTemplate* values = Settings::RegionsListValuesContainer->Find(name);
    if (!values) return false;
    const auto region = std::make_shared<AirlinesRegion>(
        *this, *values, AirlinesRegion::DataTable{.OwnerId = Row().Id, .Name = values->Name});
    AfterCommit([this, region] { _regions.push_back(region); });
    Report(std::string("airlines_licence_buy_").append(AirlinesRegion::GetRegionID(name)));
    return region->AddToDB();
}

AircraftCounts AirlinesBusiness::GetFleet() const {
    AircraftCounts fleet;
    std::ranges::copy(Row().Fleet, fleet.counts.begin());
    return fleet;
}

AircraftCounts AirlinesBusiness::GetUsedFleet() const {
    AircraftCounts used;
    used[AirplaneType::Small] = 1;
    for (const auto& region : _regions)
        region->AddUsedFleet(used);
    return used;
}

AircraftCounts AirlinesBusiness::GetUnusedFleet() const {
    AircraftCounts unused;
    std::ranges::transform(Row().Fleet, GetUsedFleet().counts, unused.counts.begin(), std::minus());
    return unused;
}

double AirlinesBusiness::GetFleetCost(const AircraftCounts& fleet) {
    double cost = 0;
    for (const AirlinesAirplane& airplane : Settings::AirplanesListValuesContainer->airplanes)
        cost += fleet[airplane.Type] * airplane.Price;
    return cost;
}

bool AirlinesBusiness::AddAircrafts(AirplaneType type, int amount) {
    if (amount < 1 || amount > MostAircraft - GetAircraftsAmount(type)) return false;
    return Invest(Settings::AirplanesListValuesContainer->Of(type).Price * amount, [&](DataTable& row) {
        row.Fleet[static_cast<std::size_t>(type)] += amount;
        Report("airlines_aircrafts_buy");
    });
}

bool AirlinesBusiness::SellUnused() {
    const double price = GetFleetCost(GetUnusedFleet());
    return price > 0 && Receive(price, [&](DataTable& row) {
               std::ranges::copy(GetUsedFleet().counts, row.Fleet.begin());
               row.Capitalization -= price;
           });
}

TimeSpan AirlinesBusiness::GetRemainingTime() const {
    return TimeFormatter::GetRemainingTime(Row().ServiceTime);
}

double AirlinesBusiness::GetMaintenancePrice() const {
    const TimeSpan left = GetRemainingTime();
    // The first minute of a period is free, so that a second tap costs nothing.
    if (left + TimeSpan::FromMinutes(1) >= TimeSpan::FromHours(MaintenanceTime)) return 0;
    return GetFleetCost(GetUsedFleet()) * MaintenanceShare * (1 - std::floor(left.TotalHours()) / MaintenanceTime);
}

bool AirlinesBusiness::StartMaintenance() {
    const double price = GetMaintenancePrice();
    return price > 0 && Buy(price, [this](DataTable& row) {
               if (!IsMaintained()) {
                   row.GroundedFrom = row.ServiceTime;
                   row.GroundedUntil = Clock::UtcNow();
               }
               row.ServiceTime = Clock::UtcNow().AddHours(MaintenanceTime);
               Report("airlines_perform_maintenance");
           });
}

double AirlinesBusiness::MaintainedProfit() const {
    double profit = BaseProfit;
    for (const auto& region : _regions)
        profit += region->GetCurrentProfit();
    return profit;
}

DefaultBusiness::Earnings AirlinesBusiness::EarnInterval(const IncomeInterval& interval) {
    const Earnings earnings = BusinessOf::EarnInterval(interval.EndedAt(Row().ServiceTime));
    // Contracts are signed and flights prepared on the ground, too.
    Waits().CompleteUntil(interval.End());
    return earnings;
}

double AirlinesBusiness::Earn(DataTable& row, const IncomeInterval& part) {
    row.Profit = WithOwnBooster(HourlyProfit());
    const double profit = MaintainedProfit();
    return part.Until(row.GroundedFrom).Earned(profit) + part.Since(row.GroundedUntil).Earned(profit);
}

NotifyInfo AirlinesBusiness::GetNotifyInfo() const {
    const auto launches = static_cast<int>(std::ranges::count_if(_regions, &AirlinesRegion::CanLaunchFlight));
    const int count = launches + (IsServiceDue() ? 1 : 0);
    return {count > 0, count, false};
}

std::vector<DefaultBusiness::Indication> AirlinesBusiness::Indications() const {
    constexpr auto ServiceTime = BusinessIndicationType::AirlineTime;
    return {{BusinessIndicationType::AirlinePercent, "percent_template", {GetCoverage()}},
            IsMaintained() ? Indication::Time(ServiceTime, GetRemainingTime())
                           : Indication{ServiceTime, "airlines_service_due"}};
}

void AirlinesBusiness::OnTick() {
    const UtcTime end =
        BalanceCounter::Instance->Timers().ReadyTime(Row().ServiceTime, TimeSpan::FromHours(MaintenanceTime));
    if (end != Row().ServiceTime) {
        Change([end](DataTable& row) {
            row.ServiceTime = end;
            row.GroundedFrom = row.GroundedUntil = {};
        });
        return;
    }
    // The status line counts the maintenance down by minutes, and with the last one the income drops to 0.
    const auto minutes = static_cast<int>(std::ceil(std::min(GetRemainingTime().TotalMinutes(), 1e9)));
    if (std::exchange(_shownMinutes, minutes) != minutes) OnBusinessInfoChanged.Raise();
}

}  // namespace Korvane::Tessivar::Game
