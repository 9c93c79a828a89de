#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "markets/screens/GraphDataLoader.h"
#include "markets/screens/TradeSheet.h"
#include "shell/windows/ScreenOpener.h"

namespace Korvane::Tessivar::Game {

/// The window of one coin or stock: its price and chart, its facts, and the way to the trading sheet. Layouts: `<use
/// template="asset_info">` around the facts.
class AssetInfoWindow : public View {
public:
    /// A trade closes this window and the list that it was opened from, if any: the player is back at his holdings.
    void Open(Market::Asset asset, Ref<ScreenOpener> list = nullptr);

    void Bind(Binder& find) override;

protected:
    virtual TradeSheet& GetSheet() const = 0;
    virtual const Market& GetMarket() const = 0;
    virtual void UpdateFields(const TradedAsset& asset) = 0;
    /// It shows what the player owns, not what the market offers.
    virtual bool ShowsHolding() const { return false; }

    static void ShowMoney(Label& label, double amount);

private:
    void Follow() override;
    void Redraw() override;
    void OpenSheet(TransactionMode mode);
    void CloseWithList();

    Label* _title = nullptr;
    Image* _logo = nullptr;
    Label* _price = nullptr;
    GraphDataLoader* _graph = nullptr;
    Button* _buy = nullptr;
    Market::Asset _asset;
    Ref<ScreenOpener> _list;
};

}  // namespace Korvane::Tessivar::Game
