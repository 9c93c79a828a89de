/*
 * Ties the members of the vehicle rows to the columns of their tables in the save. The texts are
 * the names under which the data is stored, so changing one here cuts the row off from what
 * existing saves hold under the old name.
 */
#include "possessions/vehicles/VehicleDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<OwnedCarsDataTable>& columns) {
    using Row = OwnedCarsDataTable;
    columns.Table("OWNED_CARS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("LEVEL", &Row::Level);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("MOTOR_TYPE", &Row::MotorType);
    columns("DESIGN_TYPE", &Row::DesignType);
    columns("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
}

// Has a crew in TEAM where a car has LEVEL and MOTOR_TYPE.
void Describe(Columns<OwnedAircraftsDataTable>& columns) {
    using Row = OwnedAircraftsDataTable;
    columns.Table("OWNED_AIRCRAFTS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TEAM", &Row::Team);
    columns("DESIGN_TYPE", &Row::DesignType);
    columns("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
}

void Describe(Columns<OwnedBoatsDataTable>& columns) {
    using Row = OwnedBoatsDataTable;
    columns.Table("OWNED_BOATS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TEAM", &Row::Team);
    columns("DESIGN_TYPE", &Row::DesignType);
    columns("MONEY_SPENT_ON_IT", &Row::MoneySpentOnIt);
    // A fresh row holds 0 here, which is not the public harbor: YachtInfo gives that as -1.
    columns("ISLAND_ID", &Row::IslandId);
}

// Declares no key, as the row has no Id to tell two equal cars apart.
void Describe(Columns<PurchasedCarsDataTable>& columns) {
    using Row = PurchasedCarsDataTable;
    columns.Table("PURCHASED_CARS_TABLE");
    columns("TITLE", &Row::Title);
    columns("PRICE", &Row::Price);
    columns("LEVEL", &Row::Level);
    columns("IMAGE_NAME", &Row::ImageName);
}

}  // namespace Korvane::Tessivar::DataBase
