#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// A classic car that the player owns.
struct OwnedRetroCarsTable {
    int ID = 0;
    std::string Price;
};
void Describe(Columns<OwnedRetroCarsTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
