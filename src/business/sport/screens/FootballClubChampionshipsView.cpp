/*
 * Shows the leagues with their entry ratings, and one chosen league with its prizes and the button
 * to take part. Both windows draw a league through the same item view. A tap in the list hands the
 * league's index to the details window, which keeps the index and looks the championship up again,
 * both to fill itself and to enter the club. Bind has to come first, since the other methods use
 * the widget pointers unchecked.
 */
#include "business/sport/screens/FootballClubChampionshipsView.h"

#include "business/sport/screens/FootballLook.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FootballChampionshipItem);
REGISTER_COMPONENT(FootballClubChampionshipsView);
REGISTER_COMPONENT(FootballChampionshipDetailsView);

void FootballChampionshipItem::Bind(Binder& find) {
    find("ground", _ground);
    find("logo", _logo);
    find("championshipName", _championshipName);
    find("prizeFund", _prizeFund);
    find("requiredRating", _requiredRating);
    find("lock", _lock);
}

void FootballChampionshipItem::Show(const FootballChampionship& championship, const FootballBusiness& club) {
    // The minimum itself is enough: with a minimum of 70, a club rated 70 is let in and one rated
    // 69 sees the lock.
    const bool isLocked = club.Rating() < championship.MinRating;
    _ground->SetPicture(club.UIData().Ground);
    _ground->GetBox().SetOpacity(isLocked ? 0.3f : 0.9f);
    _logo->SetPicture(FootballLook::Emblem(championship));
    _championshipName->SetKey(championship.TitleKey);
    _prizeFund->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(championship.PrizeFund, false)));
    _requiredRating->SetKey("rating_value", {FootballLook::LeastRating(championship.MinRating)});
    _lock->SetActive(isLocked);
}

void FootballClubChampionshipsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("yourRating/value", _rating);
    // The loop index is at once the number in the widget's name, the position in _leagues and the
    // league passed to the details window, so these three must keep the same order.
    for (int league = 0; league < FootballParameters::LEAGUE_COUNT; ++league) {
        const std::string id = "league" + std::to_string(league);
        find(id, _leagues.emplace_back());
        find.OnClick(id, this, [this, league] { ScreenOf<FootballChampionshipDetailsView>().Open(Club(), league); });
    }
}

void FootballClubChampionshipsView::SetupView() {
    const auto club = Club();
    _rating->SetText(std::to_string(club->Rating()));
    const std::vector<FootballChampionship> championships = club->Data().GetChampionshipList();
    // The bound items set the count, so the championship list must be at least as long and in
    // league order.
    for (std::size_t league = 0; league < _leagues.size(); ++league)
        _leagues[league]->Show(championships[league], *club);
}

void FootballChampionshipDetailsView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("league", _head);
    find("participantRating/value", _participantRating);
    // The order is that of the indices GetPrize takes: place5_8 is index 4 and place9_16 is index
    // 5.
    for (const std::string place : {"place1", "place2", "place3", "place4", "place5_8", "place9_16"})
        find(place + "/value", _prizes.emplace_back());
    find("yourRating/value", _rating);
    find("takePart", _takePart);
    _takePart->Clicked().Subscribe(this, &FootballChampionshipDetailsView::StartChampionship);
}

void FootballChampionshipDetailsView::Open(std::shared_ptr<FootballBusiness> club, int league) {
    // Stored before the base opens the window, because SetupView picks the championship by it.
    _league = league;
    BusinessScreen::Open(std::move(club));
}

void FootballChampionshipDetailsView::SetupView() {
    const auto club = Club();
    const FootballChampionship championship = club->Data().GetChampionship(_league);
    _head->Show(championship, *club);
    _participantRating->SetText(FormatInvariant("{0}-{1}", championship.MinRating, championship.MaxRating));
    for (int place = 0; Label * prize : _prizes)
        prize->SetText(MarkAmount(StringFormatter::GetCurrencyFormatString(championship.GetPrize(place++), false)));
    _rating->SetText(std::to_string(club->Rating()));
    _rating->SetColour(club->Rating() < championship.MinRating ? "warning" : "text");
    _takePart->SetInteractable(club->CanTakePart(championship));
}

void FootballChampionshipDetailsView::StartChampionship() {
    ScreenOpener::Of(*this).ActOnce([this] {
        // When the club refuses to start, the list window below is not left.
        if (!Club()->StartChampionship(Club()->Data().GetChampionship(_league))) return false;
        Leave<FootballClubChampionshipsView>();
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
