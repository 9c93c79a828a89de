// The clicker's one row. A wipe takes it away, and no row is a new clicker.
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "save/Connection.h"
#include "save/DatabaseService.h"
#include "save/PlayerDataTables.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

constexpr ClickerDataTable NewClicker{.PayPerClick = 1, .Level = 1, .ToLevelUp = 1800};

void AddClickerToDB(Connection& connection) {
    if (!connection.Finds("SELECT 1 FROM CLICKER_TABLE")) connection.Insert(NewClicker);
}

void Load(DatabaseService& database) {
    database.ReadOnlyRow(NewClicker);
    // At the start the earning screen comes later, and reads the row itself.
    if (const auto clicker = BalanceCounter::Instance->ClickerHandler) clicker->ReloadClickerInfo();
}

const SavedFeature::Registered saved(
    {.name = "clicker", .stage = LoadStage::Last, .seed = AddClickerToDB, .load = Load});

}  // namespace

}  // namespace Korvane::Tessivar::Game
