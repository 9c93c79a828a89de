#pragma once

#include "possessions/collections/CollectionItemInfo.h"

namespace Korvane::Tessivar::Game {

/// The collectors' items, owned or not, as the save file keeps them.
// TODO(possessions): load them.
struct SavedCollections {
    static inline Records<CollectionItemInfo> Paintings;
    static inline Records<CollectionItemInfo> UniqueItems;
    static inline Records<CollectionItemInfo> Coins;
    static inline Records<CollectionItemInfo> Jewelry;
    static inline Records<CollectionItemInfo> Stamps;
};

}  // namespace Korvane::Tessivar::Game
