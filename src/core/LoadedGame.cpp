// From the save file to the running game and back: loading, reloading and the wipe of the player's progress.
#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "business/framework/IBusiness.h"
#include "business/framework/TaxRegular.h"
#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "core/settings/SettingsContainer.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/PlayerDataTables.h"
#include "core/settings/AdditionalSlotsContainer.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;
using Services::AdsService;
using Services::FirebaseService;
using Services::GameServices;

namespace {

constexpr const char* TaxSystemActivated = "tax_system_activated";
// The entry holds a moment, not a length: local ticks written as decimal text.
constexpr const char* DisabledTaxesPeriodLength = "enter_game_with_disabled_taxes_time";
constexpr const char* TaxesEverBeenEnabled = "taxes_ever_been_enabled";

/// The one row of a table; a save file without it is damaged.
template <class Row>
Row ReadOnlyRow(DatabaseService& database, std::string_view sql) {
    // Only the first row counts, and further rows are ignored. An empty result throws, which ends
    // LoadInfo before it has touched the running game.
    const std::vector<Row> rows = database.Query<Row>(sql);
    if (rows.empty()) throw std::runtime_error("the save file has no answer to " + std::string(sql));
    return rows.front();
}

}  // namespace

bool BalanceCounter::TaxSystemActiveState() {
    // A stored value other than 1 reads as inactive.
    return Preferences::GetInt(TaxSystemActivated) == 1;
}

void BalanceCounter::SetTaxSystemActiveState(bool active) {
    Preferences::SetInt(TaxSystemActivated, active ? 1 : 0);
}

UtcTime BalanceCounter::EnterGameWithDisabledTaxesTime() {
    const std::string text = Preferences::GetString(DisabledTaxesPeriodLength);
    std::int64_t ticks = 0;
    const auto parsed = std::from_chars(text.data(), text.data() + text.size(), ticks);
    // Text that does not begin with a number that fits 64 bits gives the present time, so the
    // period without taxes counts as just begun. The ticks must be read in the same local form in
    // which SetEnterGameWithDisabledTaxesTime writes them.
    return parsed.ec == std::errc() ? SavedTime::Read(ticks, TimeForm::LocalTicks) : Clock::UtcNow();
}

void BalanceCounter::SetEnterGameWithDisabledTaxesTime(UtcTime time) {
    Preferences::SetString(DisabledTaxesPeriodLength, std::to_string(LocalTicks(time)));
}

void BalanceCounter::LoadInfo(bool restore) {
    // Everything is read before anything changes.
    DatabaseService& database = *Database();
    const auto player = ReadOnlyRow<PlayerDataTable>(database, "SELECT * FROM PLAYER_TABLE");
    const auto stats = ReadOnlyRow<StatsDataTable>(database, "SELECT * FROM STATS_TABLE");

    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    // A moment already stored stays, so that repeated loads do not move the start of the period
    // from which SetupBusinessesTaxes measures.
    if (!hasTaxes && !Preferences::HasKey(DisabledTaxesPeriodLength))
        SetEnterGameWithDisabledTaxesTime(Clock::UtcNow());

    // The saved time can lie ahead of the clock. With 12:00 in the save and 11:00 on the clock,
    // the businesses are read against 11:00.
    const UtcTime savedTime = player.SavedTimeStamp;
    // The records of the businesses count from this time.
    const UtcTime before = std::exchange(LastUpdateTime, std::min(savedTime, Clock::UtcNow()));
    Businesses businesses;
    try {
        businesses = SavedBusinesses::Read(database);
    } catch (...) {
        // The running game goes on with its old businesses after a failed read, so it needs its
        // old time back as well.
        LastUpdateTime = before;
        throw;
    }

    // The time from the row replaces the capped one that served the reading. Both saved times are
    // in place before ClampFutureSavedTime is called.
    LastUpdateTime = savedTime;
    StocksLastUpdateTime = player.StocksSavedTimeStamp;
    ClampFutureSavedTime();
    LoadFunds({player.Balance,
               player.TicketBalance,
               {stats.EarnedInClicker, stats.EarnedInBusiness, stats.EarnedOnRealState, stats.EarnedOnDividend,
                stats.EarnedOnStocksSelling, stats.EarnedOnCryptoSelling, stats.EarnedOnJewelrySelling}});
    PrimaryCarID = player.PrimaryCarId;
    PrimaryAircraftID = player.PrimaryAircraftId;
    SlotExpandingStartTime = player.ExpandingSlotsStartTime;
    SlotExpandingID = player.SlotIdExpanding;
    BoosterStartTime = player.BoosterAllTimeLeft;
    // The saved flag is not enough: a booster whose time ran out while the game was closed comes
    // back switched off.
    SettingsContainer::SetIsBoosterEnabled(player.BoosterAllActive && GetBoosterRemainingTime() > TimeSpan::Zero());

    // The new list must be in place before SetupBusinessesTaxes, which walks through the current
    // businesses.
    ReplaceBusinesses(std::move(businesses));
    LoadBoughtSlots();
    SetupBusinessesTaxes();
    // TODO(markets): set up the taxes of stocks and real estate (a stored system other than 0 and 1 counts as 0), then
    // the tax manager.
    // TODO(residence): set up the vault's resources.
    if (!hasTaxes && TaxSystemActiveState()) SetEnterGameWithDisabledTaxesTime(Clock::UtcNow());
    // This has to follow SetupBusinessesTaxes, which needs the answer of the earlier loads. On the
    // first load with taxes it still finds the mark unset and starts the deadlines now.
    if (hasTaxes) Preferences::SetInt(TaxesEverBeenEnabled, 1);
    // TODO(possessions): set up the bank cards from the player's row.
    if (auto* ads = restore ? nullptr : GameServices::Get<AdsService>()) ads->InitializePurchasedNoAds(player);
    RepairTotalBusinessIncome();
}

void BalanceCounter::ReplaceBusinesses(Businesses businesses) {
    // The list is already empty while the old businesses stop, and each is unsubscribed first, so
    // a change raised by Stop no longer reaches ChangeBusinessInfo.
    for (const auto& business : std::exchange(_currentBusinesses, {})) {
        business->OnBusinessInfoChanged.Unsubscribe(this, &BalanceCounter::ChangeBusinessInfo);
        business->Stop();
    }
    stopedBusinesses.clear();
    // Oldest first; businesses with the same opening time keep the order in which they were passed
    // in.
    std::stable_sort(businesses.begin(), businesses.end(), [](const auto& left, const auto& right) {
        return left->Info().OpenTime() < right->Info().OpenTime();
    });
    _currentBusinesses = std::move(businesses);
    for (const auto& business : _currentBusinesses)
        business->OnBusinessInfoChanged.Subscribe(this, &BalanceCounter::ChangeBusinessInfo);
    SetMaxBusinessCountReached();
}

void BalanceCounter::SetupBusinessesTaxes() {
    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    const bool wereEverEnabled = Preferences::GetInt(TaxesEverBeenEnabled) != 0;
    for (const auto& business : _currentBusinesses) {
        auto* tax = dynamic_cast<Taxes::TaxRegular*>(business->Tax());
        // Businesses with another kind of tax, or none, are passed over. The two GameData flags
        // are set inside this loop, so without a regular tax they stay as they were.
        if (!tax) continue;
        // A tax system that is already active also marks the tutorial as completed, while taxes
        // that are merely included set the first flag alone.
        if (!GameData::BasicTaxSystemActivated && TaxSystemActiveState()) {
            GameData::BasicTaxSystemActivated = true;
            GameData::TaxesTutorialCompleted = true;
        } else if (hasTaxes) {
            GameData::BasicTaxSystemActivated = true;
        }
        if (!hasTaxes || TaxSystemActiveState()) continue;

        // The time without taxes does not count towards the deadline.
        const UtcTime enter = EnterGameWithDisabledTaxesTime();
        const UtcTime last = tax->GetLastPaymentTime();
        // With the last payment on day 10, the period without taxes from day 12 and today day 20,
        // the payment moves by 8 days to day 18, so the 2 days that had already run still count.
        // If the period began on day 10 or earlier, or taxes were never enabled before, the
        // payment time becomes today.
        const bool startsNow = enter <= last || !wereEverEnabled;
        tax->SetLastPaymentTime(startsNow ? Clock::UtcNow() : last + (Clock::UtcNow() - enter));
        // The moved payment time goes to the save file at once.
        business->Info().UpdateDBInfo(*Database());
    }
}

void BalanceCounter::LoadBoughtSlots() {
    DatabaseService& database = *Database();
    // Emptied first, so that a reload does not list the slots twice.
    database.BoughtSlots.clear();
    for (const auto& row :
         database.Query<BoughtSlotsDataTable>("SELECT * FROM BOUGHT_BUSINESS_SLOTS_TABLE ORDER BY COLUMN_SLOT_ID")) {
        const auto slot = Settings::additionalSlotsContainer->GetSlotByID(row.ID);
        // A bought slot whose number the settings do not know is left out.
        if (slot) database.BoughtSlots.push_back(slot);
    }
}

void BalanceCounter::RepairTotalBusinessIncome() {
    const double sum = GetBusinessesAllTimeIncome();
    // The total is only ever raised. With a total of 500 and businesses that earned 800, the
    // missing 300 is added; a total of 900 would stay.
    if (sum <= TotalBusinessIncome) return;
    // Sent before the correction, so that the message carries the old total.
    FirebaseService::SendSimpleMessageToAll("stats_business_income_repaired",
                                            {{"stats_value", TotalBusinessIncome}, {"businesses_value", sum}});
    AddBusinessAllTimeIncome(sum - TotalBusinessIncome);
}

void BalanceCounter::ReloadInfo() {
    // If this throws, none of the events below is raised. They wait until the new state is
    // complete, because listeners read from it.
    LoadInfo(true);
    // TODO(markets): set up the real estate with its tax regime, and the coins.
    FollowBooster();
    FollowSlotExpansion();
    OnBalanceChanged.Raise();
    OnTicketsBalanceChanged.Raise(TicketsBalance);
    OnBusinessSlotsInfoChanged.Raise();
    OnBusinessInfoChanged.Raise();
    OnBusinessesUpdated.Raise();
}

bool BalanceCounter::ClearAllData(bool resetTicket) {
    // ClearProgress is not tried on an unavailable database. Either failure returns before
    // anything in memory has changed.
    if (!Database()->IsAvailable() || !Database()->ClearProgress()) {
        Log::Error("The progress could not be wiped");
        return false;
    }
    // Nobody ran since the rows went: the old businesses had no time to write them again.
    ReplaceBusinesses({});
    GameData::MaxReachedBusinessesCount = 0;
    // Funds other than the tickets fall back to their defaults. The tickets survive unless
    // resetTicket clears them below.
    LoadFunds({.tickets = TicketsBalance});
    OnBalanceChanged.Raise();
    if (resetTicket) SetTicketBalance(0);
    LastUpdateTime = StocksLastUpdateTime = SlotExpandingStartTime = Clock::UtcNow();
    BoosterStartTime = UtcTime();
    SlotExpandingID = PrimaryCarID = PrimaryAircraftID = None;
    SettingsContainer::SetIsBoosterEnabled(false);
    FollowBooster();
    FollowSlotExpansion();
    // TODO(possessions): reset the bank cards.
    // TODO(markets): reset the owned stocks, coins and buildings with their taxes, and the tax manager.
    ResetForbes();

    // Raised after the resets above, so that listeners find the wiped state.
    OnBusinessInfoChanged.Raise();
    OnDatabaseCleared.Raise();
    // TODO(shop): reset the offers and bundles, if their controller exists.
    return true;
}

void BalanceCounter::ResetForbes() {
    // These go through PrefsService and so into the save file. An empty text there reads as the
    // caller's default.
    for (const char* name : {"first_name_player", "last_name_player", "specialization_player"})
        Prefs().SetStringValue(name, "");
    for (const char* popup : {"top_1_popup_shown", "top_200_popup_shown"})
        Prefs().SetBoolValue(popup, false);
    constexpr int NotListed = 201;
    for (const char* place : {"player_forbes_place", "player_forbes_place_last"})
        Prefs().SetIntValue(place, NotListed);
}

}  // namespace Korvane::Tessivar::Game
