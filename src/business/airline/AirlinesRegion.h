#pragma once

#include <span>

#include "business/airline/AirlinesDataTables.h"
#include "business/airline/AirlinesValues.h"
#include "core/Wait.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

class AirlinesBusiness;

enum class RegionState {
    Locked = 0,
    /// A hub can be signed or a flight prepared.
    IdleActive = 1,
    /// Waits for the international licence.
    Idle = 2,
    InProgress = 3,
    Completed = 5
};

/// A region that an airline holds the licence for. Its hubs are signed and its flights launched one at a time, in the
/// designers' order; each is paid for and takes its time. It lives as long as its airline.
///
/// Every action checks for itself that it is possible, and is false when nothing has happened.
class AirlinesRegion {
public:
    using DataTable = AirlinesRegionsDataTable;

    /// Repairs levels that the template does not have.
    AirlinesRegion(AirlinesBusiness& owner, const AirlinesRegionTemplate& values, DataTable row);
    /// The region in the names of analytics events.
    static std::string_view GetRegionID(std::string_view name);

    const AirlinesRegionTemplate& Values() const { return _values; }
    const std::string& Name() const { return _values.Name; }
    RegionState GetRegionState() const;

    int HubLevel() const { return _row->HubLevel; }
    int HubLevelMax() const { return static_cast<int>(_values.hubs.size()); }
    bool IsMaxHubLevel() const { return HubLevel() >= HubLevelMax(); }
    bool IsHubInProgress() const { return _row->IsHubInProgress; }
    std::span<const AirlineHubPlayable> GetOwnedHubs() const;
    /// Throws when none is left.
    const AirlineHubPlayable& GetNextHub() const;
    /// Pays for the next hub and begins to sign it.
    bool StartHubUpgrade();
    /// Completes the signing that runs.
    bool UpgradeHubLevel() { return _signing.Complete(); }
    bool SkipExpandHubForTickets() { return _signing.SkipForTickets(); }
    Wait& Signing() { return _signing; }

    int FlightLevel() const { return _row->FlightLevel; }
    int FlightLevelMax() const { return static_cast<int>(_values.flights.size()); }
    bool IsMaxFlightLevel() const { return FlightLevel() >= FlightLevelMax(); }
    bool IsFlightInProgress() const { return _row->IsFlightInProgress; }
    std::span<const AirlinesFlight> GetLaunchedFlights() const;
    /// Throws when none is left.
    const AirlinesFlight& GetNextFlight() const;
    /// The next flight is international, and the airline may not fly abroad.
    bool NeedsInternationalLicense() const;
    /// A flight is left, and has its hub and its licence.
    bool FlightAvailable() const;
    /// It has its aircraft too, and no other is being prepared: only money can be missing.
    bool CanUpgradeFlight() const;
    /// And the balance is above its price.
    bool CanLaunchFlight() const;
    /// Pays for the next flight and begins to prepare it. Its aircraft are in service from now on.
    bool StartFlightUpgrade();
    /// Completes the preparation that runs.
    bool UpgradeFlightLevel() { return _preparation.Complete(); }
    bool SkipExpandFlightForTickets() { return _preparation.SkipForTickets(); }
    Wait& Preparation() { return _preparation; }

    /// What its launched flights earn in an hour.
    double GetCurrentProfit() const;
    /// Adds the aircraft of its launched flights and of the one being prepared.
    void AddUsedFleet(AircraftCounts& used) const;

    /// Inserts the row of a region that was just licensed.
    bool AddToDB() { return _row.Insert(); }

private:
    /// Changes the row in one commit with the airline's, which announces it.
    template <class Function>
    bool Change(Function change);
    template <class Function>
    bool Invest(double price, Function change);
    void Report(std::string_view eventPrefix);

    std::optional<Period> SigningPeriod() const;
    std::optional<Period> PreparationPeriod() const;
    void SignHub(DataTable& row);
    void LaunchFlight(DataTable& row);

    AirlinesBusiness& _owner;
    const AirlinesRegionTemplate& _values;
    DataBase::SavedRow<DataTable> _row;
    Wait _signing;
    Wait _preparation;
};

}  // namespace Korvane::Tessivar::Game
