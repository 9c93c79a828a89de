/*
 * Draws the sides of a match and the summary of a played one. The summary lets two team views show
 * the club and the enemy, then adds stage, result and colour. Layouts may omit the name and rating
 * of a team, or the joint participants text; those pointers then stay null and Show stops before
 * using them.
 */
#include "business/sport/screens/FootballMatchViews.h"

#include "business/sport/screens/FootballLook.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Box.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(FootballTeamView);
REGISTER_COMPONENT(FootballMatchResultItem);

void FootballTeamView::Bind(Binder& find) {
    find("crest", _crest);
    find("initial", _initial);
    // Name and rating come as a pair: a layout that has the name must have the rating too, since
    // Show tests just the name.
    if (!find.Has("name")) return;
    find("name", _name);
    find("rating", _rating);
}

void FootballTeamView::ShowClub(const FootballBusiness& club, int rating) {
    // Trimmed first, so that a leading blank does not become the initial.
    const std::string name = Utf8::Trim(club.GetName());
    Show(club.UIData().OwnCrest, Utf8::Cut(name, 1), name, rating);
}

void FootballTeamView::ShowEnemy(const FootballTeam& team) {
    // The empty initial clears a letter that an earlier ShowClub may have left in this view.
    Show(FootballLook::Crest(team), "", team.Title, team.Rating);
}

void FootballTeamView::Show(const std::string& crest, const std::string& initial, const std::string& name, int rating) {
    _crest->SetPicture(crest);
    _initial->SetText(initial);
    if (!_name) return;
    _name->SetText(name);
    _rating->SetText(Localize("rating_value", rating));
}

void FootballMatchResultItem::Bind(Binder& find) {
    find("club", _club);
    find("enemy", _enemy);
    find("matchStage", _matchStage);
    find("result", _result);
    if (find.Has("participants")) find("participants", _participants);
}

void FootballMatchResultItem::Show(const FootballBusiness& club, const FootballMatchResult& match) {
    const FootballTeam& enemy = club.Data().GetTeamById(match.EnemyId);
    // Whatever is not a win gets the negative colour.
    GetBox().SetKind(match.IsWon() ? "positive" : "negative");
    // The club's rating is the one stored with the match, not its present one; the enemy's comes
    // from the team data.
    _club->ShowClub(club, match.MyClubRating);
    _enemy->ShowEnemy(enemy);
    _matchStage->SetText(Localize(club.GetLeagueKey(match.ChampId)) + " - " + Localize(match.GetStageKey()));
    _result->SetKey(match.GetMatchResultString());
    if (!_participants) return;
    // The enemy stands first, as in "Enemy (80) - Club (75)".
    _participants->SetText(FormatInvariant("{0} ({1}) - {2} ({3})", enemy.Title, enemy.Rating,
                                           Utf8::Trim(club.GetName()), match.MyClubRating));
}

}  // namespace Korvane::Tessivar::Game
