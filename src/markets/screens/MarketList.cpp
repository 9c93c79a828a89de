#include "markets/screens/MarketList.h"

#include "engine/ui/Button.h"
#include "engine/ui/Theme.h"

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

    // Together the rows look like one card.
    const bool isLast = index == GetItemCount() - 1;
    const float top = index == 0 ? Theme::Radius("card") : 0;
    const float bottom = isLast ? Theme::Radius("card") : 0;
    cell.Get<Panel>()->SetCorners({top, top, bottom, bottom});
    cell.Find("line")->SetActive(!isLast);
}

}  // namespace Korvane::Tessivar::Game
