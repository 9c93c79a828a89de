#pragma once

#include <memory>
#include <vector>

#include "business/airline/AirlinesRegion.h"
#include "business/framework/BusinessOf.h"

namespace Korvane::Tessivar::Game {

using AirlinesBusinessInfo = BusinessRecord<AirlinesBusinessDataTable>;

/// Earns a base profit and the income of every flight launched in its regions, as long as its fleet is maintained.
///
/// Every operation checks for itself that it is possible, and is false when nothing has happened.
class AirlinesBusiness : public BusinessOf<AirlinesBusinessDataTable> {
public:
    using Regions = std::vector<std::shared_ptr<AirlinesRegion>>;

    /// An hour's.
    // Twin in tools/simulate.py: airline().
    static constexpr double BaseProfit = 260'510'000;
    /// Hours.
    static constexpr int MaintenanceTime = 48;
    /// Hours before the end of the period.
    static constexpr int ReminderTime = 24;
    /// Of the value of the aircraft in service, for a whole period.
    // Twin in tools/simulate.py: AIRLINE_TAX.
    static constexpr double MaintenanceShare = 0.04;
    /// Of one size, so that all of them together can be counted.
    static constexpr int MostAircraft = 100'000'000;

    /// With the regions that the save file holds for it.
    explicit AirlinesBusiness(DataTable row);
    /// A region that is unknown or there twice is logged and left out.
    AirlinesBusiness(DataTable row, const std::vector<AirlinesRegion::DataTable>& regions);
    static DataTable NewRow(int variant = 0);

    // Regions and flights.

    /// In the order of their purchase.
    const Regions& OwnedRegions() const { return _regions; }
    /// Null without its licence.
    AirlinesRegion* FindRegion(std::string_view name) const;
    int GetCompletedFlights() const;
    /// Of all flights that there are, 0 to 1.
    float GetCompletionPercent() const;
    /// The same in whole percent; 100 only when none is left.
    int GetCoverage() const;

    bool HasInternationalLicense() const { return Row().HasInternationalLicense; }
    bool HasLicense(const AirlinesLicense& license) const;
    /// Leaving the money aside. The international one asks for all domestic flights.
    bool CanBuyLicense(const AirlinesLicense& license) const;
    bool BuyLicense(const AirlinesLicense& license);

    // Aircraft.

    AircraftCounts GetFleet() const;
    /// Those of flights that are launched or being prepared, and the small one that earns the base profit.
    AircraftCounts GetUsedFleet() const;
    AircraftCounts GetUnusedFleet() const;
    int GetAircraftsAmount(AirplaneType type) const { return GetFleet()[type]; }
    int GetUnusedAircraftCount(AirplaneType type) const { return GetUnusedFleet()[type]; }
    static double GetFleetCost(const AircraftCounts& fleet);
    bool AddAircrafts(AirplaneType type, int amount);
    /// For what they cost.
    bool SellUnused();

    // Maintenance.

    /// Never negative.
    TimeSpan GetRemainingTime() const;
    bool IsMaintained() const { return GetRemainingTime() > TimeSpan::Zero(); }
    /// The player is reminded of it.
    bool IsServiceDue() const { return GetRemainingTime() < TimeSpan::FromHours(ReminderTime); }
    bool IsIncomeSuspended() const override { return !IsMaintained(); }
    const char* SuspensionReason() const override { return "airlines_grounded"; }
    /// Rises with each hour of the period that has begun; 0 right after a renewal.
    double GetMaintenancePrice() const;
    /// Pays for a new period, which begins now. Not while the price is 0.
    bool StartMaintenance();

    /// Counts the regions whose next flight can be launched, and the service that is due.
    NotifyInfo GetNotifyInfo() const override;

private:
    friend class AirlinesRegion;

    /// `Buy` for what adds to the airline's value.
    bool Invest(double price, auto change) {
        return Buy(price, [&](DataTable& row) {
            row.Capitalization += price;
            return DataBase::Apply(change, row);
        });
    }
    bool AddRegion(std::string_view name);
    /// Within the change that launches a flight.
    void FlightLaunchedCheck();
    double MaintainedProfit() const;

    double HourlyProfit() const override { return IsMaintained() ? MaintainedProfit() : 0; }
    Earnings EarnInterval(const IncomeInterval& interval) override;
    double Earn(DataTable& row, const IncomeInterval& part) override;
    std::vector<Indication> Indications() const override;
    void OnTick() override;

    Regions _regions;
    /// As the screens were last told.
    int _shownMinutes = 0;
};

}  // namespace Korvane::Tessivar::Game
