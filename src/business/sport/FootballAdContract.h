#pragma once

#include <string>

#include "core/config/Catalogue.h"
#include "engine/time/Instant.h"
#include "save/Columns.h"

namespace Korvane::Tessivar::Game {

/// What an advertiser offers to the clubs of a sport.
struct FootballAdContract {
    /// The position in the sport's catalogue.
    int Id = -1;
    /// The advertiser; ties a saved row to its catalogue contract.
    std::string Name;
    /// The name of a picture.
    std::string Logo;
    /// Club rating needed to conclude it.
    int MinLevel = 0;
    /// Hours that a conclusion lasts.
    int Duration = 0;
    /// Money per hour while it runs.
    double Payment = 0;

    int Hours(bool isExtended) const;
};
void Describe(Fields<FootballAdContract>& fields);

/// A contract that runs. Its row goes when it ends.
struct FootballAdContractsDataTable {
    int Id = 0;
    std::string Title;
    /// Only kept: the catalogue says what is paid.
    double Payment = 0;
    UtcTime ExpireTime;
    int OwnerId = 0;
};
void Describe(DataBase::Columns<FootballAdContractsDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
