#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "business/framework/SavedBusinesses.h"
#include "core/GameServices.h"
#include "core/LongLivedComponent.h"
#include "core/economy/Wallet.h"
#include "core/loading/LoadedGame.h"
#include "engine/base/Event.h"
#include "engine/time/Instant.h"
#include "platform/analytics/EventValue.h"

namespace Korvane::Services {
class PrefsService;
}
namespace Korvane::Tessivar::DataBase {
class DatabaseService;
}

namespace Korvane::Tessivar::Game {

class BuySlotInfo;
class ClickerHandler;
class IBusiness;
class IBusinessInfo;
class NotifierContainer;

/// The economy: money and tickets, the owned businesses, and the time that pays them. Every feature adds and spends
/// through this object. It lives as long as the game, and starts it when it is created.
class BalanceCounter : public LongLivedComponent<BalanceCounter>, public Wallet {
public:
    using Businesses = SavedBusinesses::List;

    /// The longest absence that is paid.
    static constexpr TimeSpan MaxOfflineIncomeDuration = TimeSpan::FromHours(24);
    static constexpr int None = -1;

    BalanceCounter();

    // Read these freely; change them through the operations below.

    /// The vehicles that the profile shows, or `None`.
    int PrimaryCarID = None;
    int PrimaryAircraftID = None;
    UtcTime BoosterStartTime;
    /// Businesses and rent are paid up to here. During an income step it is the start of the interval being paid.
    UtcTime LastUpdateTime;
    /// Dividends are paid up to here.
    UtcTime StocksLastUpdateTime;
    UtcTime SlotExpandingStartTime;
    /// The slot that is being bought, or `None`.
    int SlotExpandingID = None;
    /// Owned businesses that earn nothing until their overdue tax is paid.
    Businesses stopedBusinesses;
    /// What the badges say.
    Ref<NotifierContainer> NotifyContainer;
    /// The earning screen; empty before the game scene runs.
    Ref<Game::ClickerHandler> ClickerHandler;

    /// Once a second. Every countdown runs on it.
    Event<> OnGlobalTick;
    Event<> OnBusinessInfoChanged;
    Event<> OnBusinessSlotsInfoChanged;
    Event<const std::shared_ptr<IBusiness>&> OnBusinessOpened;
    Event<const std::shared_ptr<IBusiness>&> OnBusinessRemoved;
    /// A business came, went or changed.
    Event<> OnBusinessesUpdated;
    /// The progress was wiped: features with a state of their own reset it.
    Event<> OnDatabaseCleared;
    Event<> OnInternetStatusChanged;
    // Raised by the features.
    Event<const std::shared_ptr<IBusiness>&> OnNewBusinessScreenOpened;
    Event<> OnResidenceImprovementBought;
    Event<> OnItemsUpdated;
    Event<> OnInvestmentUpdated;
    Event<> OnEarningsUpdated;
    Event<> OnProfileUpdated;
    Event<> OnBusinessUpgraded;

    // What `StartUp` calls.

    /// The saved game is loaded: the timers start, and the absence is paid.
    void BeginEarning();
    /// The remote values are known: the tick watches what they switch on.
    void FollowSettings();

    // The save file. Nothing is written before the saved game is loaded.

    void UpdateBalanceInDatabase() { SaveFunds(); }
    void UpdateTicketBalanceInDatabase() { SaveFunds(); }
    void UpdateDBStats() { SaveFunds(); }
    void UpdateStockDBStats() { SaveFunds(); }
    void UpdateJewelryDBStats() { SaveFunds(); }
    void SetPrimaryCarID(int id);
    void SetPrimaryAircraftID(int id);

    void SetStockTax(double tax);
    void SetStockTaxPenalty(double penalty);
    void SetStockLastPaymentTax(UtcTime lastPaymentTax);
    void SetStockTaxSystemLastTransitionTime(UtcTime lastTransition);
    /// 0 or 1; throws for anything else.
    void SetPreviousStockTaxSystem(int taxSystem);
    void SetRealEstateTax(double tax);
    void SetRealEstateTaxPenalty(double penalty);
    void SetRealEstateLastPaymentTax(UtcTime lastPaymentTax);
    void SetRealEstateTaxSystemLastTransitionTime(UtcTime lastTransition);

    // Owned businesses.

    /// Inserts the row of a new business, which is first in the list after the commit: the `write` of its purchase.
    bool AddBusiness(const std::shared_ptr<IBusiness>& business, IBusinessInfo& info);
    /// Deletes its rows; after the commit it is off the list and has ended. The `write` of its refund. False when it is
    /// not owned any more or its row stays.
    bool CloseBusiness(const std::shared_ptr<IBusiness>& business);
    void RemoveBusiness(const std::shared_ptr<IBusiness>& business);
    /// A copy of the list.
    Businesses GetBusinessList() const { return _currentBusinesses; }
    /// Its overdue tax was paid, or it was closed.
    void RemoveFromStoppedBusinesses(const IBusiness& business);

    double GetCapitalization() const;
    /// Before tax, stopped businesses included.
    double GetIncomePerHour() const;
    double GetBusinessesAllTimeIncome() const;
    /// The player's net worth.
    double GetFortune() const;

    // Income over time.

    /// Pays the businesses and the rent since `LastUpdateTime`, 24 hours at most.
    void AddIncome(bool includingTax);
    /// Pays the dividends since `StocksLastUpdateTime`, likewise.
    void AddStockIncome(bool includingTax);
    static UtcTime GetClampedLastUpdateTime(UtcTime lastUpdateTime);
    /// The clock went back: times of the future become now.
    void ClampFutureSavedTime();

    // The saved game.

    void LoadInfo() { LoadedGame::Load(); }
    void ReloadInfo() { LoadedGame::Reload(); }
    bool ClearAllData(bool resetTicket) { return LoadedGame::Wipe(resetTicket); }

    /// The player's taxes are activated.
    static bool TaxSystemActiveState();
    static void SetTaxSystemActiveState(bool active);
    /// When the game was entered with the tax feature off; now when it never was.
    static UtcTime EnterGameWithDisabledTaxesTime();
    static void SetEnterGameWithDisabledTaxesTime(UtcTime time);

    // The booster of all businesses and the business slots.

    /// Switches the booster on. False when it runs already or could not be saved. May be the `write` of a payment.
    bool StartBooster();
    /// The same, also while it runs.
    bool SetBoosterStartTime();
    TimeSpan GetBoosterRemainingTime() const;

    /// Slots that the residence grants.
    int BonusSlots() const;
    /// How many businesses the player may own.
    int SlotsLimit() const;
    /// Pays for a slot, which comes after its time. False, and nothing happens, when the balance does not cover it, it
    /// is owned already or another one is on its way.
    bool BuySlot(const std::shared_ptr<BuySlotInfo>& slot);
    TimeSpan GetSlotsUpgradingRemainingTime() const;
    /// From 0 to 1; 0 when none is on its way.
    double GetSlotsUpgradingProgress() const;
    /// The slot comes now. False when it is not the one on its way. May be the `write` of a payment.
    bool AddBusinessSlot(int slotId);
    /// Grants a slot whose time has passed meanwhile.
    void RestoreSlotsAfterLoad();

    // Milestones of the net worth.

    /// Net worth may have grown: the milestones are checked at the end of the frame.
    void RequestFortuneCheck() { _fortuneCheckRequested = true; }
    /// Ends the window that `FortuneExclusions::BeginWindow` opened, at the present net worth.
    void EndFortuneExclusionWindow(std::string_view source);
    /// Downloads the pictures of reached milestones that are not here yet, if no download runs. A failed one is tried
    /// again when the network comes back, at the next start and by this call.
    Task<> LoadSprites();

    void OnLateFrame() override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    void OnDestroyed() override;

private:
    void OnBecameInstance() override;

    static DataBase::DatabaseService* Database();
    static Services::PrefsService& Prefs();

    // BalanceCounter.cpp
    void ChangeBusinessInfo();
    void ChangeMany(const std::function<void()>& change);
    void SetMaxBusinessCountReached();
    void StopUnpaidBusinesses();

    // IncomeTimers.cpp
    void StartTimers();
    Routine Repeat(double seconds, void (BalanceCounter::*pass)());
    void BusinessPass();
    void StocksPass();
    void TickPass();
    void OnlineStatusPass();
    void PayBusiness(IBusiness& business, bool includingTax);
    void RepairNegativeBalance();
    void SaveBeforeLeaving();
    void UpdateInternetStatus();

    // SavedEconomy.cpp
    friend struct SavedEconomy;
    void LoadPlayer();
    void FinishLoading();
    void AnnounceReplaced();
    void ReplaceBusinesses(Businesses businesses);
    void SetupBusinessesTaxes();
    void LoadBoughtSlots();
    void RepairTotalBusinessIncome();

    // BoostersAndSlots.cpp
    void CheckBoosterEnabled();
    void FollowBooster();
    void CheckSlotsUpgraded();
    void FollowSlotExpansion();

    // Milestones.cpp
    void SetFortuneEvents();
    bool TrySendFortuneEvent(const std::string& eventName);
    Platform::EventParameters SetParameters() const;
    bool AddSpritesToLoad(std::string_view eventName);

    Businesses _currentBusinesses;
    /// The saved game is loaded and the timers run.
    bool _counterInited = false;
    bool _fortuneCheckRequested = false;
    /// While many businesses change, as in an income step, what follows from it is told once, at the end.
    bool _isChangingMany = false;
    bool _isBusinessInfoChanged = false;
    bool _hasInternet = true;
    bool _isFirstBusinessPass = true;
    bool _isFirstOnlineStatus = true;
};

}  // namespace Korvane::Tessivar::Game
