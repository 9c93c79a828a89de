// The residence and its rewards in the save file.
// TODO(residence): load the owned residence and set up its vault's resources.
#include "core/PrefsService.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void ClearResidence(DatabaseService&) {
    auto& prefs = *Services::GameServices::Get<Services::PrefsService>();
    for (const char* key : {"residence_5_reward_claimed", "residence_max_vault_expand", "residence_gold_bought",
                            "residence_silver_bought", "residence_diamonds_bought", "residence_14_upgrades_bought",
                            "business_booster_used", "residence_everything_bought", "unique_card_activated",
                            "resource_task_numberDiamonds", "resource_task_numberGold", "resource_task_numberSilver"}) {
        prefs.SetIntValue(key, 0);
    }
}

const SavedFeature::Registered saved({.name = "residence", .wipe = ClearResidence});

}  // namespace

}  // namespace Korvane::Tessivar::Game
