#include "markets/stocks/StockManager.h"

#include <algorithm>

#include "core/BalanceCounter.h"
#include "core/settings/LogosContainer.h"
#include "engine/time/Clock.h"
#include "markets/stocks/StockCategories.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"
#include "shell/texts/LocalizationText.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;
using Services::FirebaseService;

namespace {

constexpr TimeSpan CategoryLifetime = TimeSpan::FromHours(1);

}  // namespace

StockManager::StockManager(Event<bool>& dividendsDue) {
    dividendsDue.Subscribe(this, &StockManager::AddStockDividendIncome);
    OnMarketTick.Subscribe(this, &StockManager::TryUpdateGrowthPotential);
    OnMarketChanged.Subscribe(this, &StockManager::TryUpdateGrowthPotential);
}

void StockManager::InitializeStocks(Records<Stock> stocks, UtcTime categoryUpdateTime) {
    Start({stocks.begin(), stocks.end()});
    _stocks = std::move(stocks);
    _categoryUpdateTime = categoryUpdateTime;
    _status = BusinessStatus::Active;
    // TODO(markets): set up the tax regime from the player's row (a stored system other than 0 and 1 counts as 0), and
    // evaluate it now, on `OnMarketTick`, `OnMarketChanged` and `OnOwnedChanged`.
    if (GrowthPotentialStocks().empty()) UpdateGrowthPotential();
    OnMarketChanged.Raise();
    OnOwnedChanged.Raise();
}

void StockManager::Release() {
    Market::Release();
    _stocks.clear();
}

int StockManager::GetOwnedCompanies() const {
    return static_cast<int>(std::ranges::count_if(_stocks, &Stock::IsFullyOwned));
}

Records<Stock> StockManager::StableIncomeStock() const {
    return StockCategories::StableIncome(_stocks);
}

Records<Stock> StockManager::GrowthPotentialStocks() const {
    return StockCategories::GrowthPotential(_stocks, _categoryUpdateTime);
}

void StockManager::TryUpdateGrowthPotential() {
    const UtcTime now = Clock::UtcNow();
    // Also when the clock was set back.
    if (std::max(now - _categoryUpdateTime, _categoryUpdateTime - now) >= CategoryLifetime) UpdateGrowthPotential();
}

void StockManager::UpdateGrowthPotential() {
    _categoryUpdateTime = Clock::UtcNow();
    StockCategories::DrawGrowthPotential(_stocks, _categoryUpdateTime);
    DatabaseService& database = *Services::GameServices::Get<DatabaseService>();
    // Unsaved, the draw still holds for this run; the next start makes its own.
    database.RunInTransaction([&] {
        for (const auto& stock : _stocks) {
            database.ExecuteCommand("UPDATE STOCKS_TABLE SET GROWTH_POTENTIAL = ? WHERE ID = ?",
                                    Fraction(stock->GrowthPotentialPercent), stock->Id);
        }
        database.ExecuteCommand("UPDATE PLAYER_TABLE SET STOCK_CATEGORY_UPDATE = ?", LocalTicks(_categoryUpdateTime));
    });
    OnCategoryUpdated.Raise();
}

double StockManager::Profit() const {
    double profit = 0;
    for (const auto& stock : _stocks)
        profit += stock->DividendPerHour();
    return profit;
}

double StockManager::GetIncome(bool includingTax) const {
    if (!includingTax) return Profit();
    // TODO(markets): under the regular tax all of the profit is paid, and the tax is booked as a debt.
    return _status == BusinessStatus::Stopped ? 0 : _taxSimple.CalculateIncomeTakingIntoAccountTax(Profit());
}

void StockManager::AddStockDividendIncome(bool includingTax) {
    BalanceCounter& economy = *BalanceCounter::Instance;
    const double income = GetIncome(includingTax) * (Clock::UtcNow() - economy.StocksLastUpdateTime).TotalHours();
    if (income > 0) economy.Earn(IncomeSource::Dividends, income, [] { return true; });
}

void StockManager::SetStatus(BusinessStatus status) {
    _status = status;
    OnStockManagerInfoChanged.Raise();
}

std::string StockManager::GetLogo() const {
    return Settings::LogosContainer->GetStocksLogo();
}

void StockManager::GetName(Localization::LocalizationText& assetName) const {
    assetName.SetTranslationKey("stocks_alt");
}

void StockManager::CountProfit(double profit) {
    BalanceCounter::Instance->AddStockTradingIncome(profit);
}

void StockManager::ReportTrade(TradedAsset& asset, double lots) {
    auto& stock = static_cast<Stock&>(asset);
    stock.OnStockOwnedValueChanged.Raise(static_cast<std::int64_t>(lots));
    if (lots < 0) return FirebaseService::SendSimpleMessageToAll("stock_sell");
    if (const auto& badges = BalanceCounter::Instance->NotifyContainer) badges->SetStockBoughtStatus();
    FirebaseService::SendSimpleMessageToAll("stock_bought");
    if (stock.IsFullyOwned()) FirebaseService::SendSimpleMessageToAll("stock_market_company_bought");
    FirebaseService::SendSimpleMessageToAllOnce("first_shares_bought");
}

}  // namespace Korvane::Tessivar::Game
