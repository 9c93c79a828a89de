/*
 * Lays out a club's profile as separate panels for the championship, the transfer and the last
 * match, each with a method of its own to fill it. The base template supplies the typed club and
 * the prepared one. The widget pointers start null, so nothing may be shown through them before
 * Bind has run.
 */
#pragma once

#include "business/screens/BusinessProfileViewBase.h"
#include "business/sport/screens/FootballMatchViews.h"
#include "business/sport/screens/FootballScreen.h"
#include "shell/badges/NotifyObject.h"
#include "shell/payment/RewardButtonView.h"

namespace Korvane::Tessivar::Game {

/// The profile screen of a sport club: the match on its ground, the ways to squad, trophies and contracts, the transfer
/// and the last match.
class FootballBusinessView : public FootballScreen<BusinessProfileViewBase> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void ShowChampionship(FootballBusiness& club);
    // Needs just the data row, which carries the match history; the other two panels get the club
    // itself.
    void ShowLastResult(const FootballClubsDataTable& row);
    void ShowTransfer(FootballBusiness& club);

    Image* _ground = nullptr;
    SceneObject* _championshipNotStarted = nullptr;
    Label* _lastChampionship = nullptr;
    Label* _lastResult = nullptr;
    Image* _trophy = nullptr;
    SceneObject* _championshipStarted = nullptr;
    Label* _championshipStage = nullptr;
    Label* _championshipLeagueName = nullptr;
    // Both sides share one view type: ShowClub puts the initial on the crest, ShowEnemy blanks it.
    FootballTeamView* _yourTeam = nullptr;
    FootballTeamView* _enemyTeam = nullptr;
    Label* _matchTimer = nullptr;
    RewardButtonView* _skipMatch = nullptr;

    Label* _rating = nullptr;
    NotifyObject* _adContractNotify = nullptr;

    SceneObject* _transferNotStarted = nullptr;
    Image* _playerImage = nullptr;
    SceneObject* _transferStarted = nullptr;
    Image* _playerFlag = nullptr;
    Label* _playerName = nullptr;
    Label* _playerRating = nullptr;
    Label* _transferPrice = nullptr;
    Label* _transferTimeLeft = nullptr;
    RewardButtonView* _skipTransfer = nullptr;

    SceneObject* _noMatchHistory = nullptr;
    FootballMatchResultItem* _lastMatch = nullptr;
};

}  // namespace Korvane::Tessivar::Game
