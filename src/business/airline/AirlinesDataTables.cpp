#include "business/airline/AirlinesDataTables.h"

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<AirlinesBusinessDataTable>& columns) {
    using Row = AirlinesBusinessDataTable;
    DescribeBusiness(columns, "AIRLINES_TABLE");
    DescribeBooster(columns);
    columns.JsonList("FLEET", &Row::Fleet);
    columns("PROFIT", &Row::Profit);
    columns.LocalTicks("FLEET_SERVICE_TIME", &Row::ServiceTime);
    columns("HAS_INTERNATIONAL_LICENSE", &Row::HasInternationalLicense);
}

void Describe(DataBase::Columns<AirlinesRegionsDataTable>& columns) {
    using Row = AirlinesRegionsDataTable;
    columns.Table(Row::TableName);
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("NAME", &Row::Name);
    columns("HUB_LEVEL", &Row::HubLevel);
    columns("FLIGHT_LEVEL", &Row::FlightLevel);
    columns.UtcTicks("HUB_TIME", &Row::HubTime);
    columns.UtcTicks("FLIGHT_TIME", &Row::FlightTime);
    columns("FLIGHT_IN_PROGRESS", &Row::IsFlightInProgress);
    columns("HUB_IN_PROGRESS", &Row::IsHubInProgress);
}

}  // namespace Korvane::Tessivar::Game
