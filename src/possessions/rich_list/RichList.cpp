/*
 * Ranks the player among the catalogue's persons by fortune and remembers his places and the
 * covers he was shown. PlaceOf and Rank treat equal fortunes alike, so the place from one is the
 * player's row in the other. The profile and the list keep their places under separate keys, so a
 * look at the profile does not use up the climb that the list is to announce.
 */
#include "possessions/rich_list/RichList.h"

#include <algorithm>

#include "core/PrefsService.h"
#include "core/config/RecordSearch.h"
#include "online/FirebaseService.h"
#include "possessions/rich_list/PlayerEntry.h"
#include "save/DatabaseService.h"

namespace Korvane::Tessivar::Game {

namespace {

constexpr std::string_view PlaceKey = "player_forbes_place";
constexpr std::string_view VisitedPlaceKey = "player_forbes_place_last";
constexpr std::string_view Top200Key = "top_200_popup_shown";
constexpr std::string_view FirstPlaceKey = "top_1_popup_shown";
// 201 stands for a place off the list, and for one not stored yet.
constexpr int NotListed = RichList::LastPlace + 1;

/// Gives the place that was stored before.
int StorePlace(std::string_view key, int place) {
    const int previous = Prefs().GetIntValue(key, NotListed);
    if (place != previous) Prefs().SetIntValue(key, place);
    return previous;
}

}  // namespace

int RichList::PlaceOf(double fortune) {
    // With fortunes of 9, 5, 5 and 2, a player with 5 has three persons at or above him and takes
    // place 4.
    return 1 + CountRecords(Settings::ForbesListValuesContainer->persons,
                            [fortune](const ForbesPerson& person) { return person.financialCondition >= fortune; });
}

RichList::Persons RichList::Rank(double fortune) {
    const PlayerEntry entry = PlayerEntry::Load();
    auto player = std::make_shared<ForbesPerson>(PlayerId, entry.NameOr("you"), fortune, "serial_enterpreneur", "");
    // His own words go before the key given above, which shows while they are empty.
    player->specialization = entry.specialization;

    Persons persons = Settings::ForbesListValuesContainer->GetPersonsList();
    persons.push_back(std::move(player));
    // He was added last and the sort is stable, so he comes after his equals, as in PlaceOf.
    std::ranges::stable_sort(persons, std::greater(), &ForbesPerson::financialCondition);
    if (std::ssize(persons) > LastPlace) persons.resize(LastPlace);
    return persons;
}

std::optional<int> RichList::NoteVisit(int place) {
    const int previous = StorePlace(VisitedPlaceKey, place);
    // Going from 200 to 188 gives 200; coming from 201 gives nothing.
    return place < previous && previous <= LastPlace ? std::optional(previous) : std::nullopt;
}

std::optional<MagazineCover> RichList::NotePlace(int place) {
    StorePlace(PlaceKey, place);
    const bool isFirst = place == 1;
    // Each cover has its own flag, so the first place still earns one after the top 200 cover was
    // shown.
    if (place > LastPlace || Prefs().GetBoolValue(isFirst ? FirstPlaceKey : Top200Key, false)) return std::nullopt;
    const bool isNoted = Database().RunInTransaction([isFirst] {
        // Reaching the first place uses up the lower cover as well: a later fall to 5 earns
        // nothing.
        Prefs().SetBoolValue(Top200Key, true);
        if (isFirst) Prefs().SetBoolValue(FirstPlaceKey, true);
    });
    // Without stored flags there is neither cover nor event, and a later call can try again.
    if (!isNoted) return std::nullopt;
    // The analytics services know the first event with its blank.
    Services::FirebaseService::SendSimpleMessageToAll(isFirst ? "forbes_top_1_reached " : "forbes_top_200_reached");
    return isFirst ? MagazineCover::FirstPlace : MagazineCover::Top200;
}

void RichList::Reset() {
    for (const std::string_view key : {Top200Key, FirstPlaceKey})
        Prefs().SetBoolValue(key, false);
    for (const std::string_view key : {PlaceKey, VisitedPlaceKey})
        Prefs().SetIntValue(key, NotListed);
}

}  // namespace Korvane::Tessivar::Game
