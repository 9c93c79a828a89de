#pragma once

#include "possessions/CarInfo.h"
#include "possessions/CollectionItemInfo.h"
#include "possessions/InsigniaInfo.h"
#include "possessions/IslandInfo.h"
#include "possessions/NFTInfo.h"
#include "possessions/RetroCarInfo.h"
#include "possessions/TransportInfo.h"

namespace Korvane::Tessivar::Game {

/// The catalogues of possessions. Those of collection items, insignias and NFTs only seed the save file; the game then
/// plays with the records read from there.
class ItemsContainer {
public:
    CarValuesContainer carValuesContainer;
    TransportValuesContainer aircraftValuesContainer;
    TransportValuesContainer yachtValuesContainer;
    CollectionItemValuesContainer coinsValuesContainer;
    CollectionItemValuesContainer paintingsContainer;
    CollectionItemValuesContainer uniqueItemsContainer;
    CollectionItemValuesContainer jewelryContainer;
    CollectionItemValuesContainer stampsContainer;
    InsigniaValuesContainer insigniaContainer;
    NFTValuesContainer nftContainer1;
    NFTValuesContainer nftContainer2;
    IslandValuesContainer islandsContainer;
    RetroCarsValuesContainer retroCarsContainer;

    /// New lists of the catalogue's records.
    std::vector<std::shared_ptr<CarInfo>> GetCars() const { return carValuesContainer.GetItemsList(); }
    std::vector<std::shared_ptr<TransportInfo>> GetAircrafts() const { return aircraftValuesContainer.GetItemsList(); }
    std::vector<std::shared_ptr<TransportInfo>> GetYachts() const { return yachtValuesContainer.GetItemsList(); }
    std::vector<std::shared_ptr<IslandInfo>> GetIslandValues() const { return islandsContainer.GetItemsList(); }

    /// The lists that the save file has loaded.
    const std::vector<std::shared_ptr<CollectionItemInfo>>& GetCoins() const;
    const std::vector<std::shared_ptr<CollectionItemInfo>>& GetPaintings() const;
    const std::vector<std::shared_ptr<CollectionItemInfo>>& GetUniqueItems() const;
    const std::vector<std::shared_ptr<CollectionItemInfo>>& GetJewelery() const;
    const std::vector<std::shared_ptr<CollectionItemInfo>>& GetStamps() const;
    const std::vector<std::shared_ptr<InsigniaInfo>>& GetInsigniaValues() const;
    const std::vector<std::shared_ptr<NFTInfo>>& GetNFT1Values() const;
    const std::vector<std::shared_ptr<NFTInfo>>& GetNFT2Values() const;

    /// The catalogue's list itself.
    const std::vector<std::shared_ptr<RetroCarInfo>>& GetRetroCarsValues() const { return retroCarsContainer.Cars(); }
};

}  // namespace Korvane::Tessivar::Game
