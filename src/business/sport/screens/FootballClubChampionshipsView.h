#pragma once

#include "business/sport/screens/FootballScreen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

/// A league with its prize fund and the rating that it asks for.
class FootballChampionshipItem : public View {
public:
    void Show(const FootballChampionship& championship, const FootballBusiness& club);

    void Bind(Binder& find) override;

private:
    Image* _ground = nullptr;
    Image* _logo = nullptr;
    Label* _championshipName = nullptr;
    Label* _prizeFund = nullptr;
    Label* _requiredRating = nullptr;
    SceneObject* _lock = nullptr;
};

/// The four leagues of a club's sport.
class FootballClubChampionshipsView : public FootballScreen<> {
public:
    void Bind(Binder& find) override;

private:
    void SetupView() override;

    Label* _rating = nullptr;
    std::vector<FootballChampionshipItem*> _leagues;
};

/// One league with the prize of each place, and the button that enters the club.
class FootballChampionshipDetailsView : public FootballScreen<> {
public:
    void Open(std::shared_ptr<FootballBusiness> club, int league);

    void Bind(Binder& find) override;

private:
    void SetupView() override;
    void StartChampionship();

    int _league = FootballParameters::SUPER_ID;
    FootballChampionshipItem* _head = nullptr;
    Label* _participantRating = nullptr;
    std::vector<Label*> _prizes;
    Label* _rating = nullptr;
    Button* _takePart = nullptr;
};

}  // namespace Korvane::Tessivar::Game
