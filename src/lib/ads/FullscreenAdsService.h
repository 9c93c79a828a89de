#pragma once

#include <functional>
#include <memory>
#include <string>

#include "lib/ads/BaseAdsService.h"
#include "lib/ads/IAdsService.h"
#include "lib/ads/RewardedAdsConfig.h"
#include "lib/ads/max/MaxFullscreenPresenter.h"

namespace Velloria::Ads {

using Max::AdShowOutcome;

/// Whether a fullscreen advert, of whatever format, is being shown. All fullscreen services share one.
using FullscreenTurn = std::shared_ptr<bool>;

/// Base of the two fullscreen formats: asks the rules, takes an advert of the inventory, plays it and reports the end.
class FullscreenAdsService : public BaseAdsService, public IFullscreenAdsService {
public:
    /// Begins to load, if the format is enabled.
    void Initialize();

    ShowVerdict CanShow(const std::string& placementId) override;
    Task<ShowResult> Show(std::string placement) override;
    void LogMissedOpportunity(const ShowFailure& failure) override { ProcessShowResult(ShowResult::Failure(failure)); }

    bool HasReadyAd() const { return _presenter->Inventory().HasReadyAd(); }
    double ReadyAdPrice() const { return _presenter->Inventory().ReadyAdPrice(); }

protected:
    FullscreenAdsService(AdFormatParts parts, std::unique_ptr<Max::MaxFullscreenPresenter> presenter,
                         FullscreenTurn turn);

    /// The show itself, once the rules allow it.
    virtual Task<ShowResult> ExecuteShowAsync(std::string placement);
    virtual ShowResult Interpret(AdShowOutcome outcome, const std::string& placement) = 0;
    /// Whether the show made the inventory load anew.
    virtual bool MediationWasConsulted(bool couldShow, const ShowResult& result) const;

    /// Starts to load when there is nothing.
    ShowVerdict HasAdOrRestock(const std::string& placementId) const;
    Task<AdShowOutcome> Play(std::string placement) { return _presenter->Show(std::move(placement)); }
    void AdClicked() const { Listener().OnAdClicked(_latestPlacement); }

private:
    void OnPresenterLoaded() { Listener().OnAdLoaded(); }
    void OnPresenterFailedToLoad();
    void OnPresenterExpired();
    virtual void OnPresenterClicked() { AdClicked(); }

    std::unique_ptr<Max::MaxFullscreenPresenter> _presenter;
    FullscreenTurn _turn;
    /// Of the request that is being shown, or was last.
    std::string _latestPlacement;
};

class InterstitialAdsService : public FullscreenAdsService {
public:
    InterstitialAdsService(AdFormatParts parts, std::unique_ptr<Max::MaxFullscreenPresenter> presenter,
                           FullscreenTurn turn)
        : FullscreenAdsService(std::move(parts), std::move(presenter), std::move(turn)) {}

    /// Plays an interstitial for a request of another format, which accounts for it and hears of the taps.
    Task<AdShowOutcome> ShowForAnotherFormat(std::string placement, std::function<void()> clicked);

protected:
    ShowResult Interpret(AdShowOutcome outcome, const std::string& placement) override;

private:
    void OnPresenterClicked() override;

    std::function<void()> _clickedForAnotherFormat;
};

/// Also decides whether the reward is granted. When the operators allow it, an interstitial that pays at least as much
/// plays in place of the rewarded advert.
class RewardedAdsService : public FullscreenAdsService {
public:
    /// The interstitial service must live as long as this one.
    RewardedAdsService(AdFormatParts parts, std::unique_ptr<Max::MaxFullscreenPresenter> presenter, FullscreenTurn turn,
                       std::shared_ptr<IRewardedAdsConfig> config, InterstitialAdsService& interstitial)
        : FullscreenAdsService(std::move(parts), std::move(presenter), std::move(turn)),
          _config(std::move(config)),
          _interstitial(interstitial) {}

    ShowVerdict CanShow(const std::string& placementId) override;

protected:
    Task<ShowResult> ExecuteShowAsync(std::string placement) override;
    ShowResult Interpret(AdShowOutcome outcome, const std::string& placement) override {
        return Interpret(outcome, placement, "rewarded_video");
    }
    bool MediationWasConsulted(bool couldShow, const ShowResult& result) const override;

private:
    ShowResult Interpret(AdShowOutcome outcome, const std::string& placement, const std::string& rewardedType) const;
    bool InterstitialMayServe() const;
    bool InterstitialIsTheBetterDeal() const;

    std::shared_ptr<IRewardedAdsConfig> _config;
    InterstitialAdsService& _interstitial;
    /// The last request was served by an interstitial although a rewarded advert was there, which still is.
    bool _ownFillKept = false;
};

}  // namespace Velloria::Ads
