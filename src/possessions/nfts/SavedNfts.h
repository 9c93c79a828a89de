#pragma once

#include "possessions/nfts/NFTInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The two collections of NFTs, owned or not, as the save file keeps them. `Items` changes them.
struct SavedNfts {
    static inline Records<NFTInfo> NftCollection1;
    static inline Records<NFTInfo> NftCollection2;

    /// In one commit: writes the NFT as bought or sold, and moves its price out of or into the player's holding
    /// of its coin. False when it is so already, the holding is too small, or the file refused.
    static bool Exchange(DataBase::DatabaseService& database, const std::shared_ptr<NFTInfo>& nft, bool isBought);
};

}  // namespace Korvane::Tessivar::Game
