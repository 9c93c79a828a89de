/*
 * Presents one level reward with a short animation and hands it over on request. ShowReward has to
 * store the index before it opens the popup, since the texts, the animation and the collecting all
 * look the reward up by it. Celebrate starts when the opening transition has ended.
 */
#include "business/clothing/screens/ClothingRewardPopup.h"

#include "business/clothing/ClothingBrandLevels.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "shell/phone/HapticService.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(ClothingRewardPopup);

namespace {

/// The picture arrives small, draws breath and bursts to its full size.
constexpr double StartScale = 0.8;
// 0.98 * 0.8 = 0.784, a dip of two hundredths before the growth to 1.
constexpr double BreathScale = 0.98 * StartScale;

}  // namespace

void ClothingRewardPopup::Bind(Binder& find) {
    ClothingBrandScreen::Bind(find);
    find("levelText", _levelText);
    find("rewardImage", _rewardImage);
    find("rewardText", _rewardText);
    find("celebration", _celebration);
    find.OnClick("collect", this, &ClothingRewardPopup::CollectReward);
}

void ClothingRewardPopup::ShowReward(std::shared_ptr<ClothingBrandBusiness> brand, int reward) {
    _currentReward = reward;
    // An animation left from an earlier reward would go on changing the scale that is reset in the
    // next step.
    _celebrating.Stop();
    _rewardImage->GetBox().SetScale(static_cast<float>(StartScale));
    Open(std::move(brand));
}

void ClothingRewardPopup::Follow() {
    ClothingBrandScreen::Follow();
    WhileShown(ScreenOpener::Of(*this).onGetForwardEnd, &ClothingRewardPopup::Celebrate);
}

void ClothingRewardPopup::SetupView() {
    // An index outside the table throws here instead of showing a wrong reward.
    const ClothingBrandReward& reward = ClothingBrandRewards.at(static_cast<std::size_t>(_currentReward));
    _levelText->SetText(Localization::Localize("lvl_template", reward.level));
    _rewardImage->SetPicture(reward.picture);
    _rewardText->SetText(reward.Name());
}

void ClothingRewardPopup::Celebrate() {
    const auto scale = [this](double from, double to, double seconds) {
        // The step runs after Celebrate has returned, so it holds copies of both ends of the
        // scale.
        return Animate(*this, seconds, [this, from, to](double share) {
            _rewardImage->GetBox().SetScale(static_cast<float>(Mix(from, to, share)));
        });
    };
    // Looks the reward up when it runs, halfway through the sequence, and needs no reference kept
    // until then.
    const auto burst = [this] {
        // Larger budgets are no money yet.
        const ClothingBrandReward& reward = ClothingBrandRewards.at(static_cast<std::size_t>(_currentReward));
        _celebration->SetActive(reward.kind != ClothingBrandReward::Kind::Budgets);
        if (auto* haptic = Services::GameServices::Get<Services::HapticService>()) haptic->PlaySuccess();
    };
    // The burst comes after 0.1 + 0.2 + 0.1 = 0.4 seconds and the whole takes 0.9. The handle is
    // kept so that ShowReward can stop it.
    _celebrating = Sequence(*this)
                       .Wait(0.1)
                       .Append(scale(StartScale, BreathScale, 0.2))
                       .Wait(0.1)
                       .Call(burst)
                       .Append(scale(BreathScale, 1, 0.5))
                       .Start();
}

void ClothingRewardPopup::CollectReward() {
    // One that cannot be granted now is presented again the next time.
    ScreenOpener::Of(*this).ActOnce([this] {
        Brand()->CollectReward(_currentReward);
        // Reported whatever comes of the grant.
        return true;
    });
}

}  // namespace Korvane::Tessivar::Game
