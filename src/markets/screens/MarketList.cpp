#include "markets/screens/MarketList.h"

#include "engine/ui/Button.h"

namespace Korvane::Tessivar::Game {

void MarketList::Bind(Binder& find) {
    find("items", _list);
    find("empty", _empty);
    _list->SetSource(*this);
}

void MarketList::ShowItems(Records<TradedAsset> items, ShowMarketMode mode, bool resetsPosition) {
    _empty->SetActive(items.empty());
    const bool isOtherMode = std::exchange(_shownMode, mode) != mode;
    // The rows follow their prices by themselves.
    if (items == _items && !isOtherMode && !resetsPosition) return;
    _items = std::move(items);
    _list->Reload(resetsPosition || isOtherMode);
}

void MarketList::SetCell(SceneObject& cell, int index) {
    const Market::Asset& asset = _items[static_cast<std::size_t>(index)];
    cell.Find("item")->Get<MarketItem>()->Initialize(asset, _shownMode);
    Event<>& clicked = cell.Get<Button>()->Clicked();
    clicked.Clear();
    clicked.Subscribe(this, [this, asset] { OpenInfo(asset); });
    cell.Find("line")->SetActive(index < GetItemCount() - 1);
}

}  // namespace Korvane::Tessivar::Game
