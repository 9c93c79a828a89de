#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "core/GameServices.h"
#include "core/LongLivedComponent.h"
#include "core/economy/Wallet.h"
#include "core/loading/LoadedGame.h"
#include "engine/base/Event.h"
#include "engine/time/Instant.h"

namespace Korvane::Tessivar::Game {

class BankCardHandler;
class BoosterOfAll;
class BusinessSlots;
class BuySlotInfo;
class ClickerHandler;
class CryptocurrencyManager;
class FortuneMilestones;
class IBusiness;
class IBusinessInfo;
class IncomeTimers;
class NotifierContainer;
class OwnedBusinesses;
class RealEstate;
class StockManager;
namespace Taxes {
class TaxesManager;
}

/// The economy as the features see it: the `Wallet` that they pay with, the events of the whole game, and the way to
/// the parts in `core/economy/`, which do the work. It lives as long as the game, and starts it when it is created.
class BalanceCounter : public LongLivedComponent<BalanceCounter>, public Wallet {
public:
    using Businesses = std::vector<std::shared_ptr<IBusiness>>;

    /// The longest absence that is paid.
    static constexpr TimeSpan MaxOfflineIncomeDuration = TimeSpan::FromHours(24);
    static constexpr int None = -1;

    BalanceCounter();
    ~BalanceCounter() override;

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

private:
    // After the events that they follow, before the names that refer to them.
    const std::unique_ptr<OwnedBusinesses> _owned;
    const std::unique_ptr<BusinessSlots> _slots;
    const std::unique_ptr<BoosterOfAll> _booster;
    const std::unique_ptr<IncomeTimers> _timers;
    const std::unique_ptr<FortuneMilestones> _milestones;
    const std::unique_ptr<Game::BankCardHandler> _bankCardHandler;
    const std::unique_ptr<StockManager> _stockManager;
    const std::unique_ptr<CryptocurrencyManager> _cryptocurrencyManager;
    const std::unique_ptr<RealEstate> _realEstate;
    const std::unique_ptr<Taxes::TaxesManager> _taxesManager;

public:
    OwnedBusinesses& Owned() const { return *_owned; }
    BusinessSlots& Slots() const { return *_slots; }
    Game::BankCardHandler& BankCardHandler() const { return *_bankCardHandler; }
    BoosterOfAll& AllBooster() const { return *_booster; }
    IncomeTimers& Timers() const { return *_timers; }
    StockManager& GetStockManager() const { return *_stockManager; }
    CryptocurrencyManager& GetCryptoManager() const { return *_cryptocurrencyManager; }
    RealEstate& GetRealEstate() const { return *_realEstate; }
    Taxes::TaxesManager& GetTaxesManager() const { return *_taxesManager; }

    /// What the badges say.
    Ref<NotifierContainer> NotifyContainer;
    /// The earning screen; empty before the game scene runs.
    Ref<Game::ClickerHandler> ClickerHandler;

    /// The vehicles that the profile shows, or `None`.
    int PrimaryCarID = None;
    int PrimaryAircraftID = None;
    void SetPrimaryCarID(int id);
    void SetPrimaryAircraftID(int id);

    // Owned businesses.

    /// Those that earn nothing until their overdue tax is paid.
    const Businesses& stoppedBusinesses;

    /// Inserts the row of a new business, which is first in the list after the commit: the `write` of its purchase.
    bool AddBusiness(const std::shared_ptr<IBusiness>& business, IBusinessInfo& info);
    /// Deletes its rows; after the commit it is off the list and has ended. The `write` of its refund. False when it is
    /// not owned any more or its row stays.
    bool CloseBusiness(const std::shared_ptr<IBusiness>& business);
    void RemoveBusiness(const std::shared_ptr<IBusiness>& business);
    /// A copy of the list.
    Businesses GetBusinessList() const;
    /// Its overdue tax was paid.
    void RemoveFromStoppedBusinesses(const IBusiness& business);

    double GetCapitalization() const;
    /// Before tax, stopped businesses included.
    double GetIncomePerHour() const;
    double GetBusinessesAllTimeIncome() const;

    // Income over time.

    /// Businesses and rent are paid up to here. During an income step it is the start of the interval being paid.
    const UtcTime& LastUpdateTime;
    /// Dividends are paid up to here.
    const UtcTime& StocksLastUpdateTime;

    /// Pays the businesses and the rent since `LastUpdateTime`, 24 hours at most. Nothing within a transaction.
    void AddIncome(bool includingTax);
    /// Pays the dividends since `StocksLastUpdateTime`, likewise.
    void AddStockIncome(bool includingTax);
    static UtcTime GetClampedLastUpdateTime(UtcTime lastUpdateTime);
    /// The clock went back: times of the future become now.
    void ClampFutureSavedTime();

    /// The player's taxes are activated.
    static bool TaxSystemActiveState();
    static void SetTaxSystemActiveState(bool active);
    /// When the game was entered with the tax feature off; now when it never was.
    static UtcTime EnterGameWithDisabledTaxesTime();
    static void SetEnterGameWithDisabledTaxesTime(UtcTime time);

    // The booster of all businesses.

    const UtcTime& BoosterStartTime;

    /// It does not run yet, and would raise something.
    bool CanStartBooster() const;
    /// Switches the booster on. False when that is not possible or could not be saved. May be the `write` of a payment.
    bool StartBooster();
    /// The same, also while it runs.
    bool SetBoosterStartTime();
    TimeSpan GetBoosterRemainingTime() const;

    // Business slots.

    /// The slot that is being bought, or `None`.
    const int& SlotExpandingID;
    const UtcTime& SlotExpandingStartTime;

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

    // Net worth and its milestones.

    double GetFortune() const;
    /// Net worth may have grown: the milestones are checked at the end of the frame.
    void RequestFortuneCheck();
    /// Ends the window that `FortuneExclusions::BeginWindow` opened, at the present net worth.
    void EndFortuneExclusionWindow(std::string_view source);
    /// Downloads the pictures of reached milestones that are not here yet, if no download runs. A failed one is tried
    /// again when the network comes back, at the next start and by this call.
    Task<> LoadSprites();

    // The saved game.

    void LoadInfo() { LoadedGame::Load(); }
    void ReloadInfo() { LoadedGame::Reload(); }
    bool ClearAllData(bool resetTicket) { return LoadedGame::Wipe(resetTicket); }

    // No payment needs these: each saves itself.
    bool TryUpdateBalanceInDatabase() { return SaveFunds(); }
    void UpdateBalanceInDatabase() { SaveFunds(); }
    void UpdateTicketBalanceInDatabase() { SaveFunds(); }
    void UpdateDBStats() { SaveFunds(); }
    void UpdateStockDBStats() { SaveFunds(); }
    void UpdateJewelryDBStats() { SaveFunds(); }

    // What `StartUp` calls.

    /// The saved game is loaded: the timers start, and the absence is paid.
    void BeginEarning();
    /// The remote values are known: the tick watches what they switch on.
    void FollowSettings();

    void OnFrame() override;
    void OnLateFrame() override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    void OnDestroyed() override;

private:
    void OnBecameInstance() override;
    void AnnounceReplaced();
    void UpdateInternetStatus();

    bool _hasInternet = true;
};

}  // namespace Korvane::Tessivar::Game

namespace Korvane {

/// The economy. Who may run before its first scene, or after the end, asks `BalanceCounter::Instance` instead.
inline Tessivar::Game::BalanceCounter& Economy() {
    return *Tessivar::Game::BalanceCounter::Instance;
}

}  // namespace Korvane
