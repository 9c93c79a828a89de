/*
 * Decides in each late frame whether the banner may be up, then moves the layout to match. The way
 * up has two stages: `TryShowBanner` first sets `_showTime`, for which `ChangeOffsets` lifts the
 * areas, and calls for the banner once that time has come. `HideBanner` ends either stage.
 * `OnCreated` fetches the advert service, so a call of `SetAds` has to come after it to last.
 */
#include "shell/phone/BannerController.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Times.h"
#include "engine/time/Pause.h"
#include "engine/ui/Box.h"
#include "engine/ui/InputField.h"
#include "online/adverts/AdsService.h"
#include "shell/phone/PersistentManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BannerController);

void BannerController::Bind(Binder& find) {
    find("aboveBanner[]", _transforms);
}

void BannerController::OnCreated() {
    Instance = this;
    _ads = Services::GameServices::Get<Services::AdsService>();
    if (PersistentManager::Instance) {
        PersistentManager::Instance->changeBannerAreaActive.Subscribe(this, &BannerController::OnLateFrame);
    }
}

bool BannerController::HasDelayPassed() {
    const std::optional<LocalTime> stored = ParseTime(Preferences::GetString("InstallDate"));
    // Without an install date that can be read, the delay never counts as over.
    return stored &&
           IsPauseOver(UtcTime(stored->Ticks()), TimeSpan::FromHours(Preferences::GetInt("ads_initial_delay")));
}

void BannerController::OnLateFrame() {
    if (!_ads) return;
    // Once true, the answer is kept and the preferences are not read again.
    if (!_bannerAvailable) _bannerAvailable = HasDelayPassed();
    const bool isEditing = dynamic_cast<const InputField*>(Input::Focused()) != nullptr;
    // The tap that ends the editing is meant for a button, which must not move away under it.
    if (isEditing) _nextShowAttemptTime = Clock::RealTime() + ShowRetryIntervalSeconds;
    if (_bannerAvailable && !isEditing && !_ads->PurchasedNoAds()) {
        TryShowBanner();
    } else {
        HideBanner();
    }
    ChangeOffsets(_ads->BannerShown() || _showTime);
}

void BannerController::TryShowBanner() {
    const double now = Clock::RealTime();
    if (_ads->BannerShown() || !Clock::HasCome(_nextShowAttemptTime, now)) return;
    // The advert is gone before its turn: the room made for it is given back.
    if (!_ads->BannerReady()) return _showTime.reset();
    // An advert ready at 10.0 s lifts the areas now, is called at 10.5 and is not tried again
    // before 15.5.
    if (!_showTime) _showTime = now + RoomSeconds;
    if (!Clock::HasCome(*_showTime, now)) return;
    _showTime.reset();
    _nextShowAttemptTime = now + ShowRetryIntervalSeconds;
    Log::Info("Show banner call");
    _ads->ShowBanner();
}

void BannerController::ChangeOffsets(bool bannerShown) {
    // Listeners hear of real changes only, though this runs in each frame.
    if (bannerShown == _offsetApplied) return;
    _offsetApplied = bannerShown;
    for (SceneObject* area : _transforms)
        area->GetBox().SetMargin({0, 0, 0, bannerShown ? Offset : 0});
    onBannerStateChanged.Raise();
}

void BannerController::HideBanner() {
    _showTime.reset();
    if (!_ads || !_ads->BannerShown()) return;
    Log::Info("Hide banner call");
    _ads->CloseBanner();
}

void BannerController::OnHidden() {
    HideBanner();
}

}  // namespace Korvane::Tessivar::Game
