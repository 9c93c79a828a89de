#include "possessions/bank_cards/SavedBankCards.h"

#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

const SavedFeature::Registered saved({.name = "bank cards", .wipe = [](DatabaseService& database) {
                                          SavedBankCards::UpdateBankCardInfo(database, 0, 0);
                                      }});

}  // namespace

bool SavedBankCards::UpdateBankCardInfo(DatabaseService& database, int currentCardId, int openedMaxCardId) {
    return database.ExecuteCommand("UPDATE PLAYER_TABLE SET BANK_CARD_ID = ?, MAX_OPENED_BANK_CARD_ID = ?",
                                   currentCardId, openedMaxCardId) == 1;
}

}  // namespace Korvane::Tessivar::Game
