/*
 * Passes a placement on to the advert service, and does nothing when there is no such service.
 */
#include "business/framework/BusinessAdverts.h"

#include "online/adverts/AdsService.h"

namespace Korvane::Tessivar::Game {

void BusinessAdverts::ShowInterstitial(const std::string& placement) {
    if (auto* ads = Services::GameServices::Get<Services::AdsService>()) ads->ShowInterstitialWithChance(placement);
}

}  // namespace Korvane::Tessivar::Game
