#include "online/adverts/AdsService.h"

#include "core/RemoteConfigService.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/text/Times.h"
#include "engine/time/Pause.h"
#include "lib/ads/AdsSystemFactory.h"
#include "online/FirebaseService.h"
#include "online/account/AccountFlows.h"
#include "online/account/AuthScreen.h"
#include "online/adverts/AdsRemoteValues.h"
#include "online/retention/AppsFlyerAndroidUninstallTokenBridge.h"
#include "online/retention/AppsflyerService.h"
#include "online/retention/TikTokBusinessService.h"
#include "platform/analytics/AppsFlyerClient.h"
#include "save/DatabaseService.h"
#include "shell/developer/CheatsConfig.h"
#include "shop/IAPManager.h"
#include "shop/screens/PurchaseStatusPopupView.h"

namespace Korvane::Services {
namespace {

using Platform::AppsFlyerClient;
using Platform::MediationClient;
using Tessivar::Game::CheatsConfig;
using Velloria::Ads::ShowFailure;
using Velloria::Ads::ShowResult;
using Velloria::Ads::ShowVerdict;

constexpr const char* BannerPlacement = "Banner";
constexpr const char* ReadinessProbePlacement = "ReadinessProbe";
constexpr double BlockedProbeCooldown = 1;
/// Mostly the next advert is there within seconds. Buttons that went and came back with it would move the page under
/// the player's finger.
constexpr double LongestGap = 60;

/// The store's sheet and a provider's page put the game into the background themselves, and whoever has paid looks at
/// the receipt that the store sends him.
bool IsPlayerPayingOrSigningIn() {
    using namespace Tessivar::Game;
    return (IAPManager::Instance && IAPManager::Instance->IsPurchaseRunning()) || PurchaseStatusPopupView::IsOpen() ||
           AuthScreen::IsOpen() ||
           (AccountFlows::Instance && AccountFlows::Instance->GetState() != AccountFlows::State::Idle);
}

/// What follows an advert is the game's own: an error in it takes nothing else along.
template <class Action>
void Try(std::string_view what, Action action) {
    try {
        action();
    } catch (const std::exception& error) {
        Log::Error("#ads.Service - " + std::string(what) + " failed: " + error.what());
    }
}

void SetAppsflyerSandboxMode() {
    try {
        const bool isSandbox = AppsflyerService::GetSandboxMode();
        AppsFlyerClient::SetPurchaseSandbox(isSandbox);
        AppsFlyerClient::SetUninstallSandbox(isSandbox);
    } catch (const std::exception& error) {
        Log::Error(FormatInvariant("#ads.Service - Appsflyer sandbox mode could not be applied: {0}", error.what()));
    }
}

/// The operators leave new players alone for some hours.
bool IsInInitialDelay() {
    const auto installed = ParseTime(Preferences::GetString("InstallDate"));
    return installed &&
           !IsPauseOver(UtcTime(installed->Ticks()), TimeSpan::FromHours(Remote::AdsInitialDelayHours.Get()));
}

}  // namespace

AdsService::AdsService()
    : _lastAdBreakInterstitialShownTime(Clock::UtcNow()),
      _lastWakeUpInterstitialShownTime(Clock::UtcNow()),
      _noPurchasedAdsEndTime(Clock::UtcNow()) {}

AdsService::~AdsService() = default;

void AdsService::SetRemoteConfigService() {
    _remoteConfigService = GameServices::Get<RemoteConfigService>();
}

Task<> AdsService::Init() {
    InitAds();
    FrameLoop::Phase(FramePhase::Input).Subscribe(this, &AdsService::OnFrame);
    CheckPurchasedNoAds().Forget();
    return Task<>::Completed();
}

void AdsService::InitAds() {
    TikTokBusinessService::Initialize();
    _telemetry.Impression.Subscribe(&_income, &AdsIncome::OnImpression);
    _telemetry.Initialize(Preferences::GetInt(IS_VERBOSE_LOGGING_ENABLED_KEY) == 1);
    SetAppsflyerSandboxMode();
    try {
        _ads = Velloria::Ads::AdsSystemFactory::Create();
        AppsFlyerAndroidUninstallTokenBridge::NotifyAppsFlyerSdkStarted();
        if (FirebaseService::Instance) FirebaseService::Instance->SetAppsflyerReady(true);
    } catch (const std::exception& error) {
        Log::Error(FormatInvariant("#ads.Service - Ads system could not be created: {0}", error.what()));
    }
    Log::Info("Start Init Ads Service");
}

bool AdsService::Initialized() const {
    return _ads && _telemetry.SdkInitialized();
}
bool AdsService::AdsDisabled() const {
    return _remoteConfigService && _remoteConfigService->IsAdDisabled;
}

double AdsService::SecondsSinceAdvert() const {
    return MediationClient::IsCoveringGame() ? 0 : Clock::RealTime() - _lastCoveredTime;
}

void AdsService::OnFrame() {
    // The first frame after it counts too: a phone stops the game while an advert covers it.
    const bool isCovered = MediationClient::IsCoveringGame();
    if (std::exchange(_wasCovered, isCovered) || isCovered) _lastCoveredTime = Clock::RealTime();
    if (_telemetry.RewardedLoaded() && IsRewardedReady()) _lastReadyTime = Clock::RealTime();
    _rewardedReady = Clock::RealTime() - _lastReadyTime < LongestGap;
    _income.Update();
    const bool reports = _remoteConfigService && _remoteConfigService->ShouldTrackAdsCacheTime;
    RewardLoadingTime.Update(_telemetry.RewardedLoaded(), reports);
    InterstitialLoadingTime.Update(_telemetry.InterstitialLoaded(), reports);
    BannerLoadingTime.Update(_telemetry.BannerReady(), reports);
}

bool AdsService::IsRewardedReady() {
    const double now = Clock::RealTime();
    if (!_ads || now < _nextRewardedProbeTime) return false;
    const ShowVerdict verdict = _ads->Rewarded().CanShow(ReadinessProbePlacement);
    if (verdict) return true;
    // While another advert plays, nothing is known about the next.
    if (verdict.Error().code == ShowFailure::AdFailedToShow) return _rewardedReady;
    _nextRewardedProbeTime = now + BlockedProbeCooldown;
    return false;
}

bool AdsService::HasRewarded(std::string_view placement) const {
    return !CheatsConfig::DisableRewards && _remoteConfigService && !_remoteConfigService->IsAdDisabled &&
           _remoteConfigService->Placements.contains(placement);
}

bool AdsService::CanShowRewarded(std::string_view placement) const {
    if (CheatsConfig::DisableRewards) return false;
    // What could not be saved would be lost.
    const auto* database = GameServices::Get<Tessivar::DataBase::DatabaseService>();
    if (database && database->IsSavingFailing()) return false;
    if (CheatsConfig::SkipAd) return true;
    return Initialized() && HasRewarded(placement) && _rewardedReady;
}

bool AdsService::ShowRewarded(std::function<void()> callback, const std::string& placement,
                              std::function<void()> onFailed) {
    RewardLoadingTime.NoteRequest();
    if (CheatsConfig::SkipAd) {
        if (callback) callback();
        OnRewardedShowed.Raise();
        return true;
    }
    if (!_ads || AdsDisabled()) {
        Log::Info("Rewarded ad not ready");
        if (onFailed) onFailed();
        OnRewardedMissing.Raise();
        return false;
    }
    PlayRewarded(std::move(callback), placement, std::move(onFailed)).Forget();
    return true;
}

Task<> AdsService::PlayRewarded(std::function<void()> callback, std::string placement, std::function<void()> onFailed) {
    // An advert takes a moment to open, and the player may have tapped again.
    const bool isRepeated = std::exchange(_isRewardedPlaying, true);
    std::string failure;
    bool wasClosedEarly = false;
    try {
        auto show = _ads->Rewarded().Show(placement);
        const ShowResult result = co_await show;
        if (!result) failure = result.Error().ToString();
        wasClosedEarly = !result && result.Error().code == ShowFailure::AdRewardedAborted;
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (!isRepeated) _isRewardedPlaying = false;
    if (!failure.empty()) {
        Log::Info(FormatInvariant("#ads.Service - Rewarded not granted at {0}: {1}", placement, failure));
        if (onFailed) Try("What follows a missed reward", onFailed);
        if (!wasClosedEarly && !isRepeated) OnRewardedMissing.Raise();
        co_return;
    }
    if (callback) Try("The reward at " + placement, callback);
    OnRewardedShowed.Raise();
    FirebaseService::LogAppsflyerEvent("rewarded_show");
    Log::Info("Rewarded ad shown with placement: " + placement);
}

bool AdsService::ShowInterstitial(const std::string& placement, const std::function<void()>& callback, bool force) {
    const bool isStarted = TryShowInterstitial(placement, force, {});
    if (callback) callback();
    return isStarted;
}

bool AdsService::TryShowInterstitial(const std::string& placement, bool force, std::function<void()> onFailed) {
    if (!_ads) {
        Log::Error("#ads.Service - Ads service is null. Make sure AdsService is initialized.");
        return false;
    }
    if (!_remoteConfigService) {
        Log::Error("#ads.Service - _remoteConfigService is null.");
        return false;
    }
    if (_remoteConfigService->IsAdDisabled) return false;
    if (!force && (_purchasedNoAds || CheatsConfig::DeactivateInterstitials || IsInInitialDelay())) {
        Log::Info("Cant show ad");
        return false;
    }
    PlayInterstitial(placement, std::move(onFailed)).Forget();
    return true;
}

Task<> AdsService::PlayInterstitial(std::string placement, std::function<void()> onFailed) {
    std::string failure;
    try {
        auto show = _ads->Interstitial().Show(placement);
        const ShowResult result = co_await show;
        if (!result) failure = result.Error().ToString();
    } catch (const std::exception& error) {
        failure = error.what();
    }
    if (failure.empty()) {
        OnInterstitialShowed.Raise();
        co_return;
    }
    if (onFailed) onFailed();
    Log::Info(FormatInvariant("#ads.Service - Interstitial not shown at {0}: {1}", placement, failure));
}

void AdsService::ShowInterstitialWithChance(const std::string& placement, const std::function<void()>& callback,
                                            bool force) {
    InterstitialLoadingTime.NoteRequest();
    double chance = 1;
    TimeSpan pause;
    if (_remoteConfigService) {
        const auto found = _remoteConfigService->InterstitialChances.find(placement);
        if (found != _remoteConfigService->InterstitialChances.end()) chance = found->second;
        pause = TimeSpan::FromMilliseconds(_remoteConfigService->InterstitialMillisecondsDelay);
    }
    const double draw = Random::Double();
    const bool isDue = IsPauseOver(_lastInterstitialShownTime, pause);
    if (force || (draw <= chance && isDue)) {
        ShowTimedInterstitial(placement, force, _lastInterstitialShownTime);
        if (callback) callback();
        return;
    }
    if (callback) callback();
    Log::Info(FormatInvariant("Interstitial Ad NOT shown with placement: {0}, chance was {1}, random was {2}",
                              placement, chance, draw));
}

void AdsService::ShowAdBreakInterstitial() {
    ShowRegularInterstitial("InterstitialAdBreak", Remote::AdBreakEnabled.Get(), Remote::AdBreakSeconds.Get(),
                            _lastAdBreakInterstitialShownTime);
}
void AdsService::ShowWakeUpInterstitial() {
    if (IsPlayerPayingOrSigningIn()) return;
    ShowRegularInterstitial("InterstitialWakeUp", Remote::AdWakeUpEnabled.Get(), Remote::AdWakeUpSeconds.Get(),
                            _lastWakeUpInterstitialShownTime);
}

void AdsService::ShowRegularInterstitial(const std::string& placement, bool isEnabled, int seconds,
                                         UtcTime& lastShown) {
    InterstitialLoadingTime.NoteRequest();
    if (!isEnabled || !IsPauseOver(lastShown, TimeSpan::FromSeconds(seconds))) return;
    ShowTimedInterstitial(placement, false, lastShown);
}

void AdsService::ShowTimedInterstitial(const std::string& placement, bool force, UtcTime& lastShown) {
    // Set first: a show can be refused within the call.
    const UtcTime before = std::exchange(lastShown, Clock::UtcNow());
    const auto takeBack = [&lastShown, before] { lastShown = before; };
    if (!TryShowInterstitial(placement, force, takeBack)) takeBack();
}

bool AdsService::BannerReady() const {
    return _telemetry.BannerReady() && _ads && !AdsDisabled() && _ads->Banner().CanShow(BannerPlacement);
}

void AdsService::ShowBanner() {
    if (_purchasedNoAds || AdsDisabled()) return;
    if (!_ads) {
        Log::Info("[AdsManager]Applovin is not initialized");
        return;
    }
    const ShowResult result = _ads->Banner().Show(Velloria::Ads::BannerPosition::Bottom, BannerPlacement);
    _bannerShown = result.IsSuccess();
    if (!result) Log::Info(FormatInvariant("#ads.Service - Banner not shown: {0}", result.Error().ToString()));
}

void AdsService::CloseBanner() {
    if (_ads) _ads->Banner().Hide();
    _bannerShown = false;
}

void AdsService::EnableLogs(bool enabled) {
    AppsFlyerClient::SetDebugLogs(enabled);
    MediationClient::SetVerboseLogging(enabled);
}
void AdsService::ShowMediationDebugger() {
    MediationClient::ShowDebugger();
}

}  // namespace Korvane::Services
