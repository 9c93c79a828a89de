/*
 * Runs the stock market: it takes in the loaded stocks and tax books, renews the growth category,
 * pays dividends and reports trades. Much of the control comes through events: the constructor
 * ties the dividend event to the payment, and market ticks and changes to the category and the tax
 * system. InitializeStocks brings in the stocks and Release empties the list again.
 * StockCategories makes the draw, while its result and time are saved here.
 */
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

StockManager::StockManager(Event<bool>& dividendsDue) : TaxInvestment(TaxTerms) {
    dividendsDue.Subscribe(this, &StockManager::AddStockDividendIncome);
    OnMarketTick.Subscribe(this, &StockManager::TryUpdateGrowthPotential);
    OnMarketChanged.Subscribe(this, &StockManager::TryUpdateGrowthPotential);
    // The taxed value is that of the holdings, which moves with prices as well as with trades, so
    // all three events recheck the tax system.
    for (Event<>* valueChanged : {&OnMarketTick, &OnMarketChanged, &OnOwnedChanged})
        valueChanged->Subscribe(this, [this] { UpdateCurrentTaxSystem(); });
}

void StockManager::InitializeStocks(Records<Stock> stocks, UtcTime categoryUpdateTime, const TaxBooks& taxes) {
    // Take comes first, since the next line moves the list away. Both lists point to the same
    // stocks.
    Take({stocks.begin(), stocks.end()});
    _stocks = std::move(stocks);
    _categoryUpdateTime = categoryUpdateTime;
    // A penalty is a share of the value that the player left behind.
    LoadTaxes(taxes);
    Start();
    // A draw here sets the time to now, so the event below does not draw again. A loaded category
    // that is an hour old or more is redrawn by that event, through TryUpdateGrowthPotential.
    if (GrowthPotentialStocks().empty()) UpdateGrowthPotential();
    OnMarketChanged.Raise();
    OnOwnedChanged.Raise();
}

void StockManager::Release() {
    Market::Release();
    _stocks.clear();
    ReleaseTaxes();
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

// The gap counts in both directions. After a draw at 10:00, a tick at 10:59 keeps the category and
// one at 11:00 redraws it; a clock set back to 09:00 redraws it too.
void StockManager::TryUpdateGrowthPotential() {
    const UtcTime now = Clock::UtcNow();
    // Also when the clock was set back.
    if (std::max(now - _categoryUpdateTime, _categoryUpdateTime - now) >= CategoryLifetime) UpdateGrowthPotential();
}

void StockManager::UpdateGrowthPotential() {
    // This one time seeds the draw, seeds the order in GrowthPotentialStocks and is saved; reading
    // the clock again for any of them would make them differ.
    _categoryUpdateTime = Clock::UtcNow();
    StockCategories::DrawGrowthPotential(_stocks, _categoryUpdateTime);
    DatabaseService& database = Database();
    // Unsaved, the draw still holds for this run; the next start makes its own.
    database.RunInTransaction([&] {
        // Zeros are written too: without them, a stock from the former draw would have its old
        // potential back after loading.
        for (const auto& stock : _stocks) {
            database.ExecuteCommand("UPDATE STOCKS_TABLE SET GROWTH_POTENTIAL = ? WHERE ID = ?",
                                    Fraction(stock->GrowthPotentialPercent), stock->Id);
        }
        database.ExecuteCommand("UPDATE PLAYER_TABLE SET STOCK_CATEGORY_UPDATE = ?", LocalTicks(_categoryUpdateTime));
    });
    OnCategoryUpdated.Raise();
}

// Holdings worth 9,000 with a dividend of 2 percent pay 180 in three hours, so they add 60 here.
double StockManager::Profit() const {
    double profit = 0;
    for (const auto& stock : _stocks)
        profit += stock->DividendPerHour();
    return profit;
}

bool StockManager::SaveTaxes(const TaxBooks& books) const {
    return Database().ExecuteCommand(
               "UPDATE PLAYER_TABLE SET STOCKS_TAX_TO_PAY = ?, STOCKS_TAX_UPDATE = ?, STOCKS_TAX_PENALTY = ?, "
               "COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME = ?, STOCKS_TAX_SYSTEM_TYPE = ?",
               Money(books.Debt), UnixMillis(books.LastPayment), Money(books.Penalty), UnixMillis(books.BecameSimple),
               books.System) == 1;
}

void StockManager::AddStockDividendIncome(bool includingTax) {
    EarnSince(BalanceCounter::Instance->StocksLastUpdateTime, IncomeSource::Dividends, includingTax);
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

// Positive lots are a purchase, negative ones a sale. Lots of stocks are whole, so the cast to an
// integer loses nothing. A sale leaves after its own message and sets no badge.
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
