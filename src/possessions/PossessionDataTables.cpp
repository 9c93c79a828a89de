/*
 * Ties the row structs of the possessions to the save file: each Describe names a table, its key
 * and the column behind each member. SaveOwnedFlag takes the table name from such a description
 * but writes IS_OWNED and ID literally, so renaming either column means changing both places.
 */
#include "possessions/PossessionDataTables.h"

#include "save/Columns.h"

namespace Korvane::Tessivar::DataBase {

void Describe(Columns<CollectionsDataTable>& columns) {
    using Row = CollectionsDataTable;
    columns.Table("COLLECTIONS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TYPE", &Row::Type);
    columns("TITLE_RU", &Row::TitleRu);
    columns("TITLE_EN", &Row::TitleEn);
    columns("PRICE", &Row::Price);
    columns("IS_OWNED", &Row::IsOwned);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("TITLE_KEY", &Row::TitleKey);
}

void Describe(Columns<IslandsDataTable>& columns) {
    using Row = IslandsDataTable;
    columns.Table("ISLANDS_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE_RU", &Row::TitleRu);
    columns("TITLE_EN", &Row::TitleEn);
    columns("PRICE", &Row::Price);
    columns("IS_OWNED", &Row::IsOwned);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("DESC_RU", &Row::DescRu);
    columns("DESC_EN", &Row::DescEn);
    columns("TITLE_KEY", &Row::TitleKey);
    columns("DESC_KEY", &Row::DescKey);
    columns("CAN_BE_BOUGHT", &Row::CanBeBought);
}

void Describe(Columns<InsigniaDataTable>& columns) {
    using Row = InsigniaDataTable;
    columns.Table("INSIGNIA_TABLE");
    // SaveOwnedFlag looks for the row by the column ID, not by CODE, so the two numbers must not
    // be mixed up.
    columns.Key("ID", &Row::Id);
    columns("CODE", &Row::Code);
    columns("TITLE", &Row::Title);
    columns("DESC_RU", &Row::DescRu);
    columns("DESC_EN", &Row::DescEn);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("IS_OWNED", &Row::IsOwned);
    columns("SLOT", &Row::Slot);
    columns("DESC_KEY", &Row::DescKey);
}

// The title has a single column here, without the RU, EN and KEY variants that collections and
// islands have.
void Describe(Columns<NFTDataTable>& columns) {
    using Row = NFTDataTable;
    columns.Table("NFT_TABLE");
    columns.Key("ID", &Row::Id);
    columns("TITLE", &Row::Title);
    columns("COLLECTION_NAME", &Row::CollectionName);
    columns("PAYMENT_TYPE", &Row::PaymentType);
    columns("PRICE", &Row::Price);
    columns("IMAGE_NAME", &Row::ImageName);
    columns("IS_OWNED", &Row::IsOwned);
}

}  // namespace Korvane::Tessivar::DataBase
