#include "business/sport/FootballAdContract.h"

#include "business/sport/FootballParameters.h"

namespace Korvane::Tessivar::Game {

int FootballAdContract::Hours(bool isExtended) const {
    return isExtended ? Duration * FootballParameters::EXTENSION_FACTOR : Duration;
}

void Describe(DataBase::Columns<FootballAdContractsDataTable>& columns) {
    using Row = FootballAdContractsDataTable;
    columns.Table("FOOTBALL_AD_CONTRACTS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("PAYMENT", &Row::Payment);
    columns.LocalTicks("TIME_LEFT", &Row::ExpireTime).OrTimeLeft();
    columns("OWNER_ID", &Row::OwnerId);
}

}  // namespace Korvane::Tessivar::Game
