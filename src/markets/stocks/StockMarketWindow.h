#pragma once

#include "engine/ui/Toggle.h"
#include "markets/screens/MarketList.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// The four lists of stocks. That of all stocks can be sorted, and keeps its order from one opening to the next.
class StockMarketWindow : public MarketList, public IPreparedScreen {
public:
    void Open(ShowMarketMode mode);
    void OpenPrepared() override { Open(ShowMarketMode::All); }

    void Bind(Binder& find) override;
    void OnShown() override;

private:
    void Follow() override;
    void Redraw() override { ShowItems(Listed(), _showMarketMode); }
    void Sort() { ShowItems(Listed(), _showMarketMode, true); }
    Records<TradedAsset> Listed() const;
    void OpenInfo(const Market::Asset& asset) override;

    Label* _title = nullptr;
    ScrollView* _filters = nullptr;
    ToggleGroup* _orders = nullptr;
    Label* _emptyTitle = nullptr;
    Label* _emptyHint = nullptr;
    ShowMarketMode _showMarketMode = ShowMarketMode::All;
};

}  // namespace Korvane::Tessivar::Game
