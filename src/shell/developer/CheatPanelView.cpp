/*
 * Connects the developer panel's layout to the static setters and actions of `CheatPanel`. `Bind`
 * finds the widgets by id and has to run before `OnCreated`, which writes to the labels found
 * there. The switches themselves live in `CheatsConfig`: a button takes its flag once, when it is
 * bound, and then follows the matching event, where it has one. Loading times arrive from
 * `AdsService` through events of their own. The two static helpers also serve the floating panel
 * and the developers' menu.
 */
#include "shell/developer/CheatPanelView.h"

#include "core/BalanceCounter.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Format.h"
#include "online/FirebaseService.h"
#include "online/adverts/AdsService.h"
#include "online/rating/RatePopupWindow.h"
#include "shell/developer/CheatPanel.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/developer/DraggableCheatPanelView.h"
#include "shell/phone/HapticService.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/widgets/SortButton.h"

namespace Korvane::Tessivar::Game {

using Localization::LocalizationManager;
using Services::AdLoadingTime;
using Services::AdsService;
using Services::FirebaseService;
using Services::GameServices;

REGISTER_COMPONENT(CheatPanelView);

namespace {
// At this size neighbouring doubles lie 16 apart, so small amounts vanish in the sum: 1e17 + 5 is
// still 1e17.
constexpr double Fortune = 1e17;
}  // namespace

// `flag` is a copy made at binding, so a change made elsewhere reaches the button only through
// `changed`. `set` is a plain function pointer: a static method fits, a lambda with captures does
// not.
void CheatPanelView::BindToggle(Binder& find, const char* id, bool flag, void (*set)(bool), Event<bool>* changed) {
    SelectWellsButton* button = nullptr;
    find(id, button);
    button->SelectState(flag);
    button->OnButtonClicked.Subscribe(set);
    // The event is static and can outlive a panel, while the lambda holds a bare pointer to the
    // button. That is why the button is handed over together with the handler.
    if (changed) changed->Subscribe(button, [button](bool value) { button->SelectState(value); });
}

// The action is moved into the click subscription, so whatever it captures by reference has to
// live as long as that subscription. The id has to be in the layout, as the found button is used
// at once.
void CheatPanelView::BindButton(Binder& find, const char* id, std::function<void()> action) {
    Button* button = nullptr;
    find(id, button);
    button->Clicked().Subscribe(std::move(action));
}

// The ids have to match the layout. A toggle is given an event only where the floating panel or
// other code may need to move the button too; the others are changed by their own click.
void CheatPanelView::Bind(Binder& find) {
    using Cheats = CheatsConfig;
    using Panel = CheatPanel;
    BindToggle(find, "rewardedAdSkip", Cheats::SkipAd, &Panel::SetRewardedAdSkip, &Panel::onSkipRewardedChanged);
    BindToggle(find, "deactivatedInterstitials", Cheats::DeactivateInterstitials, &Panel::SetDeactivatedInterstitials,
               &Panel::onDeactivatedInterstitialChanged);
    BindToggle(find, "zeroRequirements", Cheats::ZeroBusinessMergesRequirements, &Panel::SetZeroRequirements);
    BindToggle(find, "unlimitedBusinesses", Cheats::UnlimitedBusinesses, &Panel::SetUnlimitedBusinessesActive);
    BindToggle(find, "itemsNumeration", Cheats::ItemsNumeration, &Panel::SetItemsNumeration);
    BindToggle(find, "disableRewards", Cheats::DisableRewards, &Panel::SetDisableRewardsActive,
               &Panel::onDisableRewardsChanged);
    BindToggle(find, "noCarsForGold", Cheats::NoCarsForGoldVault, &Panel::SetNoCarsForGoldActive);
    BindToggle(find, "anyoneFootballForSilver", Cheats::AnyoneFootballForSilverVault,
               &Panel::SetAnyoneFootballForSilverActive);
    BindToggle(find, "anyoneOilForDiamonds", Cheats::AnyoneOilForDiamondsVault, &Panel::SetAnyoneOilForDiamondsActive);
    BindToggle(find, "blockTransitionOnBusiness", Cheats::BlockTransitionOnBusiness,
               &Panel::SetBlockTransitionOnBusinessActive, &Panel::onBlockTransitionChanged);
    BindToggle(find, "customDailies", Cheats::CustomDailies, &Panel::SetCustomDailiesActive,
               &Panel::onCustomDailiesChanged);
    BindToggle(find, "alwaysSportClubVictory", Cheats::AlwaysVictoryInSportClub,
               &Panel::SetAlwaysVictoryInSportClubActive, &Panel::onAlwaysVictoryInSportClubChanged);
    // This one has no flag in `CheatsConfig`: its first state is asked of the floating panel
    // itself, which may already be open when this panel is bound.
    BindToggle(find, "draggableCheatPanel", DraggableCheatPanelView::IsShown(), &DraggableCheatPanelView::SetShown);

    find("language", _languageText);
    BindButton(find, "changeLanguage", [] { Panel::ChangeLanguage(true); });
    BindButton(find, "chooseDailies", &Panel::OpenDailyChoice);
    BindButton(find, "resetDailies", &Panel::ResetDailies);
    BindButton(find, "openRatePopup", &Scripts::RatePopupWindow::TestShowPopup);
    // `BindButton` takes an action without arguments, so amounts are fixed inside small lambdas,
    // while methods without parameters are passed directly.
    BindButton(find, "plusMoney", [] { Panel::PlusMoney(Fortune); });
    BindButton(find, "minusMoney", [] { Panel::MinusMoney(Fortune); });
    BindButton(find, "plusTicket", [] { Panel::PlusTickets(1); });
    BindButton(find, "plusFiveTickets", [] { Panel::PlusTickets(5); });
    BindButton(find, "minusTicket", [] { Panel::MinusTickets(1); });
    BindButton(find, "minusFiveTickets", [] { Panel::MinusTickets(5); });
    BindButton(find, "resetResidenceRewards", &Panel::ResetResidenceRewards);
    BindButton(find, "resetReleaseNotes", &Panel::ResetReleaseNotesShown);
    BindButton(find, "skipAirlineWaits", &Panel::SkipAirlineWaits);
    BindButton(find, "clearProgress", [] { BalanceCounter::Instance->ClearAllData(true); });
    BindButton(find, "giveBundles", &Panel::GiveBundleRewards);
    BindButton(find, "haptic", [] {
        // Without a haptic service the click does nothing.
        if (auto* haptic = GameServices::Get<Services::HapticService>()) haptic->PlaySuccess();
    });
    BindButton(find, "hvaOn", [] { FirebaseService::SendSimpleMessageToAll("hva_on"); });
    BindButton(find, "hvaOff", [] { FirebaseService::SendSimpleMessageToAll("hva_off"); });
    BindAdverts(find);
}

// Finds the labels that `OnCreated` fills, then binds the two buttons that show an advert.
void CheatPanelView::BindAdverts(Binder& find) {
    find("interstitialLoadingTime", _interstitialLoadingTime);
    find("rewardLoadingTime", _rewardLoadingTime);
    find("bannerLoadingTime", _bannerLoadingTime);
    find("deviceName", _deviceName);
    // Wraps an action so that the service is looked up at every click, not at binding, when it may
    // not be ready yet. `show` is captured by value because the outer lambda's parameter is gone
    // by the time of the click. Until the service is ready, a click only writes to the log.
    const auto whenReady = [](auto show) {
        return [show] {
            auto* ads = GameServices::Get<AdsService>();
            if (ads && ads->Initialized()) return show(*ads);
            Log::Info("#ads.Cheat - Ads service is not initialized yet");
        };
    };
    BindButton(find, "startInterstitial", whenReady([](AdsService& ads) {
                   ads.ShowInterstitialWithChance("InterstitialCloseBusiness", {}, true);
               }));
    BindButton(find, "startReward",
               whenReady([](AdsService& ads) { ads.ShowRewarded({}, "RewardedBusOilGasSkipLevelUp"); }));
}

void CheatPanelView::OnCreated() {
    LocalizationManager::LanguageChanged().Subscribe(this, &CheatPanelView::UpdateLanguageText);
    // Set before the service is looked up, since the early return below would otherwise leave the
    // device unnamed.
    _deviceName->SetText(
        FormatInvariant("Device: {0} {1} {2}", Device::Model(), Device::Platform(), Device::OperatingSystem()));
    _adsService = GameServices::Get<AdsService>();
    // Without the service the panel stays usable, and the three loading labels keep the text they
    // had.
    if (!_adsService) return;
    ShowLoadingTime(_adsService->InterstitialLoadingTime, *_interstitialLoadingTime, "Interstitial loading time: {0}");
    ShowLoadingTime(_adsService->RewardLoadingTime, *_rewardLoadingTime, "Rewarded loading time: {0}");
    ShowLoadingTime(_adsService->BannerLoadingTime, *_bannerLoadingTime, "Banner loading time: {0}");
}

// The handler keeps the label by reference and the format as a pointer, so both have to outlive
// the subscription; the callers pass labels of this view and string literals.
void CheatPanelView::ShowLoadingTime(AdLoadingTime& time, Label& label, const char* format) {
    const auto show = [&label, format](float seconds) { label.SetText(FormatInvariant(format, seconds)); };
    time.OnTestComplete.Subscribe(this, show);
    // A test that ended before this panel was created has already raised its event, so its result
    // is shown here. One still running is shown by the handler above.
    if (time.TestComplete()) show(time.LoadingTime());
}

// The event reports only changes, so the current language has to be written at each showing as
// well.
void CheatPanelView::OnShown() {
    UpdateLanguageText();
}

void CheatPanelView::UpdateLanguageText() {
    // The prefix stays Russian whatever the language; only the part after it changes.
    _languageText->SetText("Смена языка игры: " + LocalizationManager::Language());
}

}  // namespace Korvane::Tessivar::Game
