#pragma once

#include <memory>
#include <string_view>

#include "engine/base/Event.h"
#include "possessions/collections/CollectionItemInfo.h"
#include "possessions/insignias/InsigniaInfo.h"
#include "possessions/islands/IslandInfo.h"
#include "possessions/nfts/NFTInfo.h"
#include "possessions/retro_cars/RetroCarInfo.h"
#include "possessions/vehicles/AircraftInfo.h"
#include "possessions/vehicles/CarInfo.h"
#include "possessions/vehicles/YachtInfo.h"

namespace Korvane::Tessivar::Game {

/// The player's possessions: what there is, what it is worth, and the only way in which it comes and goes. The lists
/// are those of the loaded save, so they hold new records after `LoadedGame::OnReplaced`; the old ones are refused.
///
/// Every operation checks for itself that it is possible, and returns whether it took place. Each may be a part of
/// somebody else's commit; lists and events then follow after that:
///
///     economy.Receive(money, [&] { return items.GrantCar("car_solano_gt") && MarkRewardTaken(); });
class Items {
public:
    static Items& Instance();

    /// Something came, went, moved or was placed.
    Event<> OnItemsChanged;
    // These follow `OnItemsChanged`, and only for what the player traded: not for what is granted or taken.
    Event<const std::shared_ptr<CarInfo>&> OnCarBought;
    Event<const std::shared_ptr<AircraftInfo>&> OnAircraftBought;
    Event<const std::shared_ptr<YachtInfo>&> OnYachtBought;
    Event<const std::shared_ptr<RetroCarInfo>&> OnRetroCarBought;
    /// Bought.
    Event<const std::shared_ptr<CollectionItemInfo>&> OnCollectionItemChanged;
    /// Bought or sold.
    Event<const std::shared_ptr<IslandInfo>&> OnIslandInfoChanged;
    Event<const std::shared_ptr<NFTInfo>&> OnNFTItemChanged;

    // What is owned, in the order in which it came.

    const Records<CarInfo>& GetOwnedCars() const;
    const Records<AircraftInfo>& GetOwnedAircrafts() const;
    const Records<YachtInfo>& GetAllYachts() const;
    const Records<RetroCarInfo>& GetOwnedRetroCars() const;
    /// The vehicles that the profile shows: none before one is chosen and after it is sold.
    std::shared_ptr<CarInfo> GetPrimaryCar() const;
    std::shared_ptr<AircraftInfo> GetPrimaryAircraft() const;

    // What there is, owned or not.

    /// The cheapest first; empty for a number that is no kind.
    const Records<CollectionItemInfo>& GetItems(ItemType type) const;
    /// The first collection for 0, else the second; the cheapest first.
    const Records<NFTInfo>& GetNFTInfos(int collection) const;
    const Records<IslandInfo>& GetIslandInfos() const;
    const Records<InsigniaInfo>& GetInsigniaInfos() const;

    // Counts and values of what is owned. Vehicles count at what was paid, the rest at its price: nothing at what its
    // sale would bring.

    /// The five collections and the retro cars.
    int GetCollectionItemCount() const;
    /// The five collections, the retro cars and the islands.
    double GetCollectionItemTotalPrice() const;
    int GetNFTItemCount() const;
    /// At the prices that their coins have now.
    double GetNFTItemPrice() const;
    int GetIslandCount() const;
    double GetIslandPrice() const;
    /// Cars, yachts and aircraft.
    double GetTransportPrice() const;
    /// What the possessions add to the net worth.
    double GetTotalPrice() const { return GetTransportPrice() + GetCollectionItemTotalPrice() + GetNFTItemPrice(); }

    // Trade.

    /// The options are keys of `VehicleOptions`.
    bool BuyCar(const CarInfo& entry, std::string_view engineType, std::string_view equipmentType);
    bool BuyAircraft(const TransportInfo& entry, bool hasTeam, bool isPremium);
    /// At an owned island, or without one in the public harbor.
    bool BuyYacht(const TransportInfo& entry, bool hasTeam, bool isPremium, const std::shared_ptr<IslandInfo>& island);
    bool BuyIsland(std::shared_ptr<IslandInfo> island);
    bool BuyCollectionItem(std::shared_ptr<CollectionItemInfo> item);
    bool BuyRetroCar(std::shared_ptr<RetroCarInfo> car);
    /// With lots of its coin.
    bool BuyNFT(std::shared_ptr<NFTInfo> nft);

    bool SellCar(std::shared_ptr<CarInfo> car);
    bool SellAircraft(std::shared_ptr<AircraftInfo> aircraft);
    bool SellYacht(std::shared_ptr<YachtInfo> yacht);
    /// Its yachts move to the public harbor.
    bool SellIsland(std::shared_ptr<IslandInfo> island);
    bool SellCollectionItem(std::shared_ptr<CollectionItemInfo> item);
    bool SellRetroCar(std::shared_ptr<RetroCarInfo> car);
    /// For as many lots as it cost.
    bool SellNFT(std::shared_ptr<NFTInfo> nft);

    // Gifts and losses: no money moves.

    /// The catalogue's vehicle of this picture name, with every option. It counts at its plain price.
    bool GrantCar(std::string_view imageName);
    bool GrantAircraft(std::string_view imageName);
    bool GrantYacht(std::string_view imageName);
    /// The island of this name key. Also true when the player has it already.
    bool GrantIsland(std::string_view nameId);
    /// A new record of the giver's own making; it gets its id after the commit.
    bool AddCar(const std::shared_ptr<CarInfo>& car);
    bool AddAircraft(const std::shared_ptr<AircraftInfo>& aircraft);
    bool AddYacht(const std::shared_ptr<YachtInfo>& yacht);
    bool RemoveCar(std::shared_ptr<CarInfo> car);
    bool RemoveAircraft(std::shared_ptr<AircraftInfo> aircraft);
    bool RemoveYacht(std::shared_ptr<YachtInfo> yacht);

    // What the player arranges.

    /// To the owned island of that id, or to `YachtInfo::PublicHarbor`.
    bool UpdateYachtHarbor(const std::shared_ptr<YachtInfo>& yacht, int newHarbor);
    bool SetPrimaryCar(const std::shared_ptr<CarInfo>& car);
    bool SetPrimaryAircraft(const std::shared_ptr<AircraftInfo>& aircraft);
    /// While its condition holds.
    bool ReceiveInsignia(const std::shared_ptr<InsigniaInfo>& insignia);
    /// Puts an owned insignia into a slot of the profile, which any other leaves; `InsigniaInfo::NoSlot` takes it out.
    bool SetInsigniaSlot(const std::shared_ptr<InsigniaInfo>& insignia, int slot);

private:
    Items() = default;

    /// Passes on whether a row was written, and has that announced after its commit.
    bool Changed(bool isWritten);
    bool IsOwnIsland(const std::shared_ptr<IslandInfo>& island) const;
};

}  // namespace Korvane::Tessivar::Game
