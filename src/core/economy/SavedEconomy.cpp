// What the economy keeps in the save file: the player's row, the totals, the businesses and their slots.
#include <charconv>

#include "business/framework/IBusiness.h"
#include "business/framework/SavedBusinesses.h"
#include "business/framework/TaxRegular.h"
#include "core/BalanceCounter.h"
#include "core/economy/BoosterOfAll.h"
#include "core/economy/BusinessSlots.h"
#include "core/economy/IncomeTimers.h"
#include "core/economy/OwnedBusinesses.h"
#include "core/economy/TaxSwitches.h"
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
constexpr const char* DisabledTaxesPeriodLength = "enter_game_with_disabled_taxes_time";

void ClearPlayerTableData(DatabaseService& database) {
    database.ExecuteCommand(
        "UPDATE PLAYER_TABLE SET BALANCE = 0, SAVED_TIME_STAMP = ?1, STOCKS_SAVED_TIME_STAMP = ?1, "
        "BOOSTER_ALL_ENABLED = 0, BOOSTER_ALL_TIME_LEFT = 0, SLOTS_EXPANDING_START_TIME = ?1, SLOT_ID_EXPANDING = -1",
        UnixMillis(Clock::UtcNow()));
}

void ClearTickets(DatabaseService& database) {
    database.ExecuteCommand("UPDATE PLAYER_TABLE SET TICKET_BALANCE = 0");
}

void LoadPlayer(DatabaseService& database) {
    const PlayerDataTable player = LoadedGame::PlayerRow();
    const StatsDataTable stats = database.ReadOnlyRow(StatsDataTable());

    if (!SettingsContainer::IncludingTaxSystem() && !Preferences::HasKey(DisabledTaxesPeriodLength))
        BalanceCounter::SetEnterGameWithDisabledTaxesTime(Clock::UtcNow());

    BalanceCounter& economy = Economy();
    economy.Timers().Load(player.SavedTimeStamp, player.StocksSavedTimeStamp);
    economy.LoadFunds({player.Balance,
                       player.TicketBalance,
                       {stats.EarnedInClicker, stats.EarnedInBusiness, stats.EarnedOnRealState, stats.EarnedOnDividend,
                        stats.EarnedOnStocksSelling, stats.EarnedOnCryptoSelling, stats.EarnedOnJewelrySelling}});
    economy.PrimaryCarID = player.PrimaryCarId;
    economy.PrimaryAircraftID = player.PrimaryAircraftId;
    economy.AllBooster().Load(player.BoosterAllActive, player.BoosterAllTimeLeft);
    economy.Slots().Load(player.SlotIdExpanding, player.ExpandingSlotsStartTime);
}

void SetupBusinessesTaxes(DatabaseService& database) {
    for (const auto& business : Economy().Owned().All()) {
        auto* tax = dynamic_cast<Taxes::TaxRegular*>(business->Tax());
        if (!tax) continue;
        TaxSwitches::NoteLoadedRegularTax();
        if (!TaxSwitches::AreTaxesReturning()) continue;
        const UtcTime last = tax->GetLastPaymentTime();
        tax->SetLastPaymentTime(TaxSwitches::SkipTimeWithoutTaxes(last, last));
        business->Info().UpdateDBInfo(database);
    }
}

void LoadBusinesses(DatabaseService& database) {
    Economy().Owned().Replace(SavedBusinesses::Read(database));
    SetupBusinessesTaxes(database);
}

void ReleaseBusinesses() {
    if (BalanceCounter::Instance) Economy().Owned().Replace({});
}

void RepairTotalBusinessIncome() {
    const double total = Economy().TotalBusinessIncome;
    const double sum = Economy().GetBusinessesAllTimeIncome();
    if (sum <= total) return;
    FirebaseService::SendSimpleMessageToAll("stats_business_income_repaired",
                                            {{"stats_value", total}, {"businesses_value", sum}});
    Economy().AddBusinessAllTimeIncome(sum - total);
}

void FinishLoading(DatabaseService&) {
    const bool hasTaxes = SettingsContainer::IncludingTaxSystem();
    if (!hasTaxes && BalanceCounter::TaxSystemActiveState())
        BalanceCounter::SetEnterGameWithDisabledTaxesTime(Clock::UtcNow());
    if (hasTaxes) TaxSwitches::WereEverEnabled = true;
    RepairTotalBusinessIncome();
}

const SavedFeature::Registered savedPlayer({.name = "player",
                                            .stage = LoadStage::Economy,
                                            .keptTables = {"PLAYER_TABLE"},
                                            .load = LoadPlayer,
                                            .wipe = ClearPlayerTableData,
                                            .wipeTickets = ClearTickets});
const SavedFeature::Registered savedBusinesses({.name = "businesses",
                                                .stage = LoadStage::Businesses,
                                                .load = LoadBusinesses,
                                                .release = ReleaseBusinesses,
                                                .wipe = [](DatabaseService&) {
                                                    GameData::MaxReachedBusinessesCount = 0;
                                                }});
// The markets' loaders still see whether taxes were ever on before this start.
const SavedFeature::Registered savedTaxHistory({.name = "economy", .stage = LoadStage::Last, .load = FinishLoading});

}  // namespace

bool BalanceCounter::TaxSystemActiveState() {
    return Preferences::GetInt(TaxSystemActivated) == 1;
}

void BalanceCounter::SetTaxSystemActiveState(bool active) {
    Preferences::SetInt(TaxSystemActivated, active ? 1 : 0);
}

UtcTime BalanceCounter::EnterGameWithDisabledTaxesTime() {
    const std::string text = Preferences::GetString(DisabledTaxesPeriodLength);
    std::int64_t ticks = 0;
    const auto parsed = std::from_chars(text.data(), text.data() + text.size(), ticks);
    return parsed.ec == std::errc() ? SavedTime::Read(ticks, TimeForm::LocalTicks) : Clock::UtcNow();
}

void BalanceCounter::SetEnterGameWithDisabledTaxesTime(UtcTime time) {
    Preferences::SetString(DisabledTaxesPeriodLength, std::to_string(LocalTicks(time)));
}

}  // namespace Korvane::Tessivar::Game
