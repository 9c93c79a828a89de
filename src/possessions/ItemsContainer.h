#pragma once

#include "possessions/collections/SavedCollections.h"
#include "possessions/insignias/SavedInsignias.h"
#include "possessions/islands/IslandInfo.h"
#include "possessions/nfts/SavedNfts.h"
#include "possessions/retro_cars/RetroCarInfo.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/vehicles/TransportInfo.h"

namespace Korvane::Tessivar::Game {

/// All possessions in one place, for what looks at every kind. A single kind is reached through its own folder.
struct ItemsContainer {
    // New lists of the catalogues' records.
    static Records<CarInfo> GetCars() { return Settings::carValuesContainer->GetItemsList(); }
    static Records<TransportInfo> GetAircrafts() { return Settings::aircraftValuesContainer->GetItemsList(); }
    static Records<TransportInfo> GetYachts() { return Settings::yachtValuesContainer->GetItemsList(); }
    static Records<IslandInfo> GetIslandValues() { return Settings::islandsContainer->GetItemsList(); }

    // The lists that were loaded from the save file; their catalogues only seed it.
    static const Records<CollectionItemInfo>& GetPaintings() { return SavedCollections::Paintings; }
    static const Records<CollectionItemInfo>& GetUniqueItems() { return SavedCollections::UniqueItems; }
    static const Records<CollectionItemInfo>& GetCoins() { return SavedCollections::Coins; }
    static const Records<CollectionItemInfo>& GetJewelry() { return SavedCollections::Jewelry; }
    static const Records<CollectionItemInfo>& GetStamps() { return SavedCollections::Stamps; }
    static const Records<InsigniaInfo>& GetInsigniaValues() { return SavedInsignias::Insignias; }
    static const Records<NFTInfo>& GetNFT1Values() { return SavedNfts::NftCollection1; }
    static const Records<NFTInfo>& GetNFT2Values() { return SavedNfts::NftCollection2; }

    /// The catalogue's list itself.
    static const Records<RetroCarInfo>& GetRetroCarsValues() { return Settings::retroCarsContainer->Cars(); }
};

}  // namespace Korvane::Tessivar::Game
