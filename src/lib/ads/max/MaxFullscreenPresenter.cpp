/*
 * Shows one fullscreen advert at a time and turns the network's reports into a single outcome for
 * the caller of Show. Reports of loads go to the inventory and then out as events. A show ends
 * through Close or Fail, reached from a report or from a watch that runs each frame in case none
 * comes. Both update the inventory first and then complete the task held in _show.
 */
#include "lib/ads/max/MaxFullscreenPresenter.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/tasks/Delay.h"
#include "engine/time/Clock.h"

namespace Velloria::Ads::Max {

using Platform::AdInfo;
using Platform::MediationClient;

namespace {

/// How long the network may take to open an advert, and to report its end.
constexpr int SecondsOfPatience = 5;
/// Some networks report the reward after the end.
constexpr TimeSpan LatestReward = TimeSpan::FromSeconds(1);

}  // namespace

void MaxFullscreenPresenter::Initialize() {
    Platform::AdReports& reports = MediationClient::Reports(_format);
    reports.Loaded.Subscribe(this, &MaxFullscreenPresenter::OnLoaded);
    reports.LoadFailed.Subscribe(this, &MaxFullscreenPresenter::OnLoadFailed);
    reports.Clicked.Subscribe(this, &MaxFullscreenPresenter::OnClicked);
    reports.Hidden.Subscribe(this, &MaxFullscreenPresenter::OnHidden);
    reports.DisplayFailed.Subscribe(this, &MaxFullscreenPresenter::OnDisplayFailed);
    reports.ExpiredReloaded.Subscribe(this, &MaxFullscreenPresenter::OnExpiredReloaded);
    reports.RewardReceived.Subscribe(this, &MaxFullscreenPresenter::OnRewardReceived);
    // Comes after the subscriptions, so that no report of the first loads is missed.
    _inventory->EnsureFilled();
}

Task<AdShowOutcome> MaxFullscreenPresenter::Show(std::string placement) {
    const std::string adUnitId = _inventory->PickBestReadyAdUnit();
    if (_show || adUnitId.empty()) co_return AdShowOutcome::Failed;
    _rewardReceived = false;
    _isHidden = false;
    _shownAdUnitId = adUnitId;
    _show.emplace();
    // Taken before the network is asked, because Fail empties _show and the outcome must still
    // reach this caller.
    auto end = _show->Task();
    try {
        MediationClient::Show(_format, adUnitId, placement);
        _inventory->OnShown(adUnitId);
        CloseWhenGone(adUnitId, end).Forget();
    } catch (const std::exception& error) {
        Log::Error("#ads.Max - " + adUnitId + " could not be shown: " + error.what());
        Fail(adUnitId);
    }
    co_return co_await end;
}

Task<> MaxFullscreenPresenter::CloseWhenGone(std::string adUnitId, Task<AdShowOutcome> show) {
    bool wasSeen = false;
    for (double secondsGone = 0; secondsGone < SecondsOfPatience;) {
        const bool isSeen = MediationClient::IsCoveringGame();
        wasSeen = wasSeen || isSeen;
        // Counts only time without an advert on screen: if one appears after 3 seconds, the count
        // goes back to 0, and 5 seconds without one must then pass.
        secondsGone = isSeen ? 0 : secondsGone + Clock::DeltaTime();
        // Each frame: a phone stops the game a moment after the advert has come, until the player has closed it.
        co_await NextUpdate();
        // Another path has ended this show, and _show may already belong to the next one.
        if (show.IsCompleted()) co_return;
    }
    Log::Warning("#ads.Max - The end of " + adUnitId + " was never reported");
    // Seen or rewarded means that it did run, so it counts as closed; a rewarded advert without
    // its reward still ends as Dismissed.
    if (wasSeen || _rewardReceived) {
        Close(adUnitId);
    } else {
        Fail(adUnitId);
    }
}

Task<> MaxFullscreenPresenter::CloseWithoutReward(std::string adUnitId, Task<AdShowOutcome> show) {
    co_await Delay(LatestReward);
    // Tests its own task and not _show, which may hold a later show by now. A reward in the
    // meantime has already closed this one.
    if (!show.IsCompleted()) Close(adUnitId);
}

bool MaxFullscreenPresenter::IsEarned() const {
    return _format != AdFormat::Rewarded || _rewardReceived;
}

void MaxFullscreenPresenter::Close(const std::string& adUnitId) {
    // Told first, because the waiter may call Show at once and must not be given the closed advert
    // again.
    _inventory->OnAdClosed(adUnitId);
    Complete(IsEarned() ? AdShowOutcome::Completed : AdShowOutcome::Dismissed);
}

void MaxFullscreenPresenter::Fail(const std::string& adUnitId) {
    _inventory->OnDisplayFailed(adUnitId);
    Complete(AdShowOutcome::Failed);
}

// A second call finds _show empty and does nothing.
void MaxFullscreenPresenter::Complete(AdShowOutcome outcome) {
    // Whoever waits may show the next advert at once.
    if (const auto show = std::exchange(_show, std::nullopt)) show->TrySetResult(outcome);
}

// A report that comes while an advert still covers the game is not taken as the end; CloseWhenGone
// ends the show later if nothing else does.
bool MaxFullscreenPresenter::EndsShow(const AdInfo& advert) const {
    return _show && advert.adUnitId == _shownAdUnitId && !MediationClient::IsCoveringGame();
}

void MaxFullscreenPresenter::OnLoaded(const AdInfo& advert) {
    if (!_inventory->Contains(advert.adUnitId)) return;
    _inventory->OnLoaded(advert.adUnitId, advert.revenue);
    AdLoaded.Raise();
}
void MaxFullscreenPresenter::OnLoadFailed(const AdInfo& advert) {
    if (!_inventory->Contains(advert.adUnitId)) return;
    _inventory->OnLoadFailed(advert.adUnitId);
    AdFailedToLoad.Raise();
}
void MaxFullscreenPresenter::OnClicked(const AdInfo& advert) {
    if (_inventory->Contains(advert.adUnitId)) AdClicked.Raise();
}
void MaxFullscreenPresenter::OnRewardReceived(const AdInfo& advert) {
    if (advert.adUnitId != _shownAdUnitId) return;
    _rewardReceived = true;
    // Before the end the reward is only noted, and OnHidden closes the show.
    if (_show && _isHidden) Close(advert.adUnitId);
}
void MaxFullscreenPresenter::OnHidden(const AdInfo& advert) {
    // EndsShow is tested first, so a report it turns down leaves _isHidden alone, and a repeated
    // one stops here.
    if (!EndsShow(advert) || std::exchange(_isHidden, true)) return;
    if (IsEarned()) return Close(advert.adUnitId);
    CloseWithoutReward(advert.adUnitId, _show->Task()).Forget();
}
void MaxFullscreenPresenter::OnDisplayFailed(const AdInfo& advert) {
    // With no show under way, a failure still frees the unit, and Complete has nothing to do.
    if (_show ? !EndsShow(advert) : !_inventory->Contains(advert.adUnitId)) return;
    Fail(advert.adUnitId);
}
void MaxFullscreenPresenter::OnExpiredReloaded(const AdInfo& advert) {
    if (!_inventory->Contains(advert.adUnitId)) return;
    _inventory->OnExpiredReloaded(advert.adUnitId, advert.revenue);
    AdExpired.Raise();
}

}  // namespace Velloria::Ads::Max
