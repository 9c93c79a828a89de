#pragma once

#include "markets/Market.h"
#include "markets/stocks/Stock.h"
#include "markets/taxes/TaxInvestment.h"

namespace Korvane::Tessivar::Game {

/// The stock market with its dividends and its two featured lists: `BalanceCounter::GetStockManager`.
class StockManager : public Market, public TaxInvestment {
public:
    // Twin in tools/simulate.py: REGULAR_TAX_SHARES.
    static constexpr Terms TaxTerms{.name = "Shares", .threshold = 30'000'000, .penaltyPercent = 20};

    /// It pays whenever that event is raised, with whether tax is due.
    explicit StockManager(Event<bool>& dividendsDue);

    Event<>& OnStockMarketChanged = OnMarketChanged;
    Event<>& OnOwnedStocksChanged = OnOwnedChanged;
    Event<double>& OnOwnedStocksSold = OnOwnedSold;
    /// The status, the tax system or what is owed changed.
    Event<>& OnStockManagerInfoChanged = OnInfoChanged();
    /// The growth category was drawn anew. The stable income changes with the holdings.
    Event<> OnCategoryUpdated;

    /// Takes the loaded stocks in place of the present ones. Their growth category stays if it was drawn within the
    /// last hour.
    void InitializeStocks(Records<Stock> stocks, UtcTime categoryUpdateTime, const TaxBooks& taxes);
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

    bool IsBuyingSuspended() const override { return Status() == BusinessStatus::Stopped; }

    std::string GetLogo() const override;
    void GetName(Localization::LocalizationText& assetName) const override;

private:
    double TaxedValue() const override { return OwnedValue(); }
    double GrossIncome() const override { return Profit(); }
    bool SaveTaxes(const TaxBooks& books) const override;
    void AddStockDividendIncome(bool includingTax);
    void TryUpdateGrowthPotential();
    void UpdateGrowthPotential();
    void CountProfit(double profit) override;
    void ReportTrade(TradedAsset& asset, double lots) override;

    Records<Stock> _stocks;
    UtcTime _categoryUpdateTime;
};

}  // namespace Korvane::Tessivar::Game
