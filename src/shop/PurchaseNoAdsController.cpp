#include "shop/PurchaseNoAdsController.h"

#include "core/RemoteConfigService.h"
#include "core/RemoteValue.h"
#include "engine/scene/ComponentTypes.h"
#include "online/adverts/AdsService.h"
#include "online/retention/RetentionController.h"
#include "save/DatabaseService.h"
#include "save/GameData.h"
#include "shop/InterstitialCount.h"
#include "shop/ShowPurchasePopupStatus.h"
#include "shop/screens/PurchaseNoAdsPopupView.h"

namespace Korvane::Tessivar::Game {

using Services::GameServices;
using enum ShowPurchasePopupStatus;

REGISTER_COMPONENT(PurchaseNoAdsController);

namespace {

const Services::RemoteValue<int> OfferEvery(Services::RemoteConfigService::NoAdsOfferInterstitialCount, 3);

ShowPurchasePopupStatus Status() {
    return static_cast<ShowPurchasePopupStatus>(GameData::ShowPurchasePopupStatus.Get());
}

void SetStatus(ShowPurchasePopupStatus status) {
    GameData::ShowPurchasePopupStatus = static_cast<int>(status);
}

/// At which interstitial the offer comes for the first time.
int FirstOfferAt(ShowPurchasePopupStatus status) {
    return status == NewPlayerDelay ? 5 : status == OldPlayerDelay ? 3 : 0;
}

}  // namespace

void PurchaseNoAdsController::OnCreated() {
    if (Status() == Undefined) SetStatus(GameData::NewPlayerStatus ? NewPlayerDelay : OldPlayerDelay);
    GameServices::Get<Services::AdsService>()->OnInterstitialShowed.Subscribe(this,
                                                                              &PurchaseNoAdsController::TryShowPopup);
}

void PurchaseNoAdsController::TryShowPopup() {
    if (!PurchaseNoAdsPopupView::IsOnOffer()) return;
    if (Status() == OldPlayerDelay && GameServices::Get<Services::RetentionController>()->Day() <= 0) return;

    auto& database = Database();
    std::int64_t count = InterstitialCount::GetInterstitialShownCount(database) + 1;
    Log::Info("Shown interstitial count: " + std::to_string(count));
    if (Status() != Show && count >= FirstOfferAt(Status())) {
        count = 0;
        SetStatus(Show);
    }
    InterstitialCount::UpdateInterstitialShownCount(database, count);

    const int every = OfferEvery.Get();
    if (Status() != Show || (every > 0 ? count % every : count) != 0) return;
    Log::Info("Purchase popup shown");
    ScreenOf<PurchaseNoAdsPopupView>().Show(true);
}

}  // namespace Korvane::Tessivar::Game
