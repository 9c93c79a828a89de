/*
 * Carries out changes to the player's possessions, alone or together with a payment. A purchase
 * for money gives Economy().Buy a callback that writes the goods, and a sale does the same with
 * Receive; these callbacks end in Changed, which passes on whether the write succeeded. NFT trades
 * leave the economy out and go through SavedNfts::Exchange. Events, badges and messages are handed
 * to AfterCommit, so that they follow the finished change. The reading methods keep no copies:
 * they return, search or sum up the loaded lists of the Saved classes.
 */
#include "possessions/Items.h"

#include "core/BalanceCounter.h"
#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "engine/base/Log.h"
#include "online/FirebaseService.h"
#include "possessions/ItemsContainer.h"
#include "possessions/islands/SavedIslands.h"
#include "possessions/retro_cars/SavedRetroCars.h"
#include "possessions/vehicles/SavedVehicles.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

namespace {

void Report(const std::string& event) {
    Services::FirebaseService::SendSimpleMessageToAll(event);
}

/// Passes on whether a trade took place; what follows from it runs once money and goods have arrived.
bool Then(bool isDone, std::function<void()> consequences) {
    // The consequences can outlive the caller, so the lambdas given here must hold their records
    // by value. When nothing was done they are dropped unrun.
    if (isDone) Database().AfterCommit(std::move(consequences));
    return isDone;
}

/// A kind that the player has bought is not new any more.
void NoteBought(void (NotifierContainer::*note)()) {
    // Without a notifier container there is no badge to set, but the update is raised all the
    // same.
    if (const auto& badges = Economy().NotifyContainer) std::invoke(note, *badges);
    Economy().OnItemsUpdated.Raise();
}

// The value may be a data member, a member function or a lambda, since std::invoke takes each of
// them. An empty list sums to 0.
template <class Record, class Value>
double Sum(const Records<Record>& records, Value value) {
    double sum = 0;
    for (const auto& record : records)
        sum += std::invoke(value, *record);
    return sum;
}

// True when as many records carry the flag as there are records; an empty list therefore counts as
// complete.
template <class Record>
bool All(const Records<Record>& records, bool Record::* flag) {
    return CountRecords(records, flag) == std::ssize(records);
}

// Returns null for an unknown name after logging it, so a grant can simply fail with false and the
// giver's commit with it.
template <class Record, class Member>
std::shared_ptr<Record> FindGift(const Records<Record>& records, Member member, std::string_view name) {
    auto found = FindRecord(records, member, name);
    if (!found) Log::Error("There is no possession \"" + std::string(name) + "\" to be granted");
    return found;
}

/// A gift has every option, and counts as if it had none.
template <class Transport, class... Harbor>
std::shared_ptr<Transport> MakeGift(const TransportInfo& entry, Harbor... harbor) {
    auto gift = std::make_shared<Transport>(entry, true, true, harbor...);
    // BuyAircraft and BuyYacht charge the MoneySpent that the constructor leaves. A gift
    // overwrites it with the plain price, which is what GetTransportPrice then adds.
    gift->MoneySpent = entry.Price;
    return gift;
}

}  // namespace

Items& Items::Instance() {
    static Items items;
    return items;
}

// Within a purchase or sale this runs inside the goods callback, so its consequences are
// registered before those of the surrounding Then. That is why OnItemsChanged comes ahead of
// events such as OnCarBought.
bool Items::Changed(bool isWritten) {
    return Then(isWritten, [this] {
        Economy().RequestFortuneCheck();
        OnItemsChanged.Raise();
    });
}

const Records<CarInfo>& Items::GetOwnedCars() const {
    return SavedVehicles::OwnedCars;
}
const Records<AircraftInfo>& Items::GetOwnedAircrafts() const {
    return SavedVehicles::OwnedAircrafts;
}
const Records<YachtInfo>& Items::GetAllYachts() const {
    return SavedVehicles::OwnedBoats;
}
const Records<RetroCarInfo>& Items::GetOwnedRetroCars() const {
    return SavedRetroCars::OwnedRetroCars;
}
std::shared_ptr<CarInfo> Items::GetPrimaryCar() const {
    // The stored id is searched among the owned cars at each call. A sold car is no longer found
    // there, so RemoveCar has no need to reset the id.
    return FindRecord(GetOwnedCars(), &CarInfo::Id, Economy().PrimaryCarID);
}
std::shared_ptr<AircraftInfo> Items::GetPrimaryAircraft() const {
    return FindRecord(GetOwnedAircrafts(), &AircraftInfo::Id, Economy().PrimaryAircraftID);
}
const Records<CollectionItemInfo>& Items::GetItems(ItemType type) const {
    return SavedCollections::Of(type);
}
const Records<NFTInfo>& Items::GetNFTInfos(int collection) const {
    return collection == 0 ? SavedNfts::NftCollection1 : SavedNfts::NftCollection2;
}
const Records<IslandInfo>& Items::GetIslandInfos() const {
    return SavedIslands::Islands;
}
const Records<InsigniaInfo>& Items::GetInsigniaInfos() const {
    return SavedInsignias::Insignias;
}

// Counts and values.

int Items::GetCollectionItemCount() const {
    // Retro cars have a list of owned ones only, so its size is the count; the other kinds list
    // everything and need the IsBought flag.
    int count = static_cast<int>(GetOwnedRetroCars().size());
    for (const auto& [type, name] : EnumNames(ItemType{}))
        count += CountRecords(GetItems(type), &CollectionItemInfo::IsBought);
    return count;
}

double Items::GetCollectionItemTotalPrice() const {
    double sum = 0;
    for (const auto& [type, name] : EnumNames(ItemType{}))
        sum += Sum(GetItems(type), [](const CollectionItemInfo& item) { return item.IsBought ? item.price : 0; });
    // Islands are already in this sum. Whoever adds GetIslandPrice to it counts them twice: items
    // for 100, an island for 500 and a retro car for 50 give 650 here.
    return sum + GetIslandPrice() + Sum(GetOwnedRetroCars(), &RetroCarInfo::Price);
}

int Items::GetNFTItemCount() const {
    return CountRecords(GetNFTInfos(0), &NFTInfo::IsBought) + CountRecords(GetNFTInfos(1), &NFTInfo::IsBought);
}

double Items::GetNFTItemPrice() const {
    // The coin's price is asked only for NFTs that are bought; the others add 0.
    const auto value = [](const NFTInfo& nft) { return nft.IsBought ? nft.GetPriceInMonetary() : 0; };
    return Sum(GetNFTInfos(0), value) + Sum(GetNFTInfos(1), value);
}

int Items::GetIslandCount() const {
    return CountRecords(GetIslandInfos(), &IslandInfo::IsOwned);
}

double Items::GetIslandPrice() const {
    return Sum(GetIslandInfos(), [](const IslandInfo& island) { return island.IsOwned ? island.Price : 0; });
}

double Items::GetTransportPrice() const {
    return Sum(GetOwnedCars(), &CarInfo::MoneySpent) + Sum(GetAllYachts(), &YachtInfo::MoneySpent) +
           Sum(GetOwnedAircrafts(), &AircraftInfo::MoneySpent);
}

// Vehicles.

bool Items::BuyCar(const CarInfo& entry, std::string_view engineType, std::string_view equipmentType) {
    // No price comes back for options that cannot be priced, and the purchase ends before any
    // money is touched.
    const std::optional<double> price = entry.PriceWith(engineType, equipmentType);
    if (!price || !entry.NeedToShow()) return false;
    const auto car = std::make_shared<CarInfo>(entry, engineType, equipmentType, *price);
    // The first lambda may refer to locals because it is used during Buy. The second may run after
    // this method has returned, so it keeps its own pointer to the car.
    return Then(Economy().Buy(*price, [&] { return AddCar(car); }), [this, car] {
        NoteBought(&NotifierContainer::SetBoughtCarStatus);
        Report("car_bought");
        OnCarBought.Raise(car);
    });
}

bool Items::BuyAircraft(const TransportInfo& entry, bool hasTeam, bool isPremium) {
    if (!entry.AvailableForPurchase) return false;
    // The record is built before the payment because its constructor works out the price with the
    // chosen options; the same sum stays in the record as its value.
    const auto aircraft = std::make_shared<AircraftInfo>(entry, hasTeam, isPremium);
    return Then(Economy().Buy(aircraft->MoneySpent, [&] { return AddAircraft(aircraft); }), [this, aircraft] {
        NoteBought(&NotifierContainer::SetBoughtAircraftStatus);
        Report("aircraft_bought");
        OnAircraftBought.Raise(aircraft);
    });
}

bool Items::BuyYacht(const TransportInfo& entry, bool hasTeam, bool isPremium,
                     const std::shared_ptr<IslandInfo>& island) {
    if (!entry.AvailableForPurchase) return false;
    // The harbor is not checked here: AddYacht refuses an island that is not the player's, and
    // that makes the goods callback fail.
    const auto yacht = std::make_shared<YachtInfo>(entry, hasTeam, isPremium, island);
    return Then(Economy().Buy(yacht->MoneySpent, [&] { return AddYacht(yacht); }), [this, yacht] {
        NoteBought(&NotifierContainer::SetBoughtYachtStatus);
        Report("yacht_bought");
        OnYachtBought.Raise(yacht);
    });
}

// A sale has no event of its own; listeners learn of it from the OnItemsChanged that RemoveCar
// brings about.
bool Items::SellCar(std::shared_ptr<CarInfo> car) {
    return Economy().Receive(car->SellPrice(), [&] { return RemoveCar(car); });
}
bool Items::SellAircraft(std::shared_ptr<AircraftInfo> aircraft) {
    return Economy().Receive(aircraft->SellPrice(), [&] { return RemoveAircraft(aircraft); });
}
bool Items::SellYacht(std::shared_ptr<YachtInfo> yacht) {
    return Economy().Receive(yacht->SellPrice(), [&] { return RemoveYacht(yacht); });
}

bool Items::GrantCar(std::string_view imageName) {
    using namespace VehicleOptions;
    const auto entry = FindGift(Settings::carValuesContainer->Items, &CarInfo::carImage, imageName);
    // The last key of each option list is taken, so the order of those lists matters. The price
    // given is the plain carPrice, not what PriceWith would ask.
    return entry &&
           AddCar(std::make_shared<CarInfo>(*entry, Engines.back().key, Equipment.back().key, entry->carPrice));
}
bool Items::GrantAircraft(std::string_view imageName) {
    const auto entry = FindGift(Settings::aircraftValuesContainer->Items, &TransportInfo::Image, imageName);
    return entry && AddAircraft(MakeGift<AircraftInfo>(*entry));
}
bool Items::GrantYacht(std::string_view imageName) {
    const auto entry = FindGift(Settings::yachtValuesContainer->Items, &TransportInfo::Image, imageName);
    // The null is the yacht's island: a gift starts in the public harbor.
    return entry && AddYacht(MakeGift<YachtInfo>(*entry, nullptr));
}

bool Items::AddCar(const std::shared_ptr<CarInfo>& car) {
    return Changed(SavedVehicles::AddToDB(Database(), car));
}
bool Items::AddAircraft(const std::shared_ptr<AircraftInfo>& aircraft) {
    return Changed(SavedVehicles::AddToDB(Database(), aircraft));
}
bool Items::AddYacht(const std::shared_ptr<YachtInfo>& yacht) {
    // A yacht without a location lies in the public harbor and needs no check.
    if (yacht->location && !IsOwnIsland(yacht->location)) return false;
    return Changed(SavedVehicles::AddToDB(Database(), yacht));
}

// The pointer is taken by value since a caller may pass an element of the owned list itself; the
// copy keeps the record alive when that list lets go of it.
bool Items::RemoveCar(std::shared_ptr<CarInfo> car) {
    return Changed(SavedVehicles::RemoveFromDB(Database(), car));
}
bool Items::RemoveAircraft(std::shared_ptr<AircraftInfo> aircraft) {
    return Changed(SavedVehicles::RemoveFromDB(Database(), aircraft));
}
bool Items::RemoveYacht(std::shared_ptr<YachtInfo> yacht) {
    return Changed(SavedVehicles::RemoveFromDB(Database(), yacht));
}

bool Items::UpdateYachtHarbor(const std::shared_ptr<YachtInfo>& yacht, int newHarbor) {
    // The public harbor is not among the islands, so the search gives null, and null is what Moor
    // takes for it.
    const auto island = FindRecord(GetIslandInfos(), &IslandInfo::Id, newHarbor);
    if (island && !island->IsOwned) return false;
    return Changed(SavedVehicles::Moor(Database(), yacht, island));
}

bool Items::SetPrimaryCar(const std::shared_ptr<CarInfo>& car) {
    if (Holds(GetOwnedCars(), car)) Economy().SetPrimaryCarID(car->Id);
    // Success is judged by reading the choice back. For a car that is not in the owned list the id
    // stays as it was, so the comparison fails and nothing is announced.
    return Changed(GetPrimaryCar() == car);
}
bool Items::SetPrimaryAircraft(const std::shared_ptr<AircraftInfo>& aircraft) {
    if (Holds(GetOwnedAircrafts(), aircraft)) Economy().SetPrimaryAircraftID(aircraft->Id);
    return Changed(GetPrimaryAircraft() == aircraft);
}

// Islands.

bool Items::IsOwnIsland(const std::shared_ptr<IslandInfo>& island) const {
    // The flag alone is not enough: a record of a replaced save or of the catalogue can carry it
    // too, so the island must also be in the current list.
    return island->IsOwned && Holds(GetIslandInfos(), island);
}

bool Items::BuyIsland(std::shared_ptr<IslandInfo> island) {
    if (!island->CanBeBought) return false;
    const auto own = [&] { return Changed(SavedIslands::SetOwned(Database(), island, true)); };
    return Then(Economy().Buy(island->Price, own), [this, island] {
        OnIslandInfoChanged.Raise(island);
        Report("island_bought");
        // Islands that cannot be bought do not hold up the last message. With three islands, one
        // of them not for sale, it is sent once the other two are owned. The test runs after the
        // commit, when the new island already counts.
        const auto isForSale = [](const auto& each) { return each->CanBeBought && !each->IsOwned; };
        if (std::ranges::none_of(GetIslandInfos(), isForSale)) Report("islands_all_bought");
    });
}

bool Items::SellIsland(std::shared_ptr<IslandInfo> island) {
    const auto leave = [&] {
        // The yachts leave before the island is given up, and one that cannot be moved makes the
        // whole sale fail. Moor is called directly rather than through UpdateYachtHarbor, so that
        // moving three yachts still asks for one announcement, not four.
        for (const auto& yacht : GetAllYachts()) {
            if (yacht->location == island && !SavedVehicles::Moor(Database(), yacht, nullptr)) return false;
        }
        return Changed(SavedIslands::SetOwned(Database(), island, false));
    };
    return Then(Economy().Receive(island->SellPrice(), leave), [this, island] { OnIslandInfoChanged.Raise(island); });
}

bool Items::GrantIsland(std::string_view nameId) {
    const auto island = FindGift(GetIslandInfos(), &IslandInfo::NameID, nameId);
    // An island that is already owned counts as granted without a write, so a reward that includes
    // it can still go through; nothing is announced then.
    return island && (island->IsOwned || Changed(SavedIslands::SetOwned(Database(), island, true)));
}

// Collections.

bool Items::BuyCollectionItem(std::shared_ptr<CollectionItemInfo> item) {
    const auto own = [&] { return Changed(SavedCollections::SetBought(Database(), item, true)); };
    return Then(Economy().Buy(item->price, own), [this, item] {
        OnCollectionItemChanged.Raise(item);
        // The message name contains the enumerator's name, so renaming an ItemType changes what is
        // reported.
        const std::string collection = "collection_" + NameOf(item->Type);
        Report(collection + "_bought");
        if (All(GetItems(item->Type), &CollectionItemInfo::IsBought)) Report(collection + "_all_bought");
    });
}

// OnCollectionItemChanged is not raised here; a view that must notice sales has to listen to
// OnItemsChanged.
bool Items::SellCollectionItem(std::shared_ptr<CollectionItemInfo> item) {
    return Economy().Receive(item->SellPrice(),
                             [&] { return Changed(SavedCollections::SetBought(Database(), item, false)); });
}

bool Items::BuyRetroCar(std::shared_ptr<RetroCarInfo> car) {
    // A retro car can be owned once, and a repeated purchase is refused before the economy is
    // asked for money.
    if (Holds(GetOwnedRetroCars(), car)) return false;
    const auto own = [&] { return Changed(SavedRetroCars::AddRetroCarToDB(Database(), car)); };
    return Then(Economy().Buy(car->Price(), own), [this, car] {
        NoteBought(&NotifierContainer::SetBoughtRetroCarStatus);
        OnRetroCarBought.Raise(car);
        Report("collection_retro_car_bought");
        // Comparing sizes is enough because the check above keeps the same car from being owned
        // twice.
        if (GetOwnedRetroCars().size() == ItemsContainer::GetRetroCarsValues().size())
            Report("collection_retro_car_all_bought");
    });
}

bool Items::SellRetroCar(std::shared_ptr<RetroCarInfo> car) {
    return Economy().Receive(car->SellPrice(),
                             [&] { return Changed(SavedRetroCars::RemoveRetroCarFromDB(Database(), car)); });
}

// NFTs.

bool Items::BuyNFT(std::shared_ptr<NFTInfo> nft) {
    // The coin lots change hands inside Exchange, so Economy().Buy has no part in this; true
    // stands for buying, false in SellNFT for selling.
    return Then(Changed(SavedNfts::Exchange(Database(), nft, true)), [this, nft] {
        Report("collection_nft_bought");
        OnNFTItemChanged.Raise(nft);
        // Just the collection of this NFT has to be complete, and both collections send the same
        // message.
        if (All(GetNFTInfos(nft->CollectionNumber()), &NFTInfo::IsBought)) Report("collection_nft_all_bought");
    });
}

bool Items::SellNFT(std::shared_ptr<NFTInfo> nft) {
    return Then(Changed(SavedNfts::Exchange(Database(), nft, false)), [this, nft] { OnNFTItemChanged.Raise(nft); });
}

// Insignias.

bool Items::ReceiveInsignia(const std::shared_ptr<InsigniaInfo>& insignia) {
    // The condition is tested first, so SetOwned is not even tried while it does not hold; Changed
    // then gets false and announces nothing.
    return Changed(insignia->IsAvailableToReceive() && SavedInsignias::SetOwned(Database(), insignia));
}

bool Items::SetInsigniaSlot(const std::shared_ptr<InsigniaInfo>& insignia, int slot) {
    // NoSlot is the lowest value let through, since it takes the insignia out; the highest is
    // SlotCount - 1.
    if (!insignia->IsOwned || slot < InsigniaInfo::NoSlot || slot >= InsigniaInfo::SlotCount) return false;
    return Changed(SavedInsignias::Place(Database(), insignia, slot));
}

}  // namespace Korvane::Tessivar::Game
