#pragma once

#include "business/sport/FootballBusiness.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/View.h"

namespace Korvane::Tessivar::Game {

/// One side of a match: its crest and, where the layout has them, its name and rating. The player's club bears its
/// initial on the shield of its sport.
class FootballTeamView : public View {
public:
    void ShowClub(const FootballBusiness& club, int rating);
    void ShowEnemy(const FootballTeam& team);

    void Bind(Binder& find) override;

private:
    void Show(const std::string& crest, const std::string& initial, const std::string& name, int rating);

    Image* _crest = nullptr;
    Label* _initial = nullptr;
    Label* _name = nullptr;
    Label* _rating = nullptr;
};

/// A match that was played, in the colour of its result.
class FootballMatchResultItem : public View {
public:
    void Show(const FootballBusiness& club, const FootballMatchResult& match);

    void Bind(Binder& find) override;

private:
    FootballTeamView* _club = nullptr;
    FootballTeamView* _enemy = nullptr;
    Label* _matchStage = nullptr;
    Label* _result = nullptr;
    /// Both sides in one text, where they do not name themselves.
    Label* _participants = nullptr;
};

}  // namespace Korvane::Tessivar::Game
