#pragma once

#include "possessions/insignias/InsigniaInfo.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

/// The insignias, earned or not, as the save file keeps them. `Items` changes them.
struct SavedInsignias {
    static inline Records<InsigniaInfo> Insignias;

    // The insignias follow once their rows are committed. False when the file refused.

    /// Also false when it is owned already.
    static bool SetOwned(DataBase::DatabaseService& database, const std::shared_ptr<InsigniaInfo>& insignia);
    /// Whichever was in the slot leaves it.
    static bool Place(DataBase::DatabaseService& database, const std::shared_ptr<InsigniaInfo>& insignia, int slot);
};

}  // namespace Korvane::Tessivar::Game
