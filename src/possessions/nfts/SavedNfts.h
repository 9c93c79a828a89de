#pragma once

#include "possessions/nfts/NFTInfo.h"

namespace Korvane::Tessivar::Game {

/// The two collections of NFTs, owned or not, as the save file keeps them.
// TODO(possessions): load them.
struct SavedNfts {
    static inline Records<NFTInfo> NftCollection1;
    static inline Records<NFTInfo> NftCollection2;
};

}  // namespace Korvane::Tessivar::Game
