/*
 * Keeps the NFT rows of the save file and two in-memory lists built from them. Seeding copies both
 * catalogues into the table while it is empty, loading turns the rows of each collection into
 * shared records, and release empties the lists. The registration near the end hands these steps
 * to the save system. Exchange then trades on the loaded records, so it refuses everything until a
 * load has filled the lists.
 */
#include "possessions/nfts/SavedNfts.h"

#include <stdexcept>

#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "possessions/OwnedFlag.h"
#include "possessions/PossessionDataTables.h"
#include "save/Connection.h"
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
    // One row of either collection is enough to skip both catalogues, so a second run adds no
    // duplicates.
    if (connection.Finds("SELECT 1 FROM NFT_TABLE")) return;
    AddNFTToDB(connection, Settings::nftContainer1->Items);
    AddNFTToDB(connection, Settings::nftContainer2->Items);
}

Records<NFTInfo> LoadNFT(DatabaseService& database, const char* collection, const NFTValuesContainer& catalogue) {
    const auto build = [&catalogue](const NFTDataTable& row) {
        // The row stores the coin as text. A name that matches no Currency throws, rather than
        // pricing the NFT in a default coin.
        const std::optional<Currency> currency = ParseEnum<Currency>(row.PaymentType);
        if (!currency) throw std::runtime_error("no coin is called " + row.PaymentType);
        auto nft = std::make_shared<NFTInfo>();
        nft->Id = row.Id;
        nft->Name = row.Title;
        nft->Collection = row.CollectionName;
        nft->Currency = *currency;
        nft->PriceInCryptocurrency = row.Price;
        nft->ImageName = row.ImageName;
        // The catalogue is matched by picture, not by id. Its price steps in only for a stored
        // price of zero or less: a row with 0 and a catalogue price of 2.5 gives 2.5, while a row
        // with 3 keeps 3.
        if (const auto entry = FindRecord(catalogue.Items, &NFTInfo::Image, row.ImageName)) {
            nft->Image = row.ImageName;
            if (row.Price <= 0) nft->PriceInCryptocurrency = entry->PriceInCryptocurrency;
        }
        nft->IsBought = row.IsOwned;
        return nft;
    };
    // The order follows the stored price, not the catalogue price that may replace it in the
    // record; ID settles ties.
    return BuildEach(database.Query<NFTDataTable>(
                         "SELECT * FROM NFT_TABLE WHERE COLLECTION_NAME = ? ORDER BY PRICE, ID", collection),
                     build);
}

void Load(DatabaseService& database) {
    SavedNfts::NftCollection1 = LoadNFT(database, NFTInfo::FirstCollection, *Settings::nftContainer1);
    SavedNfts::NftCollection2 = LoadNFT(database, NFTInfo::SecondCollection, *Settings::nftContainer2);
}

void Release() {
    SavedNfts::NftCollection1.clear();
    SavedNfts::NftCollection2.clear();
}

// The rows stay and only lose their owner, so the seed still finds a filled table afterwards.
void ClearNFTs(DatabaseService& database) {
    database.ExecuteCommand("UPDATE NFT_TABLE SET IS_OWNED = 0");
}

const SavedFeature::Registered saved({.name = "nfts",
                                      .keptTables = {"NFT_TABLE"},
                                      .keyColumn = "IMAGE_NAME",
                                      .seed = AddCollectionsToDB,
                                      .load = Load,
                                      .release = Release,
                                      .wipe = ClearNFTs});

}  // namespace

bool SavedNfts::Exchange(DatabaseService& database, const std::shared_ptr<NFTInfo>& nft, bool isBought) {
    if (!Holds(NftCollection1, nft) && !Holds(NftCollection2, nft)) return false;
    // The ownership write is handed to the coin manager together with the payment. It captures
    // locals by reference, so it must run before the call returns and must not be kept.
    const auto write = [&] { return SaveOwnedFlag<NFTDataTable>(database, nft, &NFTInfo::IsBought, isBought); };
    CryptocurrencyManager& coins = BalanceCounter::Instance->GetCryptoManager();
    return isBought ? coins.SpendLots(nft->Currency, nft->PriceInCryptocurrency, write)
                    : coins.ReceiveLots(nft->Currency, nft->PriceInCryptocurrency, write);
}

}  // namespace Korvane::Tessivar::Game
