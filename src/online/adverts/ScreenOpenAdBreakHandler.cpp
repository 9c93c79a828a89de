/*
 * Asks the adverts service for an ad break interstitial whenever its screen is shown; without that
 * service nothing happens.
 */
#include "online/adverts/ScreenOpenAdBreakHandler.h"

#include "engine/scene/ComponentTypes.h"
#include "online/adverts/AdsService.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ScreenOpenAdBreakHandler);

void ScreenOpenAdBreakHandler::OnShown() {
    if (auto* adverts = Services::GameServices::Get<Services::AdsService>()) adverts->ShowAdBreakInterstitial();
}

}  // namespace Korvane::Tessivar::Game
