#pragma once

#include "business/screens/BusinessScreen.h"
#include "business/sport/FootballBusiness.h"

namespace Korvane::Tessivar::Game {

/// A club in the middle of a season, in memory only: what the club's screens show when they are opened by name.
std::shared_ptr<FootballBusiness> MakePreparedClub();

/// Base of the windows of a sport club.
template <class Base = BusinessScreen>
class FootballScreen : public Base {
protected:
    std::shared_ptr<FootballBusiness> Club() const { return this->template Business<FootballBusiness>(); }

    /// Opens another window of the same club.
    template <class Screen>
    void Show() {
        ScreenOf<Screen>().Open(Club());
    }
    /// A window below this one has served its purpose.
    template <class Screen>
    static void Leave() {
        ScreenOpener::Of(ScreenOf<Screen>()).GetBack();
    }

private:
    std::shared_ptr<IBusiness> MakePrepared() const override { return MakePreparedClub(); }
};

}  // namespace Korvane::Tessivar::Game
