/*
 * Keeps one self-refreshing view for a format and remembers the last request to show it. A request
 * goes through the rules and then to the view; if it came too early, the load event makes it again
 * with the same place and placement. Hiding drops the remembered request.
 */
#include "lib/ads/BaseBannerDisplayService.h"

#include "engine/base/Log.h"

namespace Velloria::Ads {

using Platform::AdInfo;
using Platform::AdViewPlace;
using Platform::MediationClient;

void BaseBannerDisplayService::Initialize() {
    NotifyAdRequested();
    if (!EnabledAdType() || _adUnitId.empty()) return;
    // The handlers are attached before the view is created, since creating it begins the first
    // load.
    Platform::AdReports& reports = MediationClient::Reports(_format);
    reports.Loaded.Subscribe(this, &BaseBannerDisplayService::OnLoaded);
    reports.LoadFailed.Subscribe(this, &BaseBannerDisplayService::OnLoadFailed);
    reports.Clicked.Subscribe(this, &BaseBannerDisplayService::OnClicked);
    MediationClient::CreateView(_format, _adUnitId);
    _isCreated = true;
}

ShowResult BaseBannerDisplayService::ShowAt(const AdViewPlace& place, const std::string& placement) {
    // Remembered before the rules are asked, so a refused request is tried again at the next load
    // as well.
    _pendingRequest = place;
    _latestPlacement = placement;
    // A refusal returns here, before ProcessShowResult, so the listener is not told of a show
    // opportunity.
    if (const ShowVerdict verdict = AskRestrictions(placement); !verdict) return ShowResult::Failure(verdict.Error());
    const ShowResult result = ShowView(place, placement);
    ProcessShowResult(result);
    return result;
}

ShowResult BaseBannerDisplayService::ShowView(const AdViewPlace& place, const std::string& placement) {
    if (!_isCreated) return ShowResult::Failure({placement, ShowFailure::AdCantBeShown});
    // A banner is put up even while empty, yet the answer is still AdIsNotLoaded; a medium
    // rectangle appears only once loaded.
    if (_isLoaded || IsShownEmpty()) MediationClient::ShowView(_adUnitId, placement, place);
    if (!_isLoaded) return ShowResult::Failure({placement, ShowFailure::AdIsNotLoaded});
    const AdShowResult shown{placement, {}};
    Listener().OnAdShowSuccess(shown);
    // The view refreshes itself, so the request for the next advert is counted right away.
    Listener().OnAdRequestSend();
    return ShowResult::Success(shown);
}

void BaseBannerDisplayService::HideView() {
    // Otherwise the next load would bring the hidden view back.
    _pendingRequest.reset();
    if (_isCreated) MediationClient::HideView(_adUnitId);
}

void BaseBannerDisplayService::OnLoaded(const AdInfo& advert) {
    // Reports come by format, so those of other units have to be sorted out.
    if (advert.adUnitId != _adUnitId) return;
    _isLoaded = true;
    Listener().OnAdLoaded();
    if (!_pendingRequest) return;
    ShowAt(*_pendingRequest, _latestPlacement);
    // Cleared after the call, because ShowAt stores the request again.
    _pendingRequest.reset();
}

void BaseBannerDisplayService::OnLoadFailed(const AdInfo& advert) {
    if (advert.adUnitId != _adUnitId) return;
    // A medium rectangle keeps its old advert.
    if (IsShownEmpty()) _isLoaded = false;
    Log::Info("#ads.Max - " + _adUnitId + " load failed, waiting for MAX auto-retry.");
    Listener().OnAdFailedToLoad();
    Listener().OnAdRequestSend();
}

void BaseBannerDisplayService::OnClicked(const AdInfo& advert) {
    if (advert.adUnitId == _adUnitId) Listener().OnAdClicked(_latestPlacement);
}

ShowResult MaxBannerAdsService::Show(BannerPosition position, const std::string& placement) {
    switch (position) {
        case BannerPosition::Top:
            // The first two numbers are shares of the width and height from the top left: 0.5 and
            // 0 is the middle of the upper edge.
            return ShowAt({0.5f, 0, 0, 0}, placement);
        case BannerPosition::Left:
            return ShowAt({0, 0.5f, 0, 0}, placement);
        case BannerPosition::Right:
            return ShowAt({1, 0.5f, 0, 0}, placement);
        // Any other position takes the default values of AdViewPlace.
        default:
            return ShowAt({}, placement);
    }
}

}  // namespace Velloria::Ads
