#pragma once

#include "engine/ui/Slider.h"
#include "markets/screens/AssetInfoWindow.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

/// What both windows of a stock share: the sheet that they open, and their prepared state.
class StockWindowBase : public AssetInfoWindow, public IPreparedScreen {
public:
    void OpenPrepared() override;

private:
    TradeSheet& GetSheet() const override;
    const Market& GetMarket() const override;
};

/// A stock as the market offers it.
class StockInfoWindow : public StockWindowBase {
public:
    void Bind(Binder& find) override;

private:
    void UpdateFields(const TradedAsset& asset) override;

    ChangeView* _sharePriceDifference = nullptr;
    Label* _dividendYield = nullptr;
    Label* _companyCapitalization = nullptr;
    Label* _availableShares = nullptr;
};

/// The player's shares of a company.
class OwnedStockInfoWindow : public StockWindowBase {
public:
    void Bind(Binder& find) override;

private:
    void UpdateFields(const TradedAsset& asset) override;
    bool ShowsHolding() const override { return true; }

    Label* _currentShares = nullptr;
    Label* _totalCost = nullptr;
    ChangeView* _totalDifference = nullptr;
    Label* _dividendYield = nullptr;
    Label* _shareInTheCompany = nullptr;
    ProgressBar* _shareBar = nullptr;
};

}  // namespace Korvane::Tessivar::Game
