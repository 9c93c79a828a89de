/*
 * Names the columns a super business is saved under and works out how long the build from its
 * present stage takes.
 */
#include "business/super/SuperBusinessesDataTable.h"

#include "business/super/SuperBusinessValues.h"

namespace Korvane::Tessivar::Game {

void Describe(DataBase::Columns<SuperBusinessesDataTable>& columns) {
    using Row = SuperBusinessesDataTable;
    DescribeBusiness(columns, "SUPER_BUSINESSES_TABLE");
    DescribeBooster(columns);
    DescribeRegularTax(columns);
    DescribeUpgrade(columns);
    columns("TYPE", &Row::Type);
    columns("STAGE", &Row::Stage);
    columns("PROFIT", &Row::Profit);
    columns("IS_BOOSTED", &Row::IsBoosted);
}

TimeSpan SuperBusinessesDataTable::UpgradeDuration() const {
    for (const SuperBusinessValues& values : SuperBusinessValues::All()) {
        // The row knows its kind only by the saved number, so that is what is matched: a space
        // agency at stage 2 gets 720 minutes. A number that no kind has falls through to zero
        // instead of throwing.
        if (values.rowType == Type) return TimeSpan::FromMinutes(values.BuildFrom(Stage).minutes);
    }
    return TimeSpan::Zero();
}

}  // namespace Korvane::Tessivar::Game
