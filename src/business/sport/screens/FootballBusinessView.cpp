#include "business/sport/screens/FootballBusinessView.h"

#include "business/sport/screens/FootballAdContractsView.h"
#include "business/sport/screens/FootballClubChampionshipsView.h"
#include "business/sport/screens/FootballClubMatchResultsView.h"
#include "business/sport/screens/FootballClubTrophiesView.h"
#include "business/sport/screens/FootballLook.h"
#include "business/sport/screens/FootballPlayersView.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(FootballBusinessView);

void FootballBusinessView::Bind(Binder& find) {
    BusinessProfileViewBase::Bind(find);
    find("ground", _ground);
    find("championshipNotStarted", _championshipNotStarted);
    find("lastChampionship", _lastChampionship);
    find("lastResult", _lastResult);
    find("trophy", _trophy);
    find("championshipStarted", _championshipStarted);
    find("championshipStage", _championshipStage);
    find("championshipLeagueName", _championshipLeagueName);
    find("yourTeam", _yourTeam);
    find("enemyTeam", _enemyTeam);
    find("matchTimer", _matchTimer);
    find("skipMatch", _skipMatch);
    find("clubRating", _rating);
    find("adContractNotify", _adContractNotify);
    find("openOfferListButton", _transferNotStarted);
    find("playerImage", _playerImage);
    find("transferStarted", _transferStarted);
    find("playerFlag", _playerFlag);
    find("playerName", _playerName);
    find("playerRating", _playerRating);
    find("transferPrice", _transferPrice);
    find("transferTimeLeft", _transferTimeLeft);
    find("skipTransfer", _skipTransfer);
    find("noMatchHistory", _noMatchHistory);
    find("lastMatch", _lastMatch);

    find.OnClick("seeChampionshipsInfo", this, [this] { Show<FootballClubChampionshipsView>(); });
    find.OnClick("clubPlayersButton", this, [this] { Show<FootballClubPlayersView>(); });
    find.OnClick("clubTrophiesButton", this, [this] { Show<FootballClubTrophiesView>(); });
    find.OnClick("advertisingContractsButton", this, [this] { Show<FootballAdContractsView>(); });
    find.OnClick("openOfferListButton", this, [this] { Show<FootballTransferPlayersView>(); });
    for (const char* id : {"noMatchHistory", "lastMatch"})
        find.OnClick(id, this, [this] { Show<FootballClubMatchResultsView>(); });
}

void FootballBusinessView::SetupView() {
    const auto club = Club();
    ShowChampionship(*club);
    _rating->SetText(std::to_string(club->Rating()));
    _adContractNotify->ShowNotifyStatus({.ShouldNotify = club->OpenContractsNum() > 0});
    ShowTransfer(*club);

    const std::vector<FootballMatchResult>& history = club->Row().MatchHistory;
    _noMatchHistory->SetActive(history.empty());
    _lastMatch->Object().SetActive(!history.empty());
    if (!history.empty()) _lastMatch->Show(*club, history.back());
}

void FootballBusinessView::ShowChampionship(FootballBusiness& club) {
    const bool isRunning = club.Match().IsRunning();
    _ground->SetPicture(club.UIData().Ground);
    _trophy->SetPicture(club.UIData().TrophyIcon);
    _championshipNotStarted->SetActive(!isRunning);
    _championshipStarted->SetActive(isRunning);
    // A match may end while the advert runs: the reward is then for the next one.
    RewardOffer skip = RewardOffer::ToSkip(club.Match());
    skip.grant = [match = Ref<Wait>(club.Match())] { return match && match->Complete(); };
    _skipMatch->SetOffer(std::move(skip));
    if (!isRunning) return ShowLastResult(club.Row());

    const FootballMatchResult match = club.Row().MatchAhead(0);
    _championshipStage->SetKey(match.GetStageKey());
    _championshipLeagueName->SetKey(club.GetLeagueKey(match.ChampId));
    _yourTeam->ShowClub(club, club.Rating());
    _enemyTeam->ShowEnemy(club.Data().GetTeamById(match.EnemyId));
    _matchTimer->SetText(FootballLook::Countdown(club.Match().TimeLeft()));
}

void FootballBusinessView::ShowLastResult(const FootballClubsDataTable& row) {
    // Every place pays something.
    const bool hasPlayed = row.MoneyEarned > 0;
    _lastChampionship->SetKey(hasPlayed ? "last_championship" : "no_championship");
    if (!hasPlayed) return _lastResult->SetKey("no_championship_hint");
    _lastResult->SetText(Localize("championship_prize", Localize(FootballLook::PlaceKey(row.Place)),
                                  StringFormatter::GetCurrencyFormatString(row.MoneyEarned, false)));
}

void FootballBusinessView::ShowTransfer(FootballBusiness& club) {
    const std::optional<FootballPlayer> player = club.TransferPlayer();
    _playerImage->SetPicture(club.UIData().ClubPlayersIcon);
    _transferNotStarted->SetActive(!player);
    _transferStarted->SetActive(player.has_value());
    _skipTransfer->SetOffer(RewardOffer::ToSkip(club.Transfer()));
    if (!player) return;

    _playerFlag->SetPicture(FootballLook::Flag(*player));
    _playerName->SetText(player->Name);
    _playerRating->SetText(std::to_string(player->Rating));
    _transferPrice->SetText(FootballLook::Price(*player));
    _transferTimeLeft->SetText(StringFormatter::GetTimeLeftString(club.Transfer().TimeLeft(), true));
}

}  // namespace Korvane::Tessivar::Game
