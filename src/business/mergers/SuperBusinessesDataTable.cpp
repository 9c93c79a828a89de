/*
 * Pairs each column of the table for super businesses with the row member that belongs to it, `Id`
 * being the key.
 */
#include "business/mergers/SuperBusinessesDataTable.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<SuperBusinessesDataTable>& columns) {
    using Row = SuperBusinessesDataTable;
    // The names are plain strings that the compiler cannot check against the members: renaming a
    // member leaves its column as it was, and a new member needs a line of its own here.
    columns.Table("SUPER_BUSINESSES_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("TYPE", &Row::Type);
    columns("STAGE", &Row::Stage);
    columns("PROFIT", &Row::Profit);
    columns("CAPITALIZATION", &Row::Capitalization);
    columns("IS_UPDATING", &Row::IsUpdating);
    columns("IS_BOOSTED", &Row::IsBoosted);
    columns("TIME_LEFT", &Row::TimeLeft);
    columns("BOOSTER_TIME_LEFT", &Row::BoosterTimeLeft);
    columns("IS_BOOSTER_ACTIVE", &Row::IsBoosterActive);
    columns("ALL_TIME_EARNINGS", &Row::AllTimeEarnings);
    columns("LAST_TAX_UPDATE", &Row::LastTaxUpdate);
    columns("TAX_PAID", &Row::TaxPaid);
    columns("INSURANCE_TYPE", &Row::InsuranceType);
    columns("TAX_TO_PAY", &Row::TaxToPay);
    columns("OPEN_TIME", &Row::OpenTime);
}

}  // namespace Korvane::Tessivar::DataBase
