/*
 * Lists the squad of a club or the players on the market, and opens a card on which one of them
 * can be bought or sold. The derived windows gather their players and hand them to ShowPlayers,
 * which sorts them into _players, the vector that the list's cells and pictures index. _needReset
 * carries a request for a full reset from showing the window or changing the order to the next
 * reload. The card keeps its own copy of the player and asks the club whether a deal is possible.
 */
#include "business/sport/screens/FootballPlayersView.h"

#include "business/sport/screens/FootballLook.h"
#include "core/BalanceCounter.h"
#include "engine/scene/ComponentTypes.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;

REGISTER_COMPONENT(FootballPlayerItem);
REGISTER_COMPONENT(FootballClubPlayersView);
REGISTER_COMPONENT(FootballTransferPlayersView);
REGISTER_COMPONENT(FootballPlayerCardView);

namespace {

// Having no owner is not enough: starters are never for sale, whoever owns them.
bool IsOnMarket(const FootballPlayer& player) {
    return !player.IsDefault && player.OwnerId == FootballPlayer::InPool;
}

}  // namespace

void FootballPlayerItem::Bind(Binder& find) {
    find("above", _above);
    find("face", _portrait);
    find("flag", _playerFlag);
    find("name", _playerName);
    find("details", _price);
    find("figure", _rank);
    // The handler calls whatever _onTap holds at that moment, so a cell that Show fills anew acts
    // for its new player without binding again.
    find.OnClick("show", this, [this] { _onTap(); });
}

void FootballPlayerItem::Show(const FootballPlayer& player, int index, std::function<void()> onTap) {
    // Only players for sale are measured against the balance; a price equal to the balance is
    // still affordable.
    const bool isTooDear = IsOnMarket(player) && player.TransferPrice > BalanceCounter::Instance->Balance;
    // Hidden for the first row, which has no row above it.
    _above->SetActive(index > 0);
    _portrait->SetPicture(FootballLook::Portrait(player));
    _playerFlag->SetPicture(FootballLook::Flag(player));
    _playerName->SetText(player.Name);
    _price->SetText(FootballLook::Price(player));
    _rank->SetText(std::to_string(player.Rating));
    _rank->SetColour(isTooDear ? "textMuted" : "kind");
    _onTap = std::move(onTap);
}

void FootballPlayersView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("sortTypes", _sortTypes);
    find("players", _list);
    _sortTypes->Changed().Subscribe(this, [this](int) { SetReset(); });
}

void FootballPlayersView::OnShown() {
    // The silent selection is not relied on to report a change, so the reset flag is set by hand
    // below.
    _sortTypes->SelectSilently(static_cast<int>(PlayerOrder::BestFirst));
    _needReset = true;
}

// Does not touch the list itself: the flag waits until SetupView runs again and ShowPlayers
// consumes it.
void FootballPlayersView::SetReset() {
    _needReset = true;
    MarkChanged();
}

void FootballPlayersView::ShowPlayers(std::vector<FootballPlayer> players) {
    _players = SortPlayers(std::move(players), static_cast<PlayerOrder>(_sortTypes->Selected()));
    // Reads the flag and clears it in one step, so later refreshes reload without a reset until
    // one is asked for again.
    _list->Reload(std::exchange(_needReset, false));
}

void FootballPlayersView::SetCell(SceneObject& cell, int index) {
    const FootballPlayer& player = _players[static_cast<std::size_t>(index)];
    cell.Get<FootballPlayerItem>()->Show(player, index,
                                         [this, player] { ScreenOf<FootballPlayerCardView>().Open(Club(), player); });
}

std::string FootballPlayersView::GetPicture(int index) {
    return FootballLook::Portrait(_players[static_cast<std::size_t>(index)]);
}

void FootballClubPlayersView::Bind(Binder& find) {
    FootballPlayersView::Bind(find);
    find("squadRating", _rating);
    find("ratingHint", _ratingHint);
}

void FootballClubPlayersView::SetupView() {
    const auto club = Club();
    _rating->SetText(std::to_string(club->Rating()));
    _ratingHint->SetText(Localize("club_rating_hint", static_cast<int>(Sport::Of(club->ClubType()).TeamSize)));
    ShowPlayers(club->Players());
}

void FootballTransferPlayersView::Bind(Binder& find) {
    FootballPlayersView::Bind(find);
    find("noPlayers", _empty);
}

void FootballTransferPlayersView::SetupView() {
    std::vector<FootballPlayer> market = Club()->Market();
    // Must be asked before the vector is moved away in the next line.
    _empty->SetActive(market.empty());
    ShowPlayers(std::move(market));
}

void FootballPlayerCardView::Bind(Binder& find) {
    BusinessScreen::Bind(find);
    find("cardPortrait", _portrait);
    find("cardFlag", _playerFlag);
    find("cardName", _playerName);
    find("cardRating/value", _playerRating);
    find("cardPrice/value", _playerPrice);
    find("cardHint", _hint);
    find("conclude", _conclude);
    find("sellPlayer", _sellPlayer);
    _sellPlayer->Clicked().Subscribe(this, &FootballPlayerCardView::SellPlayer);
}

void FootballPlayerCardView::Open(std::shared_ptr<FootballBusiness> club, FootballPlayer player) {
    // Set before the base opens the window, since SetupView reads it.
    _player = std::move(player);
    BusinessScreen::Open(std::move(club));
}

void FootballPlayerCardView::OpenPrepared() {
    const auto club = MakePreparedClub();
    // Takes a copy of the first player in the catalogue, so the card has someone to show without a
    // list behind it.
    Open(club, *club->Data().Players.front());
}

void FootballPlayerCardView::SetupView() {
    const auto club = Club();
    _portrait->SetPicture(FootballLook::Portrait(_player));
    _playerFlag->SetPicture(FootballLook::Flag(_player));
    _playerName->SetText(_player.Name);
    _playerRating->SetText(std::to_string(_player.Rating));
    // The dash of a starter is no amount and stays unmarked.
    _playerPrice->SetText(_player.IsDefault ? FootballLook::Price(_player) : MarkAmount(FootballLook::Price(_player)));

    const bool isOnMarket = IsOnMarket(_player);
    const int minutes = static_cast<int>(FootballParameters::TRANSFER_TIME.TotalMinutes());
    // There are three cases: a player on the market gets the transfer time, a starter his own
    // hint, and one with an owner the hint about selling.
    _hint->SetText(isOnMarket ? Localize("transfer_hint", minutes)
                              : Localize(_player.IsDefault ? "start_player_hint" : "sell_player_hint"));
    _conclude->Object().SetActive(isOnMarket);
    _conclude->SetOffer(
        {.price = _player.TransferPrice, .isPossible = club->CanBuy(_player), .buy = [this] { Conclude(); }});
    // The opposite of the purchase section, so exactly one of the two is visible.
    _sellPlayer->Object().SetActive(!isOnMarket);
    _sellPlayer->SetInteractable(club->CanSell(_player));
}

void FootballPlayerCardView::Conclude() {
    ScreenOpener::Of(*this).ActOnce([this] {
        // If the transfer cannot begin, the action reports failure and the market window below
        // stays.
        if (!Club()->BeginTransfer(_player)) return false;
        Leave<FootballTransferPlayersView>();
        return true;
    });
}

void FootballPlayerCardView::SellPlayer() {
    // The club's answer is the action's result; unlike Conclude, this leaves no other window.
    ScreenOpener::Of(*this).ActOnce([this] { return Club()->SellPlayer(_player); });
}

}  // namespace Korvane::Tessivar::Game
