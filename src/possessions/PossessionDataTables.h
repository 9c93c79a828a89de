/*
 * Holds the plain rows of four possession tables, one struct to a table, each with a Describe that
 * ties its members to columns. A member added to a struct reaches its table only once that
 * Describe names a column for it.
 */
#pragma once

#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

// Declaring the template is enough here, as Describe takes it by reference.
template <class Row>
class Columns;

// Tables with a row for everything that there is, owned or not.

struct CollectionsDataTable {
    int Id = 0;
    std::string Type;
    std::string TitleRu;
    std::string TitleEn;
    double Price = 0;
    bool IsOwned = false;
    std::string ImageName;
    std::string TitleKey;
};
void Describe(Columns<CollectionsDataTable>& columns);

struct IslandsDataTable {
    int Id = 0;
    std::string TitleRu;
    std::string TitleEn;
    double Price = 0;
    bool IsOwned = false;
    std::string ImageName;
    std::string DescRu;
    std::string DescEn;
    std::string TitleKey;
    std::string DescKey;
    // Starts out true, unlike the IsOwned flags, so an island counts as purchasable unless its row
    // says otherwise.
    bool CanBeBought = true;
};
void Describe(Columns<IslandsDataTable>& columns);

struct InsigniaDataTable {
    int Id = 0;
    int Code = 0;
    std::string Title;
    std::string DescRu;
    std::string DescEn;
    std::string ImageName;
    bool IsOwned = false;
    int Slot = -1;
    std::string DescKey;
};
void Describe(Columns<InsigniaDataTable>& columns);

struct NFTDataTable {
    int Id = 0;
    std::string Title;
    std::string CollectionName;
    std::string PaymentType;
    double Price = 0;
    std::string ImageName;
    bool IsOwned = false;
};
void Describe(Columns<NFTDataTable>& columns);

}  // namespace Korvane::Tessivar::DataBase
