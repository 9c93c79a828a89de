#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "markets/TradedAsset.h"
#include "markets/screens/ChangeView.h"

namespace Korvane::Tessivar::Game {

/// What a market shows of its assets.
enum class ShowMarketMode { All = 0, Owned = 1, Income = 2, Growth = 3 };

/// Logo, name and figures of a coin or stock, in a list or on the trading sheet. It follows the price by itself.
/// Layouts: `<use template="market_item" id="item" view="StockMarketItem"/>`.
class MarketItem : public View {
public:
    void Initialize(std::shared_ptr<TradedAsset> data, ShowMarketMode mode);

    void Bind(Binder& find) override;

protected:
    /// Fills what is not logo, name and cost, and the cost in modes that show something else.
    virtual void UpdateFields(const TradedAsset& data, ShowMarketMode mode) = 0;

    Label* _subText = nullptr;
    Label* _cost = nullptr;
    ChangeView* _difference = nullptr;

private:
    void Follow() override;
    void Redraw() override;

    Image* _logo = nullptr;
    Label* _title = nullptr;
    std::shared_ptr<TradedAsset> _data;
    ShowMarketMode _showMarketMode = ShowMarketMode::All;
};

}  // namespace Korvane::Tessivar::Game
