#pragma once

#include "engine/ui/List.h"
#include "markets/Market.h"
#include "markets/screens/MarketItem.h"

namespace Korvane::Tessivar::Game {

/// A view with the list "items" of coins or stocks, whose cells are `<use template="market_row" view="…"/>`, and the
/// part "empty", which shows while there are none.
class MarketList : public View, public ListSource {
public:
    int GetItemCount() override { return static_cast<int>(_items.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override { return _items[static_cast<std::size_t>(index)]->Image; }

    void Bind(Binder& find) override;

protected:
    void ShowItems(Records<TradedAsset> items, ShowMarketMode mode, bool resetsPosition = false);
    /// Its row was tapped.
    virtual void OpenInfo(const Market::Asset& asset) = 0;

private:
    List* _list = nullptr;
    SceneObject* _empty = nullptr;
    Records<TradedAsset> _items;
    ShowMarketMode _shownMode = ShowMarketMode::All;
};

}  // namespace Korvane::Tessivar::Game
