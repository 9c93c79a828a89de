// What the payment of all taxes at once keeps.
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void ForgetLastPayment(DatabaseService&) {
    GameData::SetAllTaxesPaidDateTime(UtcTime());
}

const SavedFeature::Registered saved({.name = "taxes", .stage = LoadStage::Last, .wipe = ForgetLastPayment});

}  // namespace

}  // namespace Korvane::Tessivar::Game
