/*
 * Turns the save file into running objects by calling the hooks that each `SavedFeature`
 * registers. `Load` releases the old objects and runs the loaders in list order; `Reload` and
 * `Wipe` build on it and then tell listeners that the objects were replaced.
 */
#include "core/loading/LoadedGame.h"

#include <stdexcept>

#include "core/BalanceCounter.h"
#include "core/PrefsService.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SaveReplacement.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

void LoadedGame::Load() {
    Release();
    for (const SavedFeature& feature : SavedFeature::All()) {
        if (!feature.load) continue;
        try {
            Database().RunLoader([&] { feature.load(Database()); });
        } catch (...) {
            Log::Info("[Load] Stopped at: " + feature.name);
            // Also lets go of the features that did load, so that no half-loaded game keeps
            // running.
            Release();
            throw;
        }
    }
}

void LoadedGame::Reload() {
    try {
        // Preferences come first, so that the loaders find those of the new file.
        Prefs().ReloadValuesFromDatabase();
        Load();
    } catch (...) {
        // The next income step would move the time stamp and pay nobody.
        Database().CloseConnection();
        throw;
    }
    OnReplaced().Raise();
}

bool LoadedGame::Wipe(bool resetTicket) {
    const bool isWiped = Database().ClearProgress([resetTicket] {
        for (const SavedFeature& feature : SavedFeature::All()) {
            if (resetTicket && feature.wipeTickets) feature.wipeTickets(Database());
        }
    });
    if (!isWiped) {
        Log::Error("The progress could not be wiped");
        return false;
    }
    RunGuarded("Removing old saves", [] { RemoveSavesAside(Database().DatabasePath()); });
    // Nobody ran since the rows went: the old objects had no time to write them again.
    RunGuarded("Loading the wiped game", Reload);
    BalanceCounter::Instance->OnDatabaseCleared.Raise();
    return true;
}

void LoadedGame::Release() {
    const std::vector<SavedFeature>& features = SavedFeature::All();
    // Backwards, so that features loaded as A, B, C go as C, B, A. Each call is guarded, and one
    // failure does not keep the others from being released.
    for (auto feature = features.rbegin(); feature != features.rend(); ++feature) {
        if (feature->release) RunGuarded("Letting go of " + feature->name, feature->release);
    }
}

Event<>& LoadedGame::OnReplaced() {
    static Event<> replaced;
    return replaced;
}

PlayerDataTable LoadedGame::PlayerRow() {
    const auto rows = Database().Query<PlayerDataTable>("SELECT * FROM PLAYER_TABLE");
    if (rows.empty()) throw std::runtime_error("the save file has no row of the player");
    return rows.front();
}

}  // namespace Korvane::Tessivar::Game
