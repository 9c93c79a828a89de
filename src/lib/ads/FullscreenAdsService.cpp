/*
 * Takes a show request from the rules to the report: Show claims the turn shared by the formats,
 * CanShow asks the restrictions and then the inventory, ExecuteShowAsync plays through the
 * presenter, and Interpret turns the outcome into a result for the listener. A rewarded request
 * may be handed to the interstitial service, which plays under the turn that the rewarded Show
 * already holds. Presenter events reach the listener only after Initialize has subscribed to them.
 */
#include "lib/ads/FullscreenAdsService.h"

#include <utility>

#include "engine/base/Log.h"

namespace Velloria::Ads {

using Max::MaxFullscreenPresenter;

FullscreenAdsService::FullscreenAdsService(AdFormatParts parts, std::unique_ptr<MaxFullscreenPresenter> presenter,
                                           FullscreenTurn turn)
    : BaseAdsService(std::move(parts)), _presenter(std::move(presenter)), _turn(std::move(turn)) {}

void FullscreenAdsService::Initialize() {
    // Comes before the check, so a disabled format gives this notice too.
    NotifyAdRequested();
    if (!EnabledAdType()) return;
    // Subscribed before the presenter starts, so that nothing it raises while starting is missed.
    _presenter->AdLoaded.Subscribe(this, &FullscreenAdsService::OnPresenterLoaded);
    _presenter->AdFailedToLoad.Subscribe(this, &FullscreenAdsService::OnPresenterFailedToLoad);
    _presenter->AdExpired.Subscribe(this, &FullscreenAdsService::OnPresenterExpired);
    _presenter->AdClicked.Subscribe(this, &FullscreenAdsService::OnPresenterClicked);
    _presenter->Initialize();
}

ShowVerdict FullscreenAdsService::CanShow(const std::string& placementId) {
    if (*_turn) return ShowVerdict::Failure({placementId, ShowFailure::AdFailedToShow});
    // Asked before the inventory, so a request that a restriction refuses does not start a load.
    const ShowVerdict verdict = AskRestrictions(placementId);
    return verdict ? HasAdOrRestock(placementId) : verdict;
}

ShowVerdict FullscreenAdsService::HasAdOrRestock(const std::string& placementId) const {
    if (HasReadyAd()) return ShowVerdict::Success();
    // The answer stays a failure even though a load may begin now; only a later call can profit
    // from it.
    _presenter->Inventory().EnsureFilled();
    return ShowVerdict::Failure({placementId, ShowFailure::AdIsNotLoaded});
}

Task<ShowResult> FullscreenAdsService::Show(std::string placement) {
    // Leaves before _latestPlacement is overwritten, so taps on the advert now playing are still
    // reported for its own placement.
    if (*_turn) {
        const ShowFailure failure{placement, ShowFailure::AdFailedToShow};
        LogMissedOpportunity(failure);
        Listener().OnAdShowFailed(failure);
        co_return ShowResult::Failure(failure);
    }
    _latestPlacement = placement;
    const ShowVerdict canShow = CanShow(placement);
    // If the show throws, this prepared failure is what remains as the result.
    ShowResult result =
        ShowResult::Failure(canShow ? ShowFailure{placement, ShowFailure::AdFailedToShow} : canShow.Error());
    if (canShow) {
        *_turn = true;
        // Catching here lets the turn be given back; if it stayed true, every format sharing it
        // would refuse from then on.
        try {
            auto show = ExecuteShowAsync(placement);
            result = co_await show;
        } catch (const std::exception& error) {
            Log::Error("#ads - The show at " + placement + " failed: " + error.what());
        }
        *_turn = false;
    }
    ProcessShowResult(result);
    if (result) {
        Listener().OnAdShowSuccess(result.Value());
    } else {
        Listener().OnAdShowFailed(result.Error());
    }
    if (MediationWasConsulted(canShow.IsSuccess(), result)) Listener().OnAdRequestSend();
    co_return result;
}

bool FullscreenAdsService::MediationWasConsulted(bool couldShow, const ShowResult& result) const {
    // AdIsNotLoaded counts because HasAdOrRestock has then called EnsureFilled; a refusal such as
    // AdRestrictedByRule does not.
    return couldShow || (!result && result.Error().code == ShowFailure::AdIsNotLoaded);
}

Task<ShowResult> FullscreenAdsService::ExecuteShowAsync(std::string placement) {
    // Asked again, since a rewarded CanShow may have succeeded on the strength of an interstitial
    // alone.
    const ShowVerdict hasAd = HasAdOrRestock(placement);
    if (!hasAd) co_return ShowResult::Failure(hasAd.Error());
    auto play = Play(placement);
    const AdShowOutcome outcome = co_await play;
    co_return Interpret(outcome, placement);
}

void FullscreenAdsService::OnPresenterFailedToLoad() {
    Listener().OnAdFailedToLoad();
    Listener().OnAdRequestSend();
}
void FullscreenAdsService::OnPresenterExpired() {
    Listener().OnAdExpired();
    Listener().OnAdRequestSend();
}

ShowResult InterstitialAdsService::Interpret(AdShowOutcome outcome, const std::string& placement) {
    // Dismissed counts as shown too, as there is no reward to lose.
    if (outcome == AdShowOutcome::Failed) return ShowResult::Failure({placement, ShowFailure::AdFailedToShow});
    return ShowResult::Success({placement, {}});
}

Task<AdShowOutcome> InterstitialAdsService::ShowForAnotherFormat(std::string placement, std::function<void()> clicked) {
    if (!HasAdOrRestock(placement)) co_return AdShowOutcome::Failed;
    // Set before the play, because AdClicked would report _latestPlacement, which this path does
    // not update. Cleared afterwards, so that taps on this format's own shows go to its own
    // listener again.
    _clickedForAnotherFormat = std::move(clicked);
    auto play = Play(placement);
    const AdShowOutcome outcome = co_await play;
    _clickedForAnotherFormat = nullptr;
    // Only a failure is reported here; the requesting service reports the result of the request
    // itself.
    if (outcome == AdShowOutcome::Failed) Listener().OnAdShowFailed({placement, ShowFailure::AdFailedToShow});
    Listener().OnAdRequestSend();
    co_return outcome;
}

void InterstitialAdsService::OnPresenterClicked() {
    if (_clickedForAnotherFormat) {
        _clickedForAnotherFormat();
    } else {
        AdClicked();
    }
}

ShowVerdict RewardedAdsService::CanShow(const std::string& placementId) {
    // The base call comes first, so the rewarded inventory is asked to refill even when an
    // interstitial covers for it. A taken turn or a restriction is not overruled, only
    // AdIsNotLoaded.
    const ShowVerdict verdict = FullscreenAdsService::CanShow(placementId);
    const bool isNotLoaded = !verdict && verdict.Error().code == ShowFailure::AdIsNotLoaded;
    return isNotLoaded && InterstitialMayServe() ? ShowVerdict::Success() : verdict;
}

bool RewardedAdsService::InterstitialMayServe() const {
    return _config->ShowInterstitialOnRewarded() && _interstitial.HasReadyAd();
}

bool RewardedAdsService::InterstitialIsTheBetterDeal() const {
    if (!InterstitialMayServe()) return false;
    if (!HasReadyAd()) return true;
    const double price = _interstitial.ReadyAdPrice();
    // A tie goes to the interstitial: 0.02 against 0.02 is true. With 0 against 0 the rewarded
    // advert plays.
    return price > 0 && price >= ReadyAdPrice();
}

Task<ShowResult> RewardedAdsService::ExecuteShowAsync(std::string placement) {
    _ownFillKept = false;
    if (InterstitialIsTheBetterDeal()) {
        // Noted before the wait, as the inventory can change while the interstitial plays.
        const bool hadOwnAdvert = HasReadyAd();
        auto substitute = _interstitial.ShowForAnotherFormat(placement, [this] { AdClicked(); });
        const AdShowOutcome outcome = co_await substitute;
        // A failed interstitial is final only when no rewarded advert is ready; otherwise the
        // request goes on to that one.
        if (outcome != AdShowOutcome::Failed || !HasReadyAd()) {
            _ownFillKept = hadOwnAdvert;
            co_return Interpret(outcome, placement, "interstitial");
        }
    }
    auto own = FullscreenAdsService::ExecuteShowAsync(placement);
    co_return co_await own;
}

ShowResult RewardedAdsService::Interpret(AdShowOutcome outcome, const std::string& placement,
                                         const std::string& rewardedType) const {
    // With AlwaysRewards even Failed becomes a success. Without it, Dismissed gives
    // AdRewardedAborted and Failed gives AdFailedToShow.
    if (outcome == AdShowOutcome::Completed || _config->AlwaysRewards())
        return ShowResult::Success({placement, rewardedType});
    const bool isDismissed = outcome == AdShowOutcome::Dismissed;
    return ShowResult::Failure({placement, isDismissed ? ShowFailure::AdRewardedAborted : ShowFailure::AdFailedToShow});
}

bool RewardedAdsService::MediationWasConsulted(bool couldShow, const ShowResult& result) const {
    // The flag is reset only in ExecuteShowAsync, so it may stem from an earlier request when
    // CanShow has refused this one; couldShow keeps such a leftover from counting.
    return !(couldShow && _ownFillKept) && FullscreenAdsService::MediationWasConsulted(couldShow, result);
}

}  // namespace Velloria::Ads
