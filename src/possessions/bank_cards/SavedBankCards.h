#pragma once

#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The bank card that the player shows, and the best one that is open.
// TODO(possessions): set up the bank cards from the player's row.
struct SavedBankCards {
    /// False when the file refused.
    static bool UpdateBankCardInfo(DataBase::DatabaseService& database, int currentCardId, int openedMaxCardId);
};

}  // namespace Korvane::Tessivar::Game
