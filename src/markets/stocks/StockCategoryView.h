#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/PictureCard.h"
#include "markets/screens/MarketItem.h"
#include "markets/stocks/Stock.h"

namespace Korvane::Tessivar::Game {

/// The first stock of a featured list that can still be bought, with the way to the list and to buying it. Layouts:
/// `<use template="stock_category" id title="@stable_income"/>`.
class StockCategoryView : public View {
public:
    /// It is hidden while the category is empty.
    void SetView(const Records<Stock>& category, ShowMarketMode showMode);

    void Bind(Binder& find) override;

private:
    void OpenMarket() const;
    void OpenBuyWindow() const;

    PictureCard* _logo = nullptr;
    Label* _name = nullptr;
    Label* _percent = nullptr;
    Button* _buy = nullptr;
    std::shared_ptr<Stock> _stock;
    ShowMarketMode _showMode = ShowMarketMode::Income;
};

}  // namespace Korvane::Tessivar::Game
