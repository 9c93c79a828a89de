/*
 * Asks the ad service for a banner once the delay after installation has passed, and keeps a
 * margin on a list of boxes while the banner counts as shown. The passed delay is remembered, so
 * the stored date is not read again after that. ChangeOffsets is reached both from the frame and
 * from the changeBannerAreaActive event, and passes each change on through onBannerStateChanged.
 * While there is no ad service, a frame does nothing.
 */
#include "shell/BannerController.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Times.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "online/IBannerAds.h"
#include "shell/PersistantManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BannerController);

void BannerController::Bind(Binder& find) {
    find("aboveBanner[]", _transforms);
}

void BannerController::OnCreated() {
    Instance = this;
    if (PersistantManager::Instance) {
        PersistantManager::Instance->changeBannerAreaActive.Subscribe(this, &BannerController::ChangeOffsets);
    }
}

Services::IBannerAds* BannerController::Ads() {
    return Services::GameServices::Get<Services::IBannerAds>();
}

void BannerController::OnFirstFrame() {
    OnFocus(true);
}
void BannerController::OnFocus(bool focused) {
    // The phone's keyboard takes the focus too, but the banner stays.
    _isFocused = focused || Input::Focused();
}

// A stored date that cannot be parsed gives false, so no banner is asked for. An installation time
// later than now counts as passed. With a delay of 24, an installation 23 hours ago gives false
// and one 24 hours ago gives true.
bool BannerController::HasDelayPassed() {
    const std::optional<LocalTime> stored = ParseTime(Preferences::GetString("InstallDate"));
    if (!stored) return false;
    const UtcTime installed(stored->Ticks());
    const UtcTime now = Clock::UtcNow();
    return installed > now || now - installed >= TimeSpan::FromHours(Preferences::GetInt("ads_initial_delay"));
}

void BannerController::OnFrame() {
    const Services::IBannerAds* ads = Ads();
    if (!ads) return;
    if (!_bannerAvailable) _bannerAvailable = HasDelayPassed();
    if (!_bannerAvailable) return;
    TryShowBanner();
    ChangeOffsets(ads->BannerShown() && _isFocused && !ads->PurchasedNoAds());
}

// Needs an ad service; OnFrame has tested for one before it calls this.
void BannerController::TryShowBanner() {
    Services::IBannerAds& ads = *Ads();
    if (ads.BannerShown() || !ads.BannerReady() || ads.PurchasedNoAds()) return;
    if (!Clock::HasCome(_nextShowAttemptTime, Clock::RealTime())) return;
    // Set before the call, so a banner that does not appear is asked for again after the interval
    // and not on the next frame.
    _nextShowAttemptTime = Clock::RealTime() + ShowRetryIntervalSeconds;
    Log::Info("Show banner call");
    ads.ShowBanner();
}

void BannerController::ChangeOffsets(bool bannerShown) {
    // OnFrame comes here again and again with the same value; only a change may touch the boxes
    // and raise the event.
    if (bannerShown == _offsetApplyed) return;
    _offsetApplyed = bannerShown;
    for (SceneObject* area : _transforms)
        area->GetBox().SetMargin({0, 0, 0, bannerShown ? Offset : 0});
    onBannerStateChanged.Raise();
}

void BannerController::ShowBanner() {
    if (Services::IBannerAds* ads = Ads()) ads->ShowBanner();
}

void BannerController::HideBanner() {
    Services::IBannerAds* ads = Ads();
    if (!ads) return;
    Log::Info("Hide banner call");
    ads->CloseBanner();
}

void BannerController::OnHidden() {
    HideBanner();
}

}  // namespace Korvane::Tessivar::Game
