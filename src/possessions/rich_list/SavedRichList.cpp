// The player's entry of the rich list.
#include "possessions/rich_list/PlayerEntry.h"
#include "possessions/rich_list/RichList.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void ResetForbes(DatabaseService&) {
    PlayerEntry::Erase();
    RichList::Reset();
}

const SavedFeature::Registered saved({.name = "rich list", .stage = LoadStage::Last, .wipe = ResetForbes});

}  // namespace

}  // namespace Korvane::Tessivar::Game
