/*
 * Maps the saved fields of a collection to the columns of its table, with the id as the key. The
 * row holds the name of its trend rather than a position, so reordering the catalogue leaves it
 * valid, while renaming a trend does not.
 */
#include "business/clothing/ClothingCollectionDataTable.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<ClothingCollectionDataTable>& columns) {
    using Row = ClothingCollectionDataTable;
    columns.Table("CLOTHING_COLLECTIONS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("OWNER_ID", &Row::OwnerId);
    columns("COLLECTION_SLOT", &Row::Slot);
    columns("NAME", &Row::Name);
    columns("COLLECTION_BUDGET", &Row::CollectionBudget);
    columns("COLLECTION_BUDGET_MIN", &Row::CollectionBudgetMin);
    columns("COLLECTION_BUDGET_MAX", &Row::CollectionBudgetMax);
    columns.Fraction("COLLECTION_INCOME_MULT", &Row::CollectionMult);
    columns("COLLECTION_TIME", &Row::CollectionTime);
}

}  // namespace Korvane::Tessivar::DataBase
