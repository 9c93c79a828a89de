// What the payment of all taxes at once keeps.
// TODO(markets): set up the tax manager when the game is loaded.
#include "engine/time/Clock.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void ForgetLastPayment(DatabaseService&) {
    GameData::SetAllTaxesPaidDateTime(Clock::UtcNow() - TimeSpan::FromMinutes(30));
}

const SavedFeature::Registered saved({.name = "taxes", .stage = LoadStage::Last, .wipe = ForgetLastPayment});

}  // namespace

}  // namespace Korvane::Tessivar::Game
