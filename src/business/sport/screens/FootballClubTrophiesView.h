#pragma once

#include "business/sport/screens/FootballScreen.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// The first, second and third places of a club in one league.
class FootballTrophiesItem : public View {
public:
    void Show(const FootballChampionship& league, const std::vector<int>& trophies);

    void Bind(Binder& find) override;

private:
    Image* _emblem = nullptr;
    Label* _leagueName = nullptr;
    std::vector<SceneObject*> _places;
    std::vector<Label*> _cups;
};

/// What a club has won, the highest league first.
class FootballClubTrophiesView : public FootballScreen<> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    SceneObject* _trophies = nullptr;
    SceneObject* _emptyPlaceholder = nullptr;
    Image* _cup = nullptr;
    Label* _total = nullptr;
    std::vector<FootballTrophiesItem*> _leagues;
};

}  // namespace Korvane::Tessivar::Game
