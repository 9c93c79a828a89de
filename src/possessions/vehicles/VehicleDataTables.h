#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// A car that the player owns.
struct OwnedCarsDataTable {
    int Id = 0;
    std::string Title;
    double Price = 0;
    int Level = 0;
    std::string ImageName;
    std::string MotorType;
    std::string DesignType;
    double MoneySpentOnIt = 0;
};
void Describe(Columns<OwnedCarsDataTable>& columns);

/// An aircraft that the player owns.
struct OwnedAircraftsDataTable {
    int Id = 0;
    std::string Title;
    double Price = 0;
    std::string ImageName;
    std::string Team;
    std::string DesignType;
    double MoneySpentOnIt = 0;
};
void Describe(Columns<OwnedAircraftsDataTable>& columns);

/// A yacht that the player owns.
struct OwnedBoatsDataTable {
    int Id = 0;
    std::string Title;
    double Price = 0;
    std::string ImageName;
    std::string Team;
    std::string DesignType;
    double MoneySpentOnIt = 0;
    int IslandId = 0;
};
void Describe(Columns<OwnedBoatsDataTable>& columns);

/// A car as the first saves kept it.
struct PurchasedCarsDataTable {
    std::string Title;
    double Price = 0;
    int Level = 0;
    std::string ImageName;
};
void Describe(Columns<PurchasedCarsDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
