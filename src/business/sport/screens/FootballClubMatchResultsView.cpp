/*
 * Fills a list with the club's stored matches from a private copy, which the cells index and which
 * is renewed when the history differs from it or a reset is due.
 */
#include "business/sport/screens/FootballClubMatchResultsView.h"

#include "business/sport/screens/FootballMatchViews.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FootballClubMatchResultsView);

void FootballClubMatchResultsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("matches", _list);
    find("noMatches", _empty);
}

void FootballClubMatchResultsView::SetupView() {
    // Without a pending reset an equal history ends here, which spares the list a needless reload.
    if (!_needReset && _matchResults == Club()->Row().MatchHistory) return;
    _matchResults = Club()->Row().MatchHistory;
    _empty->SetActive(_matchResults.empty());
    _list->Reload(std::exchange(_needReset, false));
}

void FootballClubMatchResultsView::SetCell(SceneObject& cell, int index) {
    cell.Get<FootballMatchResultItem>()->Show(*Club(), _matchResults[static_cast<std::size_t>(index)]);
}

}  // namespace Korvane::Tessivar::Game
