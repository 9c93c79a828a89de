#pragma once

#include "business/framework/ITaxObject.h"
#include "business/framework/TaxSimple.h"
#include "markets/IIncomeSource.h"
#include "markets/Market.h"
#include "markets/stocks/Stock.h"

namespace Korvane::Tessivar::Game {

/// The stock market with its dividends and its two featured lists: `BalanceCounter::GetStockManager`.
class StockManager : public Market, public IIncomeSource {
public:
    /// It pays whenever that event is raised, with whether tax is due.
    explicit StockManager(Event<bool>& dividendsDue);

    Event<>& OnStockMarketChanged = OnMarketChanged;
    Event<>& OnOwnedStocksChanged = OnOwnedChanged;
    Event<double>& OnOwnedStocksSold = OnOwnedSold;
    /// The status changed.
    Event<> OnStockManagerInfoChanged;
    /// The growth category was drawn anew. The stable income changes with the holdings.
    Event<> OnCategoryUpdated;

    /// Takes the loaded stocks in place of the present ones. Their growth category stays if it was drawn within the
    /// last hour.
    void InitializeStocks(Records<Stock> stocks, UtcTime categoryUpdateTime);
    void Release() override;

    const Records<Stock>& Stocks() const { return _stocks; }
    double GetStockTotalPrice() const { return OwnedValue(); }
    /// How many belong to the player alone.
    int GetOwnedCompanies() const;

    Records<Stock> StableIncomeStock() const;
    /// May be empty.
    Records<Stock> GrowthPotentialStocks() const;
    UtcTime CategoryUpdateTime() const { return _categoryUpdateTime; }

    /// The hourly dividends of all holdings at the present prices, before tax.
    double Profit() const;
    double GetIncome(bool includingTax) const;

    /// While it is stopped, nothing can be bought and no taxed dividend is paid.
    BusinessStatus Status() const { return _status; }
    void SetStatus(BusinessStatus status);
    bool IsBuyingSuspended() const override { return _status == BusinessStatus::Stopped; }

    std::string GetLogo() const override;
    void GetName(Localization::LocalizationText& assetName) const override;

private:
    void AddStockDividendIncome(bool includingTax);
    void TryUpdateGrowthPotential();
    void UpdateGrowthPotential();
    void CountProfit(double profit) override;
    void ReportTrade(TradedAsset& asset, double lots) override;

    Records<Stock> _stocks;
    UtcTime _categoryUpdateTime;
    Taxes::TaxSimple _taxSimple{5};
    BusinessStatus _status = BusinessStatus::Active;
};

}  // namespace Korvane::Tessivar::Game
