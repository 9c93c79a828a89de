#include "possessions/collections/CollectionScreens.h"

#include "core/config/EnumNames.h"
#include "core/config/RecordSearch.h"
#include "engine/scene/ComponentTypes.h"
#include "possessions/Items.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(CollectionItemsView);
REGISTER_COMPONENT(CollectionItemPanel);

namespace {

struct Shelf {
    const char* title;
    NotifyInfo (NotifierContainer::*badge)() const;
};

const Shelf& ShelfOf(ItemType type) {
    // In the order of `ItemType`.
    static constexpr std::array<Shelf, 5> Shelves{{{"old_coins", &NotifierContainer::GetCoinsNotifyInfo},
                                                   {"paintings", &NotifierContainer::GetPaintingsNotifyInfo},
                                                   {"rarities", &NotifierContainer::GetUniqueItemsNotifyInfo},
                                                   {"jewels", &NotifierContainer::GetJewelryNotifyInfo},
                                                   {"stamps", &NotifierContainer::GetStampsNotifyInfo}}};
    return Shelves.at(static_cast<std::size_t>(type));
}

}  // namespace

std::string CollectionLook::Title(ItemType type) {
    return Localize(ShelfOf(type).title);
}

std::string CollectionLook::Holder(ItemType type) {
    return "holder-" + NameOf(type);
}

NotifyInfo CollectionLook::Badge(const NotifierContainer& badges, ItemType type) {
    return std::invoke(ShelfOf(type).badge, badges);
}

void CollectionItemsView::Open(ItemType type) {
    _itemType = type;
    OpenWithTitle(CollectionLook::Title(type));
}

void CollectionItemsView::MarkSeen(NotifierContainer& badges) {
    if (CollectionLook::Badge(badges, _itemType).ShouldNotify) badges.SetCollectionItemSeenStatus(_itemType);
}

void CollectionItemsView::Redraw() {
    Show(CheapestFirst(Catalogues::OwnedItems(_itemType)), CheapestFirst(Catalogues::ItemsForSale(_itemType)));
}

void CollectionItemPanel::Bind(Binder& find) {
    PossessionPanel::Bind(find);
    find("title", _title);
}

void CollectionItemPanel::Open(std::shared_ptr<CollectionItemInfo> item) {
    _item = std::move(item);
    Present();
}

void CollectionItemPanel::OpenPrepared() {
    auto item =
        std::make_shared<CollectionItemInfo>(*Dearest(Settings::paintingsContainer->Items, &CollectionItemInfo::price));
    item->IsBought = true;
    Open(std::move(item));
}

void CollectionItemPanel::ShowPossession() {
    const bool isLocked = CollectionLook::IsLocked(*_item);
    _title->SetText(CollectionLook::Title(_item->Type));
    ShowName(isLocked ? Localize("blocked") : _item->GetName());
    ShowPicture(isLocked ? CollectionLook::Holder(_item->Type) : _item->ImageName, isLocked);
    OfferPurchase(
        _item->price, WholeAmount(_item->price),
        {[item = _item] { return Items::Instance().BuyCollectionItem(item); }, "InterstitialCollectionItemBuy"});
    OfferSale(WholeAmount(_item->SellPrice()), "",
              {[item = _item] { return Items::Instance().SellCollectionItem(item); }});
}

}  // namespace Korvane::Tessivar::Game
