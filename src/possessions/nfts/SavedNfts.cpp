#include "possessions/nfts/SavedNfts.h"

#include "core/config/EnumNames.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void AddNFTToDB(Connection& connection, const Records<NFTInfo>& items) {
    NumberFromOne(items);
    for (const auto& item : items) {
        connection.Run(
            "INSERT INTO NFT_TABLE (TITLE, COLLECTION_NAME, PAYMENT_TYPE, PRICE, IMAGE_NAME, IS_OWNED) "
            "VALUES (?, ?, ?, ?, ?, 0)",
            item->Name, item->Collection, NameOf(item->Currency), Money(item->PriceInCryptocurrency), item->Image);
    }
}

void AddCollectionsToDB(Connection& connection) {
    AddNFTToDB(connection, Settings::nftContainer1->Items);
    AddNFTToDB(connection, Settings::nftContainer2->Items);
}

void Release() {
    SavedNfts::NftCollection1.clear();
    SavedNfts::NftCollection2.clear();
}

void ClearNFTs(DatabaseService& database) {
    database.ExecuteCommand("UPDATE NFT_TABLE SET IS_OWNED = 0");
}

const SavedFeature::Registered saved(
    {.name = "nfts", .keptTables = {"NFT_TABLE"}, .seed = AddCollectionsToDB, .release = Release, .wipe = ClearNFTs});

}  // namespace

}  // namespace Korvane::Tessivar::Game
