#pragma once

#include <string>
#include <vector>

#include "business/framework/BusinessRow.h"

namespace Korvane::Tessivar::Game {

struct AirlinesBusinessDataTable : BusinessRow {
    /// The aircraft owned, by `AirplaneType`.
    std::vector<int> Fleet{1, 0, 0, 0};
    /// An hour's income as of the latest income step. Nothing reads it.
    double Profit = 0;
    /// When the maintenance runs out.
    UtcTime ServiceTime;
    bool HasInternationalLicense = false;

    // Not saved: the time that it stood still before the latest renewal, of which the next income step may hold some.
    UtcTime GroundedFrom;
    UtcTime GroundedUntil;
};
void Describe(DataBase::Columns<AirlinesBusinessDataTable>& columns);

struct AirlinesRegionsDataTable {
    static constexpr const char* TableName = "AIRLINES_REGIONS_TABLE";

    int Id = 0;
    int OwnerId = 0;
    std::string Name;
    /// Hubs signed and flights launched.
    int HubLevel = 0;
    int FlightLevel = 0;
    /// When the signing and the preparation end.
    UtcTime HubTime = {};
    UtcTime FlightTime = {};
    bool IsFlightInProgress = false;
    bool IsHubInProgress = false;
};
void Describe(DataBase::Columns<AirlinesRegionsDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
