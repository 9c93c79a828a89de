/*
 * Maps the ID and the textual price of an owned retro car to its table in the save.
 */
#include "possessions/retro_cars/OwnedRetroCarsTable.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<OwnedRetroCarsTable>& columns) {
    using Row = OwnedRetroCarsTable;
    columns.Table("OWNED_RETRO_CARS_TABLE");
    columns.GivenKey("ID", &Row::ID);
    columns("PRICE", &Row::Price);
}

}  // namespace Korvane::Tessivar::DataBase
