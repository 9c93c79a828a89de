#pragma once

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

// The parts of the migration that hold the rows of an old file against the designer's catalogues. Each names only the
// columns that the file has at its step.

/// 6 to 7.
void NameStockPictures(Connection& connection);
/// 11 to 12: collection items, islands, insignias and IT projects get the keys of their texts.
void AddTextKeys(Connection& connection);
/// 12 to 13: a row that differs from its entry in price, place or picture takes the entry's, one that is neither owned
/// nor for sale goes, and entries for sale that have no row get one.
void MatchBuildings(Connection& connection);
/// 15 to 16: whether and when each building is for sale; the buildings of the New Year.
void FlagBuildings(Connection& connection);
/// 16 to 17.
void AddBundleBuilding(Connection& connection);
/// 17 to 18.
void AddLaterBuildings(Connection& connection);

}  // namespace Korvane::Tessivar::DataBase
