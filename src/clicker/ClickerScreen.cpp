// What the player sees of the money clicker.
#include "clicker/ClickerEffectsHandler.h"
#include "clicker/ClickerHandler.h"
#include "core/BalanceCounter.h"
#include "core/RemoteConfigService.h"
#include "core/SharedRemoteValues.h"
#include "core/StringFormatter.h"
#include "core/settings/ReleaseNotesContainer.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Theme.h"
#include "markets/taxes/TaxesManager.h"
#include "markets/taxes/TaxesTutorialView.h"
#include "save/GameData.h"
#include "shell/developer/CheatPanelView.h"
#include "shell/developer/DraggableCheatPanelView.h"
#include "shell/developer/HiddenDebugAccess.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"
#include "shell/widgets/PoolManager.h"
#include "shell/windows/ReleaseNotePopupView.h"
#include "shop/screens/IAPShopView.h"

namespace Korvane::Tessivar::Game {

using Localization::Localize;
using Services::RemoteConfigService;

namespace {

constexpr int MoneyBursts = 20;
// Preferences key that reads 0 until the content warning has been opened, and 1 from then on, so
// that the warning comes once per installation's preferences and not once per scene.
constexpr const char* WarningShown = "warning_shown";

std::string InShort(double amount, double thousandModifier) {
    return StringFormatter::FormatNumberMoney(amount, thousandModifier);
}

}  // namespace

// Fills the pointers by the ids of the layout, then wires the buttons. The order matters, because
// `_upgradeButton` is dereferenced further down and is null until its `find` has run.
void ClickerHandler::Bind(Binder& find) {
    find("hint", _hint);
    find("currentGain", _currentGain);
    find("boosterOffer", _boosterOffer);
    find("boosterRunning", _boosterRunning);
    find("boosterGain", _boosterGain);
    find("boosterFactor", _boosterFactor);
    find("boosterButton", _boosterButton);
    find("countdown", _countdown);
    find("progressGroup", _progressGroup);
    find("currentLevel", _currentLevelText);
    find("nextLevel", _nextLevelText);
    find("levelProgress", _progressBar);
    find("levelPrice", _price);
    find("progressGrowth", _progressGrowth);
    find("highestLevel", _highestLevel);
    find("upgradeGroup", _upgradeGroup);
    find("nextLevelIncome", _nextLevelIncome);
    find("nextLevelIncomeText", _nextLevelIncomeText);
    find("nextLevelGrowth", _nextLevelGrowth);
    find("upgrade", _upgradeButton);
    find("upgradeLabel", _upgradeLabel);
    BindDeveloperControls(find);

    Button* clickArea = nullptr;
    find("clickArea", clickArea);
    // A tap counts on `Pressed`, while the purchase of a level below waits for `Clicked`. The area
    // itself is needed just for this subscription, so it has no field.
    clickArea->Pressed().Subscribe(this, &ClickerHandler::OnClickerButtonDown);
    _upgradeButton->Clicked().Subscribe(this, &ClickerHandler::UpgradeLevel);
    find.OnClick("shop", [] { IAPShopView::Open("earnings_screen"); });
}

// Called from `Bind`, as these pointers must be set before `SetupDeveloperControls` runs at the
// first frame.
void ClickerHandler::BindDeveloperControls(Binder& find) {
    find("developerControls", _developerControls);
    find("developerBalance", _balanceField);
    find("confirmBalance", _confirmBalance);
    find("openCheatPanel", _openPanel);
    _confirmBalance->Clicked().Subscribe(this, &ClickerHandler::ConfirmBalance);
    _openPanel->Clicked().Subscribe(this, &ClickerHandler::OpenCheatPanel);
}

void ClickerHandler::OnFirstFrame() {
    // The effects are optional: without their handler no pool is made, and the rest of the start
    // goes on.
    if (const auto* effects = Get<ClickerEffectsHandler>()) {
        PoolManager::CreatePool(effects->MoneyParticles(), MoneyBursts, true, MoneyBursts);
    }
    // Must come before `SetupDeveloperControls`, which reads the `_wasAnyonePopupOpened` that this
    // call may set.
    ShowPopups();
    SetupDeveloperControls();
    // The direct call above covers access that is unlocked already; this subscription covers an
    // unlock while the screen exists.
    HiddenDebugAccess::Unlocked.Subscribe(this, &ClickerHandler::SetupDeveloperControls);
}

// Tries the content warning, the newest entry of the release notes' list and the tax tutorial in
// turn. They do not exclude each other, and whichever opens sets `_wasAnyonePopupOpened`.
void ClickerHandler::ShowPopups() {
    // Without a screen manager the method ends here, so the tax tutorial is not subscribed either.
    if (!ScreenManager::Instance) return;
    const auto* remoteConfig = Services::GameServices::Get<RemoteConfigService>();
    if (remoteConfig && remoteConfig->IsFirstSession && Preferences::GetInt(WarningShown) == 0 && !_adActive) {
        ScreenManager::Instance->Open("ContentWarningPopup");
        // Set as soon as the popup was asked for, not when the player closes it: leaving the game
        // meanwhile does not bring it back.
        Preferences::SetInt(WarningShown, 1);
        _wasAnyonePopupOpened = true;
    }
    const auto& notes = Settings::ReleaseNotesContainer->GetNotes();
    if (!notes.empty() && ScreenOf<ReleaseNotePopupView>().TryOpen(notes.front())) {
        _wasAnyonePopupOpened = true;
    }
    // Shared by the attempt right now and the one that follows when the tax system is activated
    // later in the session.
    const auto tryTaxTutorial = [this] {
        if (TaxesTutorialView::TryStartTutorial()) _wasAnyonePopupOpened = true;
    };
    tryTaxTutorial();
    BalanceCounter::Instance->GetTaxesManager().OnTaxesBasicSystemActivated.Subscribe(this, tryTaxTutorial);
}

void ClickerHandler::OnShown() {
    _hint->SetTranslationKey(Services::Remote::AppStore.Get() != 0 ? "money_clicker_hint" : "money_clicker_hint_2");
    // `_timerActive` can still be set after the 30 seconds have passed, for instance while the
    // screen was hidden. Showing it again then ends the booster properly.
    if (_timerActive && !BoosterActive()) ResetTimer();
}

void ClickerHandler::Follow() {
    RedrawOn(_boosterButton->OnOfferChanged);
    // A tap changes no text but the balance.
    WhileShown(BalanceCounter::Instance->OnBalanceChanged, &ClickerHandler::UpdateProgressBar);
}

void ClickerHandler::Redraw() {
    _upgradeLabel->SetTranslationKey("get_new_level_signed", {InShort(_upgradeLevelPrice, 100)});
    // The promise of a boosted tap, whether or not the booster runs: with an income of 100 and a
    // `_modifier` of 1 it reads 649. `_currentGain` below shows what a tap earns at this moment.
    _boosterGain->SetText(
        MarkAmount(StringFormatter::GetCurrencyFormatString(GetMoneyPerClick() * BoosterFactor * _modifier)));
    _boosterFactor->SetKey("booster_factor", {FormatGrouped(BoosterFactor, 2, Culture::Current().Numbers())});
    _currentGain->SetText(MarkAmount(InShort(GetUpdateMoney(), 1)));
    const std::string growth = StringFormatter::GetCurrencyFormatString(GetNextLevelGrowth());
    _nextLevelGrowth->SetText("+ " + growth);
    _progressGrowth->SetTranslationKey("clicker_growth", {growth});
    _currentLevelText->SetTranslationKey("clicker_level", {_currentLevel});
    _nextLevelText->SetTranslationKey("clicker_level", {_currentLevel + 1});
    _highestLevel->SetText(Localize("clicker_level", _currentLevel) + " · " + Localize("max"));
    _nextLevelIncomeText->SetTranslationKey("clicker_next_level",
                                            {_currentLevel + 1, InShort(GetNextLevelIncome(), 1)});
    _price->SetText(StringFormatter::GetCurrencyFormatString(_upgradeLevelPrice));
    ShowBoosterOffer();
    UpdateProgressBar();
}

// Picks one of three states: the last level shows `_highestLevel`, a balance that covers the price
// shows `_upgradeGroup`, and otherwise `_progressGroup` shows how far the player is. It runs on
// balance changes too, so it sets no text.
void ClickerHandler::UpdateProgressBar() {
    const double balance = BalanceCounter::Instance->Balance;
    const bool canUpgrade = !IsMaxLevel() && balance >= _upgradeLevelPrice;
    _highestLevel->Object().SetActive(IsMaxLevel());
    _upgradeGroup->SetActive(canUpgrade);
    _nextLevelIncome->SetActive(canUpgrade && !BoosterActive());
    _progressGroup->SetActive(!IsMaxLevel() && !canUpgrade);
    // Here the balance is below the price, so a balance of 0 or more gives a share from 0 to just
    // under 1, and the price cannot be 0. With 450 of 1800 the bar stands at 0.25.
    if (_progressGroup->IsActive()) _progressBar->SetValue(balance / _upgradeLevelPrice);
}

void ClickerHandler::ShowBooster() {
    _countdown->SetStartTime(BoosterSeconds);
    _countdown->StartTimer();
}

void ClickerHandler::ShowBoosterOffer() {
    const bool isRunning = BoosterActive();
    _boosterRunning->SetActive(isRunning);
    // The offer goes to the button first, since the opacity below depends on its `IsOffered`.
    _boosterButton->SetOffer(BoosterOffer());
    _boosterOffer->SetActive(!isRunning);
    // While nothing can pay for it, only its promise stays, so that the coin does not jump under the finger.
    _boosterOffer->GetBox().SetOpacity(_boosterButton->IsOffered() ? 1 : Theme::Alpha("notOnOffer"));
}

void ClickerHandler::SetupDeveloperControls() {
    const bool isUnlocked = HiddenDebugAccess::IsUnlocked();
    _developerControls->SetActive(isUnlocked);
    // The draggable panel opens by itself just when a popup was opened before; this method never
    // hides it again.
    if (isUnlocked && _wasAnyonePopupOpened) DraggableCheatPanelView::SetShown(true);
}

void ClickerHandler::ConfirmBalance() {
    // Checked again here, although the controls are hidden while access is locked.
    if (!HiddenDebugAccess::IsUnlocked()) return;
    // The economy takes only numbers that are finite.
    BalanceCounter::Instance->SetBalance(_balanceField->Number().value_or(0));
    _balanceField->SetText("");
}

void ClickerHandler::OpenCheatPanel() {
    if (HiddenDebugAccess::IsUnlocked()) ScreenManager::Instance->Show<CheatPanelView>();
}

}  // namespace Korvane::Tessivar::Game
