#include "core/BalanceCounter.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "business/framework/IBusiness.h"
#include "business/framework/ITaxObject.h"
#include "core/PrefsService.h"
#include "core/TimeFormatter.h"
#include "core/config/EnumNames.h"
#include "core/loading/StartUp.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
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

std::int64_t ToMillis(UtcTime time) {
    return TimeFormatter::GetDateTimeMillis(time);
}

}  // namespace

BalanceCounter::BalanceCounter()
    : BoosterStartTime(Clock::UtcNow()), LastUpdateTime(Clock::UtcNow()), StocksLastUpdateTime(Clock::UtcNow()) {
    OnBalanceChanged.Subscribe(this, &BalanceCounter::RequestFortuneCheck);
}

void BalanceCounter::OnBecameInstance() {
    Device::ReachabilityChanged().Subscribe(this, &BalanceCounter::UpdateInternetStatus);
    UpdateInternetStatus();
    LoadedGame::OnReplaced().Subscribe(this, &BalanceCounter::AnnounceReplaced);
    Object().Add<StartUp>();
}

DatabaseService* BalanceCounter::Database() {
    return GameServices::Get<DatabaseService>();
}
PrefsService& BalanceCounter::Prefs() {
    return *GameServices::Get<PrefsService>();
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
    if (!Database()->TryRunInTransaction([&] { return info.AddToDB(*Database()).has_value(); })) {
        Log::Error("A new business could not be saved");
        return false;
    }
    if (info.Type() == BusinessType::Bank) {
        for (const char* name : {"bank_compensation_available", "bank_new_income"})
            Prefs().SetBoolValue(FormatInvariant("{0}_{1}", name, info.Id()), true);
    }
    Database()->AfterCommit([this, business] {
        _currentBusinesses.insert(_currentBusinesses.begin(), business);
        SetMaxBusinessCountReached();
        // TODO(online): let the notifications start, now that there is a business to tell of.
        business->OnBusinessInfoChanged.Subscribe(this, &BalanceCounter::ChangeBusinessInfo);
        OnBusinessOpened.Raise(business);
        OnBusinessesUpdated.Raise();
    });
    return true;
}

bool BalanceCounter::CloseBusiness(const std::shared_ptr<IBusiness>& business) {
    if (std::find(_currentBusinesses.begin(), _currentBusinesses.end(), business) == _currentBusinesses.end())
        return false;
    // The caller's reference may be the list's own.
    const std::shared_ptr<IBusiness> closed = business;
    return Database()->TryRunInTransaction([&] {
        // TODO(residence): take back the reward that boosts one chosen business, if it is this one.
        Database()->AfterCommit([this, closed] { RemoveBusiness(closed); });
        return closed->RemoveBusiness();
    });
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
    _isChangingMany = true;
    try {
        change();
    } catch (const std::exception& error) {
        Log::Error(std::string("A change of many businesses went wrong: ") + error.what());
    }
    _isChangingMany = false;
    if (std::exchange(_isBusinessInfoChanged, false)) ChangeBusinessInfo();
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
