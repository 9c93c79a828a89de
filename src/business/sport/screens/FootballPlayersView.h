#pragma once

#include <functional>

#include "business/sport/screens/FootballScreen.h"
#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/Toggle.h"
#include "shell/payment/BuySectionView.h"

namespace Korvane::Tessivar::Game {

/// A player in a list.
class FootballPlayerItem : public View {
public:
    void Show(const FootballPlayer& player, int index, std::function<void()> onTap);

    void Bind(Binder& find) override;

private:
    SceneObject* _above = nullptr;
    Image* _portrait = nullptr;
    Image* _playerFlag = nullptr;
    Label* _playerName = nullptr;
    Label* _price = nullptr;
    Label* _rank = nullptr;
    std::function<void()> _onTap;
};

/// Players in one of four orders. A tap opens a player's card.
class FootballPlayersView : public FootballScreen<>, public ListSource {
public:
    void Bind(Binder& find) override;
    void OnCreated() override { _list->SetSource(*this); }
    void OnShown() override;

    int GetItemCount() override { return static_cast<int>(_players.size()); }
    void SetCell(SceneObject& cell, int index) override;
    std::string GetPicture(int index) override;

protected:
    void ShowPlayers(std::vector<FootballPlayer> players);

private:
    void SetReset();

    ToggleGroup* _sortTypes = nullptr;
    List* _list = nullptr;
    std::vector<FootballPlayer> _players;
    bool _needReset = false;
};

/// The squad of a club.
class FootballClubPlayersView : public FootballPlayersView {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    Label* _rating = nullptr;
    Label* _ratingHint = nullptr;
};

/// The transfer market of a club's sport.
class FootballTransferPlayersView : public FootballPlayersView {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    SceneObject* _empty = nullptr;
};

/// One player: he can be bought from the market, or sold out of the squad.
class FootballPlayerCardView : public FootballScreen<> {
public:
    void Open(std::shared_ptr<FootballBusiness> club, FootballPlayer player);
    void OpenPrepared() override;

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void Conclude();
    void SellPlayer();

    FootballPlayer _player;
    Image* _portrait = nullptr;
    Image* _playerFlag = nullptr;
    Label* _playerName = nullptr;
    Label* _playerRating = nullptr;
    Label* _playerPrice = nullptr;
    Label* _hint = nullptr;
    BuySectionView* _conclude = nullptr;
    Button* _sellPlayer = nullptr;
};

}  // namespace Korvane::Tessivar::Game
