#pragma once

#include "possessions/collections/CollectionItemInfo.h"
#include "possessions/screens/CatalogueView.h"
#include "possessions/screens/PossessionPanel.h"
#include "shell/badges/NotifyInfo.h"

namespace Korvane::Tessivar::Game {

/// How the five collections are shown.
struct CollectionLook {
    /// The name of the kind in the player's language.
    static std::string Title(ItemType type);
    /// The picture of an empty frame, case or plinth.
    static std::string Holder(ItemType type);
    static NotifyInfo Badge(const NotifierContainer& badges, ItemType type);
    /// An item keeps its name and its picture to itself until the player can pay for it.
    static bool IsLocked(const CollectionItemInfo& item) { return !item.IsBought && IsTooDear(item.price); }
};

/// One of the five collections.
class CollectionItemsView : public ShowcaseView, public IPreparedScreen {
public:
    void Open(ItemType type);
    void OpenPrepared() override { Open(ItemType::painting); }

private:
    void MarkSeen(NotifierContainer& badges) override;
    void Redraw() override;

    ItemType _itemType = ItemType::coin;
};

class CollectionItemPanel : public PossessionPanel {
public:
    void Open(std::shared_ptr<CollectionItemInfo> item);

    void Bind(Binder& find) override;
    void OpenPrepared() override;

private:
    bool IsOwned() const override { return _item->IsBought; }
    void ShowPossession() override;

    std::shared_ptr<CollectionItemInfo> _item;
    Label* _title = nullptr;
};

}  // namespace Korvane::Tessivar::Game
