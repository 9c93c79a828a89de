#pragma once

#include "engine/ui/Toggle.h"
#include "markets/screens/MarketList.h"

namespace Korvane::Tessivar::Game {

/// The list of all coins. It opens in the order of the market, and returns to it when its toggles are off.
class CryptoMarketWindow : public MarketList {
public:
    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override { ShowItems(Listed(), ShowMarketMode::All); }
    void Sort() { ShowItems(Listed(), ShowMarketMode::All, true); }
    Records<TradedAsset> Listed() const;
    void OpenInfo(const Market::Asset& asset) override;

    ScrollView* _filters = nullptr;
    ToggleGroup* _orders = nullptr;
};

}  // namespace Korvane::Tessivar::Game
