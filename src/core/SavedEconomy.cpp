// What the economy keeps in the save file: the player's row, the totals, the businesses and their slots.
#include <algorithm>
#include <charconv>

#include "business/framework/IBusiness.h"
#include "business/framework/TaxRegular.h"
#include "core/BalanceCounter.h"
#include "core/settings/AdditionalSlotsContainer.h"
#include "core/settings/SettingsContainer.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/PlayerDataTables.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;
using Services::FirebaseService;

namespace {

constexpr const char* TaxSystemActivated = "tax_system_activated";
// Holds a moment, not a length: the local ticks, as decimal text, at which the time without taxes
// began.
constexpr const char* DisabledTaxesPeriodLength = "enter_game_with_disabled_taxes_time";
// FinishLoading sets it to 1, and nothing here sets it back.
constexpr const char* TaxesEverBeenEnabled = "taxes_ever_been_enabled";

// Resets the row in place instead of deleting it; without a WHERE the update covers the whole
// table. The one bound parameter fills the three time stamps, so they agree and start at the wipe.
void ClearPlayerTableData(DatabaseService& database) {
    database.ExecuteCommand(
        "UPDATE PLAYER_TABLE SET BALANCE = 0, SAVED_TIME_STAMP = ?1, STOCKS_SAVED_TIME_STAMP = ?1, "
        "BOOSTER_ALL_ENABLED = 0, BOOSTER_ALL_TIME_LEFT = 0, SLOTS_EXPANDING_START_TIME = ?1, SLOT_ID_EXPANDING = -1",
        UnixMillis(Clock::UtcNow()));
}

}  // namespace

// Ties BalanceCounter to loading, releasing and wiping a save. The features register during static
// initialization, but their functions look up the BalanceCounter when called, so it need not exist
// at registration.
struct SavedEconomy {
    // Does not check the pointer: the counter must exist before a load begins. The release
    // function tests for it first.
    static BalanceCounter& Economy() { return *BalanceCounter::Instance; }

    static inline const SavedFeature::Registered player{{.name = "player",
                                                         .stage = LoadStage::Economy,
                                                         .keptTables = {"PLAYER_TABLE"},
                                                         .load = [](DatabaseService&) { Economy().LoadPlayer(); },
                                                         .wipe = ClearPlayerTableData}};
    static inline const SavedFeature::Registered businesses{
        {.name = "businesses",
         .stage = LoadStage::Businesses,
         .load =
             [](DatabaseService& database) {
                 // The businesses come first, because the tax setup walks the list that this call
                 // fills.
                 Economy().ReplaceBusinesses(SavedBusinesses::Read(database));
                 Economy().SetupBusinessesTaxes();
             },
         .release =
             [] {
                 if (BalanceCounter::Instance) Economy().ReplaceBusinesses({});
             },
         .wipe = [](DatabaseService&) { GameData::MaxReachedBusinessesCount = 0; }}};
    // The markets' loaders still see whether taxes were ever on before this start.
    static inline const SavedFeature::Registered taxHistory{
        {.name = "economy", .stage = LoadStage::Last, .load = [](DatabaseService&) { Economy().FinishLoading(); }}};
};

bool BalanceCounter::TaxSystemActiveState() {
    return Preferences::GetInt(TaxSystemActivated) == 1;
}

void BalanceCounter::SetTaxSystemActiveState(bool active) {
    Preferences::SetInt(TaxSystemActivated, active ? 1 : 0);
}

// Missing or unreadable text gives the present moment, so SetupBusinessesTaxes then finds
// practically no time without taxes to make up for.
UtcTime BalanceCounter::EnterGameWithDisabledTaxesTime() {
    const std::string text = Preferences::GetString(DisabledTaxesPeriodLength);
    std::int64_t ticks = 0;
    const auto parsed = std::from_chars(text.data(), text.data() + text.size(), ticks);
    return parsed.ec == std::errc() ? SavedTime::Read(ticks, TimeForm::LocalTicks) : Clock::UtcNow();
}

// Must write the same form that the getter reads, local ticks and not UTC ones.
void BalanceCounter::SetEnterGameWithDisabledTaxesTime(UtcTime time) {
    Preferences::SetString(DisabledTaxesPeriodLength, std::to_string(LocalTicks(time)));
}

void BalanceCounter::LoadPlayer() {
    const PlayerDataTable player = LoadedGame::PlayerRow();
    const StatsDataTable stats = Database()->ReadOnlyRow(StatsDataTable());

    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    // Notes when the time without taxes began. The key is tested so that later starts do not move
    // that moment forward.
    if (!hasTaxes && !Preferences::HasKey(DisabledTaxesPeriodLength))
        SetEnterGameWithDisabledTaxesTime(Clock::UtcNow());

    LastUpdateTime = player.SavedTimeStamp;
    StocksLastUpdateTime = player.StocksSavedTimeStamp;
    ClampFutureSavedTime();
    // The values are matched by position, so the order of the totals matters; two swapped ones
    // would still compile.
    LoadFunds({player.Balance,
               player.TicketBalance,
               {stats.EarnedInClicker, stats.EarnedInBusiness, stats.EarnedOnRealState, stats.EarnedOnDividend,
                stats.EarnedOnStocksSelling, stats.EarnedOnCryptoSelling, stats.EarnedOnJewelrySelling}});
    PrimaryCarID = player.PrimaryCarId;
    PrimaryAircraftID = player.PrimaryAircraftId;
    SlotExpandingStartTime = player.ExpandingSlotsStartTime;
    SlotExpandingID = player.SlotIdExpanding;
    // Whatever the column's name says, its value is taken as the start time. It is set before the
    // next line asks how much time remains, and a booster that ran out while the game was closed
    // loads as off.
    BoosterStartTime = player.BoosterAllTimeLeft;
    SettingsContainer::SetIsBoosterEnabled(player.BoosterAllActive && GetBoosterRemainingTime() > TimeSpan::Zero());
    LoadBoughtSlots();
}

// Runs in the last stage because SetupBusinessesTaxes must still read the old "ever enabled" mark,
// and the income repair needs both the totals and the businesses loaded.
void BalanceCounter::FinishLoading() {
    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    // Taxes are off while the saved state still says active, so the time without them starts at
    // this load.
    if (!hasTaxes && TaxSystemActiveState()) SetEnterGameWithDisabledTaxesTime(Clock::UtcNow());
    if (hasTaxes) Preferences::SetInt(TaxesEverBeenEnabled, 1);
    RepairTotalBusinessIncome();
}

// Serves as teardown too: the release function passes an empty list.
void BalanceCounter::ReplaceBusinesses(Businesses businesses) {
    // The member is emptied before the old businesses stop, so code that reads it meanwhile finds
    // none of them. Unsubscribing first keeps Stop from reaching ChangeBusinessInfo.
    for (const auto& business : std::exchange(_currentBusinesses, {})) {
        business->OnBusinessInfoChanged.Unsubscribe(this, &BalanceCounter::ChangeBusinessInfo);
        business->Stop();
    }
    stopedBusinesses.clear();
    // Stable, so businesses opened at the same moment keep the order in which they were read.
    std::stable_sort(businesses.begin(), businesses.end(), [](const auto& left, const auto& right) {
        return left->Info().OpenTime() < right->Info().OpenTime();
    });
    _currentBusinesses = std::move(businesses);
    for (const auto& business : _currentBusinesses)
        business->OnBusinessInfoChanged.Subscribe(this, &BalanceCounter::ChangeBusinessInfo);
    if (!_currentBusinesses.empty()) SetMaxBusinessCountReached();
}

// Moves payment times when taxes are on now but the saved state is not active. Businesses whose
// tax is not a TaxRegular are skipped, and without one that has it the GameData flags stay as they
// were.
void BalanceCounter::SetupBusinessesTaxes() {
    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    const bool wereEverEnabled = Preferences::GetInt(TaxesEverBeenEnabled) != 0;
    for (const auto& business : _currentBusinesses) {
        auto* tax = dynamic_cast<Taxes::TaxRegular*>(business->Tax());
        if (!tax) continue;
        // An active saved state means that taxes already ran, so the tutorial counts as done;
        // taxes that are merely switched on leave it open.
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
        // With a last payment on day 10, taxes off from day 12 and today day 20, the payment moves
        // to day 18: two days have passed, as on day 12. If the last payment is not older than the
        // break, or taxes were never on, the count starts today.
        const bool startsNow = enter <= last || !wereEverEnabled;
        tax->SetLastPaymentTime(startsNow ? Clock::UtcNow() : last + (Clock::UtcNow() - enter));
        // Writes the moved payment time to the save.
        business->Info().UpdateDBInfo(*Database());
    }
}

// Clears the list first, so a second load does not double it. Slot ids that the container does not
// know are left out.
void BalanceCounter::LoadBoughtSlots() {
    DatabaseService& database = *Database();
    database.BoughtSlots.clear();
    for (const auto& row :
         database.Query<BoughtSlotsDataTable>("SELECT * FROM BOUGHT_BUSINESS_SLOTS_TABLE ORDER BY COLUMN_SLOT_ID")) {
        const auto slot = Settings::additionalSlotsContainer->GetSlotByID(row.ID);
        if (slot) database.BoughtSlots.push_back(slot);
    }
}

// Only ever raises the total. With 900 in the total and 1000 in the businesses, the missing 100 is
// added; a total above the sum stays.
void BalanceCounter::RepairTotalBusinessIncome() {
    const double sum = GetBusinessesAllTimeIncome();
    if (sum <= TotalBusinessIncome) return;
    // Sent before the correction, so the message carries the old total.
    FirebaseService::SendSimpleMessageToAll("stats_business_income_repaired",
                                            {{"stats_value", TotalBusinessIncome}, {"businesses_value", sum}});
    AddBusinessAllTimeIncome(sum - TotalBusinessIncome);
}

// Tells listeners about replaced data in one go, after the booster and the slot expansion have
// been followed up. ReplaceBusinesses and LoadPlayer do not raise these events directly.
void BalanceCounter::AnnounceReplaced() {
    FollowBooster();
    FollowSlotExpansion();
    OnBalanceChanged.Raise();
    OnTicketsBalanceChanged.Raise(TicketsBalance);
    OnBusinessSlotsInfoChanged.Raise();
    OnBusinessInfoChanged.Raise();
    OnBusinessesUpdated.Raise();
}

}  // namespace Korvane::Tessivar::Game
