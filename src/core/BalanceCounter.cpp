#include "core/BalanceCounter.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "business/framework/IBusiness.h"
#include "business/framework/ITaxObject.h"
#include "core/PrefsService.h"
#include "core/TimeFormatter.h"
#include "core/config/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"

namespace Korvane::Tessivar::Game {

using DataBase::DatabaseService;
using DataBase::Money;
using Services::FirebaseService;
using Services::GameServices;
using Services::PrefsService;

REGISTER_COMPONENT(BalanceCounter);

namespace {

/// One sum that is no number would make the balance worthless for ever.
bool IsAmount(double amount) {
    if (std::isfinite(amount)) return true;
    Log::Error("An amount of money is no number");
    return false;
}

std::int64_t ToMillis(UtcTime time) {
    return TimeFormatter::GetDateTimeMillis(time);
}

}  // namespace

BalanceCounter::BalanceCounter()
    : BoosterStartTime(Clock::UtcNow()), LastUpdateTime(Clock::UtcNow()), StocksLastUpdateTime(Clock::UtcNow()) {}

DatabaseService* BalanceCounter::Database() {
    return GameServices::Get<DatabaseService>();
}
PrefsService& BalanceCounter::Prefs() {
    return *GameServices::Get<PrefsService>();
}

void BalanceCounter::Earn(double amount) {
    Balance += amount;
    if (!_isChangingMany) OnBalanceChanged.Raise();
    if (_counterInited) _fortuneCheckRequested = true;
}

void BalanceCounter::AddToBalance(double amount) {
    if (IsAmount(amount)) Earn(amount);
}

void BalanceCounter::SpendFromBalance(double amount) {
    if (!IsAmount(amount)) return;
    Balance -= amount;
    OnBalanceSpent.Raise(amount);
    OnBalanceChanged.Raise();
}

void BalanceCounter::SetBalance(double amount) {
    if (!IsAmount(amount)) return;
    Balance = amount;
    OnBalanceChanged.Raise();
}

void BalanceCounter::AddClickIncome(double clickIncome) {
    if (!IsAmount(clickIncome)) return;
    const double income = std::nearbyint(clickIncome * 100) / 100;
    TotalClickerIncome += income;
    Earn(income);
    if (!_counterInited) return;
    // One commit for both: this runs on every tap.
    Database()->RunInTransaction([this] {
        ExecuteStatsCommand("EARNED_IN_CLICKER", TotalClickerIncome);
        SaveChangedBalance();
    });
}

void BalanceCounter::AddStockDividendIncome(double dividendIncome) {
    if (!IsAmount(dividendIncome)) return;
    TotalDividendsIncome += dividendIncome;
    Earn(dividendIncome);
    UpdateStockDBStats();
}

void BalanceCounter::AddStockTradingIncome(double tradingIncome) {
    if (!IsAmount(tradingIncome)) return;
    TotalTrandingIncome += tradingIncome;
    ExecuteStatsCommand("EARNED_ON_STOCKS_SELLING", TotalTrandingIncome);
}

void BalanceCounter::AddCryptoTradingIncome(double tradingIncome) {
    if (!IsAmount(tradingIncome)) return;
    TotalCryptoTrandingIncome += tradingIncome;
    ExecuteStatsCommand("EARNED_ON_CRYPTO_SELLING", TotalCryptoTrandingIncome);
}

void BalanceCounter::AddJewelryTradingIncome(double tradingIncome) {
    if (!IsAmount(tradingIncome)) return;
    TotalJewelryTrandingIncome += tradingIncome;
    UpdateJewelryDBStats();
}

void BalanceCounter::AddBusinessAllTimeIncome(double income) {
    if (!IsAmount(income)) return;
    TotalBusinessIncome += income;
    ExecuteStatsCommand("EARNED_IN_BUSINESS", TotalBusinessIncome);
}

void BalanceCounter::AddToTicketsBalance(int amount) {
    SetTicketBalance(TicketsBalance + amount);
}

void BalanceCounter::SpendFromTicketsBalance(int amount, std::string_view placement) {
    TicketsBalance = std::max(0, TicketsBalance - amount);
    UpdateTicketBalanceInDatabase();
    FirebaseService::SendSimpleMessageToAll("ad_ticket_used", "placement", placement);
    OnTicketsBalanceChanged.Raise(TicketsBalance);
}

void BalanceCounter::SetTicketBalance(int amount) {
    TicketsBalance = amount;
    UpdateTicketBalanceInDatabase();
    OnTicketsBalanceChanged.Raise(TicketsBalance);
}

bool BalanceCounter::TryUpdateBalanceInDatabase(double balance) {
    return _counterInited && Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET BALANCE = ?", Money(balance)) == 1;
}

void BalanceCounter::SaveChangedBalance() {
    if (!_counterInited || Balance == _savedBalance) return;
    // If the disk refuses, the next change or income step tries again.
    _savedBalance = Balance;
    UpdateBalanceInDatabase();
}

void BalanceCounter::UpdateTicketBalanceInDatabase() {
    if (_counterInited) Database()->UpdateTicketBalanceInDatabase(TicketsBalance);
}

void BalanceCounter::UpdateDBStats() {
    ReportStatsWrite(Database()->ExecuteCommand(
        "UPDATE STATS_TABLE SET EARNED_IN_CLICKER = ?, EARNED_IN_BUSINESS = ?, EARNED_ON_REAL_ESTATE = ?, "
        "EARNED_ON_DIVIDEND = ?, EARNED_ON_STOCKS_SELLING = ?, EARNED_ON_CRYPTO_SELLING = ?, "
        "EARNED_ON_JEWELRY_SELLING = ?",
        Money(TotalClickerIncome), Money(TotalBusinessIncome), Money(TotalRentIncome), Money(TotalDividendsIncome),
        Money(TotalTrandingIncome), Money(TotalCryptoTrandingIncome), Money(TotalJewelryTrandingIncome)));
}

void BalanceCounter::UpdateStockDBStats() {
    ExecuteStatsCommand("EARNED_ON_DIVIDEND", TotalDividendsIncome);
}

void BalanceCounter::UpdateJewelryDBStats() {
    ExecuteStatsCommand("EARNED_ON_JEWELRY_SELLING", TotalJewelryTrandingIncome);
}

void BalanceCounter::ExecuteStatsCommand(std::string_view column, double total) {
    // Before the saved totals are loaded, these are only what was earned since.
    if (!_counterInited) return;
    ReportStatsWrite(
        Database()->ExecuteCommand("UPDATE STATS_TABLE SET " + std::string(column) + " = ?", Money(total)));
}

void BalanceCounter::ReportStatsWrite(int changed) {
    if (changed >= 0) return;
    FirebaseService::SendSimpleMessageToAll("stats_write_failed", "earned_in_business", TotalBusinessIncome);
}

void BalanceCounter::SetPrimaryCarID(int id) {
    PrimaryCarID = id;
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET PRIMARY_CAR_ID = ?", id);
}

void BalanceCounter::SetPrimaryAircraftID(int id) {
    PrimaryAircraftID = id;
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET PRIMARY_AIRCRAFT_ID = ?", id);
}

void BalanceCounter::SetStockTax(double tax) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET STOCKS_TAX_TO_PAY = ?", Money(tax));
}
void BalanceCounter::SetStockTaxPenalty(double penalty) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET STOCKS_TAX_PENALTY = ?", Money(penalty));
}
void BalanceCounter::SetStockLastPaymentTax(UtcTime lastPaymentTax) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET STOCKS_TAX_UPDATE = ?", ToMillis(lastPaymentTax));
}
void BalanceCounter::SetStockTaxSystemLastTransitionTime(UtcTime lastTransition) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET COLUMN_STOCKS_TAX_SYSTEM_TRANSITION_TIME = ?",
                               ToMillis(lastTransition));
}
void BalanceCounter::SetPreviousStockTaxSystem(int taxSystem) {
    if (taxSystem != 0 && taxSystem != 1) {
        throw std::invalid_argument("There is no tax system " + std::to_string(taxSystem));
    }
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET STOCKS_TAX_SYSTEM_TYPE = ?", taxSystem);
}
void BalanceCounter::SetRealEstateTax(double tax) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET REAL_ESTATE_TAX_TO_PAY = ?", Money(tax));
}
void BalanceCounter::SetRealEstateTaxPenalty(double penalty) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET REAL_ESTATE_TAX_PENALTY = ?", Money(penalty));
}
void BalanceCounter::SetRealEstateLastPaymentTax(UtcTime lastPaymentTax) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET REAL_ESTATE_TAX_UPDATE = ?", ToMillis(lastPaymentTax));
}
void BalanceCounter::SetRealEstateTaxSystemLastTransitionTime(UtcTime lastTransition) {
    Database()->ExecuteCommand("UPDATE PLAYER_TABLE SET COLUMN_REAL_ESTATE_TAX_SYSTEM_TRANSITION_TIME = ?",
                               ToMillis(lastTransition));
}

bool BalanceCounter::AddBusiness(const std::shared_ptr<IBusiness>& business, IBusinessInfo& info) {
    const bool isSaved = Database()->TryRunInTransaction(
        [&] { return info.AddToDB(*Database()) && TryUpdateBalanceInDatabase(Balance); });
    if (!isSaved) {
        Log::Error("A new business could not be saved");
        return false;
    }
    if (info.Type() == BusinessType::Bank) {
        for (const char* name : {"bank_compensation_available", "bank_new_income"})
            Prefs().SetBoolValue(FormatInvariant("{0}_{1}", name, info.Id()), true);
    }
    _currentBusinesses.insert(_currentBusinesses.begin(), business);
    SetMaxBusinessCountReached();
    // TODO(online): let the notifications start, now that there is a business to tell of.
    business->OnBusinessInfoChanged.Subscribe(this, &BalanceCounter::ChangeBusinessInfo);
    OnBusinessOpened.Raise(business);
    OnBusinessesUpdated.Raise();
    return true;
}

void BalanceCounter::CloseBusiness(const std::shared_ptr<IBusiness>& business) {
    // The caller's reference may be the list's own.
    const std::shared_ptr<IBusiness> closed = business;
    // TODO(residence): take back the reward that boosts one chosen business, if it is this one.
    RemoveBusiness(closed);
    closed->RemoveBusiness();
}

void BalanceCounter::RemoveBusiness(const std::shared_ptr<IBusiness>& business) {
    const std::shared_ptr<IBusiness> removed = business;
    std::erase(_currentBusinesses, removed);
    OnBusinessRemoved.Raise(removed);
    OnBusinessesUpdated.Raise();
    removed->OnBusinessInfoChanged.Unsubscribe(this, &BalanceCounter::ChangeBusinessInfo);
}

void BalanceCounter::RemoveFromStoppedBusinesses(const IBusiness& business) {
    std::erase_if(stopedBusinesses, [&](const auto& stopped) { return stopped.get() == &business; });
}

void BalanceCounter::ChangeMany(const std::function<void()>& change) {
    const double balance = Balance;
    _isChangingMany = true;
    try {
        change();
    } catch (const std::exception& error) {
        Log::Error(std::string("A change of many businesses went wrong: ") + error.what());
    }
    _isChangingMany = false;
    if (std::exchange(_isBusinessInfoChanged, false)) ChangeBusinessInfo();
    if (Balance != balance) OnBalanceChanged.Raise();
}

void BalanceCounter::ChangeBusinessInfo() {
    if (_isChangingMany) {
        _isBusinessInfoChanged = true;
        return;
    }
    OnBusinessInfoChanged.Raise();
    OnBusinessesUpdated.Raise();
    _fortuneCheckRequested = true;
}

void BalanceCounter::SetMaxBusinessCountReached() {
    const int count = static_cast<int>(_currentBusinesses.size());
    if (GameData::MaxReachedBusinessesCount < count) GameData::MaxReachedBusinessesCount = count;
}

void BalanceCounter::StopUnpaidBusinesses() {
    for (const auto& business : GetBusinessList()) {
        auto* taxed = dynamic_cast<ITaxObject*>(business.get());
        if (!taxed || taxed->Status() == BusinessStatus::Stopped || !taxed->IsTaxPaymentExpired()) continue;
        stopedBusinesses.push_back(business);
        taxed->SetStatus(BusinessStatus::Stopped);
        FirebaseService::SendSimpleMessageToAll("AssetSuspended", "type", NameOf(business->GetBusinessType()));
    }
}

double BalanceCounter::GetCapitalization() const {
    double sum = 0;
    for (const auto& business : _currentBusinesses)
        sum += business->GetCapitalization();
    return sum;
}

double BalanceCounter::GetIncomePerHour() const {
    double sum = 0;
    for (const auto& business : _currentBusinesses)
        sum += business->GetIncome(false);
    return sum;
}

double BalanceCounter::GetBusinessesAllTimeIncome() const {
    double sum = 0;
    for (const auto& business : _currentBusinesses)
        sum += business->GetAllTimeIncome();
    return sum;
}

double BalanceCounter::GetFortune() const {
    // TODO(markets): add the owned stocks, buildings and coins.
    // TODO(possessions): add the vehicles, collection items and NFTs.
    // TODO(residence): add the residence.
    return Balance + GetCapitalization();
}

}  // namespace Korvane::Tessivar::Game
