#pragma once

#include "markets/stocks/StockCategoryView.h"
#include "shell/badges/NotifyObject.h"

namespace Korvane::Tessivar::Game {

/// The stocks' page of the Invest tab: what the holdings are worth and pay, and the two featured stocks.
class StockWindow : public View {
public:
    void Bind(Binder& find) override;

private:
    void Follow() override;
    void Redraw() override;
    void SetFittedFontSize(double value);

    Label* _stockCost = nullptr;
    ChangeView* _difference = nullptr;
    Label* _yieldPerHour = nullptr;
    SceneObject* _suspendedIncomeField = nullptr;
    StockCategoryView* _stockStableIncomeView = nullptr;
    StockCategoryView* _stockPotentialGrowView = nullptr;
    NotifyObject* _stockNotify = nullptr;
};

}  // namespace Korvane::Tessivar::Game
