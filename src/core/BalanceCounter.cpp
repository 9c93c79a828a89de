/*
 * Holds the economy together: it creates the parts that do the work, connects them to the engine's
 * callbacks and passes the features' calls on to them. Becoming the instance adds `StartUp`, which
 * loads the game and then calls `BeginEarning` and `FollowSettings`. From then on each frame lets
 * the timers catch up, and the end of the frame checks the milestones that a balance change has
 * requested. Pausing and quitting save the funds. The part that does a job also keeps its state,
 * which the public references merely expose.
 */
#include "core/BalanceCounter.h"

#include <algorithm>

#include "business/framework/IBusiness.h"
#include "core/economy/BoosterOfAll.h"
#include "core/economy/BusinessSlots.h"
#include "core/economy/FortuneMilestones.h"
#include "core/economy/IncomeTimers.h"
#include "core/economy/OwnedBusinesses.h"
#include "core/loading/StartUp.h"
#include "core/settings/SettingsContainer.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/time/Clock.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "markets/taxes/TaxesManager.h"
#include "online/adverts/AdsService.h"
#include "online/cloud/CloudSaveService.h"
#include "possessions/Items.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "residence/Residence.h"
#include "save/DatabaseService.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

using Services::GameServices;

REGISTER_COMPONENT(BalanceCounter);

namespace {

// Looked up on every call and possibly null, so the callbacks for pause, quit and destruction ask
// before they use it.
DataBase::DatabaseService* FindDatabase() {
    return GameServices::Get<DataBase::DatabaseService>();
}

}  // namespace

// Members are built in the order of their declaration in the header, not of this list. `_timers`
// must precede `_stockManager` and `_realEstate`, which take its events, and the references at the
// end bind to fields inside the parts, so they always show the present value.
BalanceCounter::BalanceCounter()
    : _owned(std::make_unique<OwnedBusinesses>(*this)),
      _slots(std::make_unique<BusinessSlots>(*this)),
      _booster(std::make_unique<BoosterOfAll>(*this)),
      _timers(std::make_unique<IncomeTimers>(*this)),
      _milestones(std::make_unique<FortuneMilestones>(*this)),
      _bankCardHandler(std::make_unique<Game::BankCardHandler>(*this)),
      _stockManager(std::make_unique<StockManager>(_timers->OnDividendsDue)),
      _cryptocurrencyManager(std::make_unique<CryptocurrencyManager>()),
      _realEstate(std::make_unique<RealEstate>(_timers->OnRentDue)),
      _taxesManager(std::make_unique<Taxes::TaxesManager>(*this)),
      stoppedBusinesses(_owned->Stopped()),
      LastUpdateTime(_timers->BusinessesPaidUntil()),
      StocksLastUpdateTime(_timers->DividendsPaidUntil()),
      BoosterStartTime(_booster->StartTime()),
      SlotExpandingID(_slots->ExpandingID()),
      SlotExpandingStartTime(_slots->ExpandingStartTime()) {
    // Just leaves a request; the check itself waits for `OnLateFrame`.
    OnBalanceChanged.Subscribe(this, &BalanceCounter::RequestFortuneCheck);
}

// Defined here because the header only declares the parts' classes, and `unique_ptr` needs the
// complete types to delete them.
BalanceCounter::~BalanceCounter() = default;

void BalanceCounter::OnBecameInstance() {
    Device::ReachabilityChanged().Subscribe(this, &BalanceCounter::UpdateInternetStatus);
    UpdateInternetStatus();
    LoadedGame::OnReplaced().Subscribe(this, &BalanceCounter::AnnounceReplaced);
    // Comes last, so that the subscriptions above are in place before loading can begin.
    Object().Add<StartUp>();
}

void BalanceCounter::BeginEarning() {
    _timers->Start();
    _milestones->Start();
    if (NotifyContainer) NotifyContainer->Setup();
}

void BalanceCounter::FollowSettings() {
    using Taxes::TaxesManager;
    // Unsubscribing first keeps a repeated call from subscribing twice, and also stops the watch
    // when the tax system has been switched off.
    OnGlobalTick.Unsubscribe(_taxesManager.get(), &TaxesManager::StopUnpaid);
    if (SettingsContainer::IncludingTaxSystem()) OnGlobalTick.Subscribe(_taxesManager.get(), &TaxesManager::StopUnpaid);
}

void BalanceCounter::OnFrame() {
    _timers->CatchUp();
}

void BalanceCounter::OnLateFrame() {
    _milestones->CheckIfRequested();
}

void BalanceCounter::OnPause(bool paused) {
    // A second component that is not the instance must neither save nor close anything; the same
    // check guards `OnQuit` and `OnDestroyed`.
    if (Instance != this) return;
    if (paused) {
        // The funds are saved before the cloud save starts. That one is not awaited, so the pause
        // does not wait for the network.
        if (FindDatabase()) SaveFunds();
        if (auto* cloudSave = GameServices::Get<Saves::CloudSaveService>()) cloudSave->TrySaveOnBackground().Forget();
        return;
    }
    _timers->Resume();
    if (auto* ads = GameServices::Get<Services::AdsService>()) ads->ShowWakeUpInterstitial();
}

void BalanceCounter::OnQuit() {
    if (Instance != this || !FindDatabase()) return;
    // Saving needs the open connection, so closing comes second.
    SaveFunds();
    FindDatabase()->CloseConnection();
}

void BalanceCounter::OnDestroyed() {
    if (Instance != this) return;
    LoadedGame::Release();
    if (FindDatabase()) FindDatabase()->CloseConnection();
}

// A replaced game changes everything at once, so the events are raised without comparing old and
// new values.
void BalanceCounter::AnnounceReplaced() {
    OnBalanceChanged.Raise();
    OnTicketsBalanceChanged.Raise(TicketsBalance);
    OnBusinessSlotsInfoChanged.Raise();
    OnBusinessInfoChanged.Raise();
    OnBusinessesUpdated.Raise();
}

void BalanceCounter::UpdateInternetStatus() {
    // Going on only when the state differs makes the flip below correct and raises the event once
    // per change. The flag starts as true, so a start offline raises it and a start online does
    // not.
    if (_hasInternet == Device::IsOnline()) return;
    _hasInternet = !_hasInternet;
    OnInternetStatusChanged.Raise();
    // Back online, pictures that are still missing are tried again.
    if (_hasInternet) LoadSprites().Forget();
}

// Summed anew on every call from money and the present value of possessions. Tickets are not part
// of it.
double BalanceCounter::GetFortune() const {
    return Balance + GetCapitalization() + _stockManager->GetStockTotalPrice() +
           _realEstate->GetOwnedBuildingsTotalPrice() + _cryptocurrencyManager->GetOwnedCryptoTotalPrice() +
           Items::Instance().GetTotalPrice() + Residence::OwnedCost();
}

void BalanceCounter::SetPrimaryCarID(int id) {
    // The field follows only when a row was changed, so that the profile does not show a choice
    // that was not saved. The database must exist here.
    if (FindDatabase()->ExecuteCommand("UPDATE PLAYER_TABLE SET PRIMARY_CAR_ID = ?", id) > 0) PrimaryCarID = id;
}

void BalanceCounter::SetPrimaryAircraftID(int id) {
    if (FindDatabase()->ExecuteCommand("UPDATE PLAYER_TABLE SET PRIMARY_AIRCRAFT_ID = ?", id) > 0)
        PrimaryAircraftID = id;
}

bool BalanceCounter::AddBusiness(const std::shared_ptr<IBusiness>& business, IBusinessInfo& info) {
    return _owned->Add(business, info);
}
bool BalanceCounter::CloseBusiness(const std::shared_ptr<IBusiness>& business) {
    return _owned->Close(business);
}
void BalanceCounter::RemoveBusiness(const std::shared_ptr<IBusiness>& business) {
    _owned->Remove(business);
}
BalanceCounter::Businesses BalanceCounter::GetBusinessList() const {
    return _owned->All();
}
void BalanceCounter::RemoveFromStoppedBusinesses(const IBusiness& business) {
    _owned->Resume(business);
}
double BalanceCounter::GetCapitalization() const {
    return _owned->Capitalization();
}
double BalanceCounter::GetIncomePerHour() const {
    return _owned->IncomePerHour();
}
double BalanceCounter::GetBusinessesAllTimeIncome() const {
    return _owned->AllTimeIncome();
}

void BalanceCounter::AddIncome(bool includingTax) {
    _timers->PayBusinesses(includingTax);
}
void BalanceCounter::AddStockIncome(bool includingTax) {
    _timers->PayDividends(includingTax);
}
UtcTime BalanceCounter::GetClampedLastUpdateTime(UtcTime lastUpdateTime) {
    // The later of the two times wins: an absence of 30 hours is cut to 24, one of 5 hours stays.
    // A time in the future passes unchanged; `ClampFutureSavedTime` deals with those.
    return std::max(lastUpdateTime, Clock::UtcNow() - MaxOfflineIncomeDuration);
}
void BalanceCounter::ClampFutureSavedTime() {
    _timers->ClampFutureTimes();
}

bool BalanceCounter::CanStartBooster() const {
    // Also false when the player owns no business, since `any_of` finds nothing in an empty list.
    return !SettingsContainer::IsBoosterEnabled() &&
           std::ranges::any_of(_owned->All(), [](const auto& business) { return business->GainsFromBoosterOfAll(); });
}
bool BalanceCounter::StartBooster() {
    // The check comes first, so a refused start leaves the saved start time alone.
    // `SetBoosterStartTime` skips it.
    return CanStartBooster() && _booster->Start();
}
bool BalanceCounter::SetBoosterStartTime() {
    return _booster->Start();
}
TimeSpan BalanceCounter::GetBoosterRemainingTime() const {
    return _booster->RemainingTime();
}

int BalanceCounter::BonusSlots() const {
    return _slots->Bonus();
}
int BalanceCounter::SlotsLimit() const {
    return _slots->Limit();
}
bool BalanceCounter::BuySlot(const std::shared_ptr<BuySlotInfo>& slot) {
    return _slots->Buy(slot);
}
TimeSpan BalanceCounter::GetSlotsUpgradingRemainingTime() const {
    return _slots->RemainingTime();
}
double BalanceCounter::GetSlotsUpgradingProgress() const {
    return _slots->Progress();
}
bool BalanceCounter::AddBusinessSlot(int slotId) {
    // Completes the slot at once, whereas `RestoreSlotsAfterLoad` leaves it to the part to see
    // whether the time has passed.
    return _slots->Complete(slotId);
}
void BalanceCounter::RestoreSlotsAfterLoad() {
    _slots->CompleteWhenDue();
}

void BalanceCounter::RequestFortuneCheck() {
    _milestones->RequestCheck();
}
void BalanceCounter::EndFortuneExclusionWindow(std::string_view source) {
    _milestones->EndExclusionWindow(source);
}
Task<> BalanceCounter::LoadSprites() {
    // The caller gets the task and may await it; `UpdateInternetStatus` lets it run on its own.
    return _milestones->LoadSprites();
}

}  // namespace Korvane::Tessivar::Game
