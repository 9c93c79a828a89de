#pragma once

#include "possessions/collections/CollectionItemInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The collectors' items, owned or not, as the save file keeps them: the cheapest first. `Items` changes them.
struct SavedCollections {
    static inline Records<CollectionItemInfo> Paintings;
    static inline Records<CollectionItemInfo> UniqueItems;
    static inline Records<CollectionItemInfo> Coins;
    static inline Records<CollectionItemInfo> Jewelry;
    static inline Records<CollectionItemInfo> Stamps;

    /// Empty for a number that is no kind.
    static const Records<CollectionItemInfo>& Of(ItemType type);
    /// The item follows once its row is committed. False when it is so already, or the file refused.
    static bool SetBought(DataBase::DatabaseService& database, const std::shared_ptr<CollectionItemInfo>& item,
                          bool isBought);
};

}  // namespace Korvane::Tessivar::Game
