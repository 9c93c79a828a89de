/*
 * Hands out the lists of collection items, insignias and NFTs held by the database service,
 * looking the service up anew on each call. Callers get references into the service's data, so
 * they see its later changes and must not outlast it.
 */
#include "core/settings/ItemsContainer.h"

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {
namespace {

template <class T>
using List = std::vector<std::shared_ptr<T>>;

const DataBase::DatabaseService& Save() {
    // The result is dereferenced at once, so the service must be registered before a getter runs.
    return *Services::GameServices::Get<DataBase::DatabaseService>();
}

}  // namespace

const List<CollectionItemInfo>& ItemsContainer::GetCoins() const {
    return Save().Coins;
}
const List<CollectionItemInfo>& ItemsContainer::GetPaintings() const {
    return Save().Paintings;
}
const List<CollectionItemInfo>& ItemsContainer::GetUniqueItems() const {
    return Save().UniqueItems;
}
const List<CollectionItemInfo>& ItemsContainer::GetJewelery() const {
    return Save().Jewelry;
}
const List<CollectionItemInfo>& ItemsContainer::GetStamps() const {
    return Save().Stamps;
}
const List<InsigniaInfo>& ItemsContainer::GetInsigniaValues() const {
    return Save().Insignias;
}
const List<NFTInfo>& ItemsContainer::GetNFT1Values() const {
    return Save().NftCollection1;
}
const List<NFTInfo>& ItemsContainer::GetNFT2Values() const {
    return Save().NftCollection2;
}

}  // namespace Korvane::Tessivar::Game
