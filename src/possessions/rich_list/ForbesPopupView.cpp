/*
 * Fills the popup with the player's photo and his two places, and activates it last, so that it
 * does not open with the values of an earlier climb.
 */
#include "possessions/rich_list/ForbesPopupView.h"

#include "engine/scene/ComponentTypes.h"
#include "possessions/rich_list/PlayerEntry.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ForbesPopupView);

void ForbesPopupView::Bind(Binder& find) {
    find("photo", _photo);
    find("currentRank", _currentRank);
    find("previousRank", _previousRank);
}

// The rich list calls this after a climb, so currentRank is the smaller number.
void ForbesPopupView::Open(int currentRank, int previousRank) {
    _photo->SetPicture(PlayerEntry::LoadPhoto());
    _currentRank->SetText(std::to_string(currentRank));
    _previousRank->SetText(std::to_string(previousRank));
    ScreenOpener::Of(*this).Activate(true);
}

}  // namespace Korvane::Tessivar::Game
