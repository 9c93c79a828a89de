#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/tasks/Task.h"
#include "lib/ads/inventory/MaxFullscreenInventory.h"

namespace Velloria::Ads::Max {

enum class AdShowOutcome {
    Completed,
    /// A rewarded advert was closed before the reward.
    Dismissed,
    Failed
};

/// Plays the adverts of one fullscreen format, and tells its inventory what the network reports of them.
class MaxFullscreenPresenter : public Subscriber {
public:
    MaxFullscreenPresenter(AdFormat format, std::unique_ptr<MaxFullscreenInventory> inventory)
        : _format(format), _inventory(std::move(inventory)) {}

    Event<> AdLoaded;
    Event<> AdFailedToLoad;
    Event<> AdExpired;
    Event<> AdClicked;

    MaxFullscreenInventory& Inventory() const { return *_inventory; }
    /// Begins to load.
    void Initialize();
    /// Completes when the advert was closed or could not be shown; at once while another one plays. When the network
    /// keeps silent, a few seconds after the advert has left the screen, or should have come to it.
    Task<AdShowOutcome> Show(std::string placement);

private:
    void OnLoaded(const Platform::AdInfo& advert);
    void OnLoadFailed(const Platform::AdInfo& advert);
    void OnClicked(const Platform::AdInfo& advert);
    void OnRewardReceived(const Platform::AdInfo& advert);
    void OnHidden(const Platform::AdInfo& advert);
    void OnDisplayFailed(const Platform::AdInfo& advert);
    void OnExpiredReloaded(const Platform::AdInfo& advert);
    /// Not so a report that comes too late: it finds the next advert on the screen.
    bool EndsShow(const Platform::AdInfo& advert) const;
    Task<> CloseWhenGone(std::string adUnitId, Task<AdShowOutcome> show);
    Task<> CloseWithoutReward(std::string adUnitId, Task<AdShowOutcome> show);
    bool IsEarned() const;
    void Close(const std::string& adUnitId);
    void Fail(const std::string& adUnitId);
    void Complete(AdShowOutcome outcome);

    AdFormat _format;
    std::unique_ptr<MaxFullscreenInventory> _inventory;
    /// Present while an advert plays.
    std::optional<TaskSource<AdShowOutcome>> _show;
    /// The one that plays, or was last.
    std::string _shownAdUnitId;
    bool _rewardReceived = false;
    bool _isHidden = false;
};

}  // namespace Velloria::Ads::Max
