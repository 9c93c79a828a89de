#pragma once

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {
struct PlayerDataTable;
}

namespace Korvane::Tessivar::Game {

/// From the save file to the running game: loading, reloading and the wipe. It knows no feature: each says in its
/// `SavedFeature` what these mean for it. Not within a transaction.
class LoadedGame {
public:
    /// Lets the objects of the game go and builds new ones from the file. Throws when that cannot be read; nothing is
    /// loaded then.
    static void Load();
    /// The file was replaced: loads it, its preferences included, and tells everybody. When it cannot be read this
    /// throws and closes it, so that nothing is written into it.
    static void Reload();
    /// Erases the player's progress in one transaction and loads what is left. False when the file refused: nothing has
    /// changed then.
    static bool Wipe(bool resetTicket);
    /// Ends the subscriptions and timers of all that was loaded: before the file is replaced, and when the game ends.
    static void Release();

    /// After a reload or a wipe. Every business, possession and market object is a new one: who holds one lets it go.
    static Event<>& OnReplaced();

    /// The player's row as the file has it now, for a loader that has columns in it. Throws when there is none.
    static DataBase::PlayerDataTable PlayerRow();

    LoadedGame() = delete;
};

}  // namespace Korvane::Tessivar::Game
