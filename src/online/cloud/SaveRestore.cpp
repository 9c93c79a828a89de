/*
 * Replaces the running game's database with a downloaded save, step by step so that each failure
 * can be undone. The latest income is saved and the player's row copied while the old database is
 * open. Then that database is closed, Prepare brings the file up to date and writes the device's
 * advert purchase into it, and the files are swapped and loaded. An error before Confirm ends in
 * RollBack, which reopens the save in place; the purchases are taken up afterwards.
 */
#include "online/cloud/SaveRestore.h"

#include "core/BalanceCounter.h"
#include "core/FortuneExclusions.h"
#include "core/economy/TaxSwitches.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SaveReplacement.h"
#include "shop/IAPManager.h"

namespace Korvane::Tessivar::Game::Saves {

using namespace DataBase;
using Services::GameServices;

namespace {

bool KeepsNoAdsOfDevice(const PlayerDataTable& device, const PlayerDataTable& cloud) {
    if (device.NoAdsLifetime || cloud.NoAdsLifetime) {
        Log::Info(device.NoAdsLifetime ? "No ads Liftime from app" : "No ads Liftime from cloud");
        return device.NoAdsLifetime;
    }
    // Between two limited periods the later end wins, unless the cloud's is already over. If the
    // device's ends on day 3 and the cloud's on day 5, the cloud's counts on day 4 and the
    // device's on day 6.
    const bool keeps = device.NoAdsEndTime >= cloud.NoAdsEndTime || cloud.NoAdsEndTime <= Clock::UtcNow();
    Log::Info(keeps ? "No ads 7 days from app" : "No ads 7 days from cloud");
    return keeps;
}

/// Opens the file as any save is opened, which brings it up to date, and writes into it what the device has bought.
/// Times are written as that file counts them: the game's own must be closed meanwhile.
Task<> Prepare(std::string path, PlayerDataTable device) {
    DatabaseService file;
    file.SetDatabasePath(path);
    auto opening = file.ReloadDatabase();
    co_await opening;
    CheckForeignSave(path);
    const PlayerDataTable cloud = file.Query<PlayerDataTable>("SELECT * FROM PLAYER_TABLE").at(0);
    // Nothing needs writing when the cloud's purchase is kept. Otherwise exactly one row must
    // change; 0 or 2 count as failure.
    const bool isMerged = !KeepsNoAdsOfDevice(device, cloud) ||
                          file.ExecuteCommand("UPDATE PLAYER_TABLE SET NO_ADS_END_TIME = ?, NO_ADS_LIFETIME = ?",
                                              LocalTicks(device.NoAdsEndTime), device.NoAdsLifetime) == 1;
    // Closing comes first in the condition, so the file is closed even when the merge failed.
    if (!file.CloseConnection() || !isMerged) throw std::runtime_error("the downloaded save could not be written");
}

void SaveLatestIncome(BalanceCounter& economy) {
    economy.AddIncome(TaxSwitches::AreTaxesDue());
    if (!economy.TryUpdateBalanceInDatabase()) throw std::runtime_error("the device's progress could not be saved");
}

/// Within one frame, as nothing may be loaded now.
void RollBack(DatabaseService& database) {
    FortuneExclusions::CancelWindow();
    Services::FirebaseService::SendSimpleMessageToAll("cloud_replace_rollback");
    database.CloseConnection();
    // Blocks until the database is open again, without giving other code a turn.
    database.Init().Result();
    LoadedGame::Reload();
}

}  // namespace

Task<> ReplaceDatabase(std::string path) {
    CheckForeignSave(path);
    DatabaseService& database = Database();
    BalanceCounter& economy = *BalanceCounter::Instance;
    // Stands before the try block: if it fails, the database is still open and there is nothing to
    // roll back.
    SaveLatestIncome(economy);
    // A copy, since Prepare needs the device's purchases after the database has been closed.
    const PlayerDataTable infoOld = LoadedGame::PlayerRow();
    PlayerDataTable infoNew;

    FortuneExclusions::BeginWindow(0);
    try {
        if (!database.CloseConnection()) throw std::runtime_error("the device's save has not taken in its log");
        auto preparing = Prepare(path, infoOld);
        co_await preparing;
        SaveReplacement::Begin(database.DatabasePath(), path);
        Log::Info("Reloading database");
        auto opening = database.ReloadDatabase();
        co_await opening;
        Log::Info("Reloading info");
        infoNew = LoadedGame::PlayerRow();
        LoadedGame::Reload();
        // Comes last, when the new save has been opened and loaded; until then it may still turn
        // out unusable.
        SaveReplacement::Confirm(database.DatabasePath());
    } catch (...) {
        RollBack(database);
        throw;
    }

    // Outside the try block, because an error here must not roll back a save that is already
    // confirmed.
    RunGuarded("Taking up the restored game", [&] {
        economy.EndFortuneExclusionWindow(FortuneExclusions::CloudRestore);
        if (auto* ads = GameServices::Get<Services::AdsService>()) ads->InitializePurchasedNoAds(infoNew);
        // The bundles that this device has paid for and the new save lacks.
        if (IAPManager::Instance) IAPManager::Instance->RestoreWithoutFail();
    });
}

}  // namespace Korvane::Tessivar::Game::Saves
