// The player's entry of the rich list.
#include "core/PrefsService.h"
#include "save/DatabaseService.h"
#include "save/SavedFeature.h"

namespace Korvane::Tessivar::Game {

using namespace DataBase;

namespace {

void ResetForbes(DatabaseService&) {
    auto& prefs = *Services::GameServices::Get<Services::PrefsService>();
    for (const char* name : {"first_name_player", "last_name_player", "specialization_player"})
        prefs.SetStringValue(name, "");
    for (const char* popup : {"top_1_popup_shown", "top_200_popup_shown"})
        prefs.SetBoolValue(popup, false);
    constexpr int NotListed = 201;
    for (const char* place : {"player_forbes_place", "player_forbes_place_last"})
        prefs.SetIntValue(place, NotListed);
}

const SavedFeature::Registered saved({.name = "rich list", .stage = LoadStage::Last, .wipe = ResetForbes});

}  // namespace

}  // namespace Korvane::Tessivar::Game
