/*
 * Holds one collection of a brand as a flat row of plain values, zero or empty until set, and
 * declares the `Describe` that tells a `Columns` object about its fields.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

template <class Row>
class Columns;

/// A collection of a clothing brand.
struct ClothingCollectionDataTable {
    int Id = 0;
    int OwnerId = 0;
    int Slot = 0;
    std::string Name;
    double CollectionBudget = 0;
    double CollectionBudgetMin = 0;
    double CollectionBudgetMax = 0;
    double CollectionMult = 0;
    std::int64_t CollectionTime = 0;
};
void Describe(Columns<ClothingCollectionDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
