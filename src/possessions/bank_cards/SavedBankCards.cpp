// The bank card that the player carries, and the best one that is open.
#include "core/BalanceCounter.h"
#include "possessions/bank_cards/BankCardHandler.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SavedFeature.h"
#include "shell/badges/NotifierContainer.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void Load(DatabaseService&) {
    const PlayerDataTable player = LoadedGame::PlayerRow();
    BalanceCounter::Instance->BankCardHandler().Reload(player.BankCardId, player.MaxOpenedBankCardId);
}

void Release() {
    if (BalanceCounter::Instance) BalanceCounter::Instance->BankCardHandler().Release();
}

void Wipe(DatabaseService& database) {
    database.ExecuteCommand("UPDATE PLAYER_TABLE SET BANK_CARD_ID = 0, MAX_OPENED_BANK_CARD_ID = 0");
    if (BalanceCounter::Instance && BalanceCounter::Instance->NotifyContainer)
        BalanceCounter::Instance->NotifyContainer->ResetCardNotifications();
}

const SavedFeature::Registered saved(
    {.name = "bank cards", .stage = LoadStage::Last, .load = Load, .release = Release, .wipe = Wipe});

}  // namespace

}  // namespace Korvane::Tessivar::Game
