/*
 * Shows how often a club took each of the top places, league by league, with a grand total.
 * SetupView walks the leagues from the last to the first, lets an item draw each one and adds up
 * its counts. The total then decides whether the trophies or the placeholder are visible.
 */
#include "business/sport/screens/FootballClubTrophiesView.h"

#include <numeric>

#include "business/sport/screens/FootballLook.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FootballTrophiesItem);
REGISTER_COMPONENT(FootballClubTrophiesView);

void FootballTrophiesItem::Bind(Binder& find) {
    find("emblem", _emblem);
    find("leagueName", _leagueName);
    find("places[]", _places);
    find("cups[]", _cups);
}

void FootballTrophiesItem::Show(const FootballChampionship& league, const std::vector<int>& trophies) {
    _emblem->SetPicture(FootballLook::Emblem(league));
    _leagueName->SetKey(league.TitleKey);
    // The cups set the count, so _places and the trophy list must be at least as long.
    for (std::size_t place = 0; place < _cups.size(); ++place) {
        _cups[place]->SetText(std::to_string(trophies[place]));
        _places[place]->GetBox().SetOpacity(trophies[place] > 0 ? 1 : 0.35f);
    }
}

void FootballClubTrophiesView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("trophies", _trophies);
    find("noTrophies", _emptyPlaceholder);
    find("cup", _cup);
    find("trophyCount", _total);
    find("leagues[]", _leagues);
}

void FootballClubTrophiesView::SetupView() {
    const auto club = Club();
    std::int64_t total = 0;
    // Decremented before each use: with four leagues the first item gets league 3 and the fourth
    // gets league 0. There must be no more items than leagues, or the index would drop below zero.
    int league = FootballParameters::LEAGUE_COUNT;
    for (FootballTrophiesItem* item : _leagues) {
        const std::vector<int>& trophies = club->Row().Trophies(--league);
        item->Show(club->Data().GetChampionship(league), trophies);
        // The running total is the start value, so counts of 12, 3, 1 and then 0, 1, 2 give 16 and
        // then 19.
        total = std::accumulate(trophies.begin(), trophies.end(), total);
    }
    _cup->SetPicture(club->UIData().TrophyIcon);
    _total->SetText(std::to_string(total));
    _trophies->SetActive(total > 0);
    _emptyPlaceholder->SetActive(total <= 0);
}

}  // namespace Korvane::Tessivar::Game
