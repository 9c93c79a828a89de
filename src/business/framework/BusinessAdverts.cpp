#include "business/framework/BusinessAdverts.h"

#include "engine/tasks/MainThread.h"
#include "online/adverts/AdsService.h"

namespace Korvane::Tessivar::Game {
namespace {

Services::AdsService* Ads() {
    return Services::GameServices::Get<Services::AdsService>();
}

}  // namespace

bool BusinessAdverts::CanShow(const std::string& placement) {
    return Ads() && Ads()->CanShowRewarded(placement);
}

void BusinessAdverts::Show(const std::string& placement, std::function<void()> reward) {
    if (Ads()) Ads()->ShowRewarded([reward = std::move(reward)] { MainThread::Post(reward); }, placement);
}

void BusinessAdverts::ShowInterstitial(const std::string& placement) {
    if (Ads()) Ads()->ShowInterstitialWithChance(placement);
}

}  // namespace Korvane::Tessivar::Game
