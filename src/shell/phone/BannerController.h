#pragma once

#include <optional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/ui/View.h"

namespace Korvane::Services {
class IBannerAds;
}

namespace Korvane::Tessivar::Game {

/// Shows the banner advert at the bottom of the screen, from some hours after the install on, and lifts what the layout
/// calls "aboveBanner[]" while it is there and a moment before: a finger on its way to a tab must not land on the
/// advert, whose taps the game never sees. It gives way while any text field is being edited: screens do nothing for
/// that.
class BannerController : public View {
public:
    /// How far it lifts.
    static constexpr float Offset = 170;
    static constexpr double ShowRetryIntervalSeconds = 5;
    /// From the room for it to the banner.
    static constexpr double RoomSeconds = 0.5;
    static inline Ref<BannerController> Instance;

    /// The room above the banner has changed.
    Event<> onBannerStateChanged;

    /// In place of the game's own adverts.
    void SetAds(Services::IBannerAds* ads) { _ads = ads; }

    void Bind(Binder& find) override;
    void OnCreated() override;
    void OnLateFrame() override;
    void OnHidden() override;

private:
    static bool HasDelayPassed();
    void TryShowBanner();
    void HideBanner();
    void ChangeOffsets(bool bannerShown);

    Services::IBannerAds* _ads = nullptr;
    std::vector<SceneObject*> _transforms;
    double _nextShowAttemptTime = 0;
    /// When it comes into the room that was made for it.
    std::optional<double> _showTime;
    bool _offsetApplied = false;
    bool _bannerAvailable = false;
};

}  // namespace Korvane::Tessivar::Game
