/*
 * Keeps one floating panel, opened on first demand and afterwards only switched on and off, so its
 * place and folding last while it is hidden. `Bind` records the instance that the static methods
 * work on. Its toggles use the same setters and events as the large panel, which keeps the two in
 * step.
 */
#include "shell/developer/DraggableCheatPanelView.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "shell/developer/CheatPanel.h"
#include "shell/developer/CheatPanelView.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ScreenManager.h"

namespace Korvane::Tessivar::Game {

using Localization::LocalizationManager;

REGISTER_COMPONENT(DraggableCheatPanelView);

namespace {
// A smaller step than the large panel's; at this size a double still holds every whole unit
// exactly.
constexpr double Money = 500000000;
}  // namespace

// False both before the panel is first made and while it exists but is switched off.
bool DraggableCheatPanelView::IsShown() {
    return _instance && _instance->Object().IsActive();
}

// Hiding a panel that was never made does nothing, and neither does asking for one before there is
// a `ScreenManager`.
void DraggableCheatPanelView::SetShown(bool shown) {
    if (!_instance && shown && ScreenManager::Instance) {
        // Beside the windows, so that none of them covers it.
        Layouts::Open("DraggableCheatPanelView", ScreenManager::Instance->Object());
    }
    // Tested afresh, not in an else branch: opening the layout is what sets `_instance`, through
    // `Bind`.
    if (_instance) _instance->Object().SetActive(shown);
}

// The ids start with "panel/" because the controls lie within the box that is dragged.
void DraggableCheatPanelView::Bind(Binder& find) {
    _instance = this;
    find("panel", _draggableContent);
    find("panel/body", _cheatPanel);
    find("panel/language", _languageText);
    using Cheats = CheatsConfig;
    using Panel = CheatPanel;
    // Each toggle here passes its event, since the same switch also stands on the large panel and
    // may be changed there.
    CheatPanelView::BindToggle(find, "panel/rewardedAdSkip", Cheats::SkipAd, &Panel::SetRewardedAdSkip,
                               &Panel::onSkipRewardedChanged);
    CheatPanelView::BindToggle(find, "panel/deactivatedInterstitials", Cheats::DeactivateInterstitials,
                               &Panel::SetDeactivatedInterstitials, &Panel::onDeactivatedInterstitialChanged);
    CheatPanelView::BindToggle(find, "panel/blockTransitionOnBusiness", Cheats::BlockTransitionOnBusiness,
                               &Panel::SetBlockTransitionOnBusinessActive, &Panel::onBlockTransitionChanged);
    CheatPanelView::BindToggle(find, "panel/customDailies", Cheats::CustomDailies, &Panel::SetCustomDailiesActive,
                               &Panel::onCustomDailiesChanged);
    CheatPanelView::BindButton(find, "panel/previousLanguage", [] { Panel::ChangeLanguage(false); });
    CheatPanelView::BindButton(find, "panel/nextLanguage", [] { Panel::ChangeLanguage(true); });
    CheatPanelView::BindButton(find, "panel/plusMoney", [] { Panel::PlusMoney(Money); });
    CheatPanelView::BindButton(find, "panel/minusMoney", [] { Panel::MinusMoney(Money); });
    CheatPanelView::BindButton(find, "panel/plusTicket", [] { Panel::PlusTickets(1); });
    CheatPanelView::BindButton(find, "panel/minusTicket", [] { Panel::MinusTickets(1); });
    CheatPanelView::BindButton(find, "panel/chooseDailies", &Panel::OpenDailyChoice);
    CheatPanelView::BindButton(find, "panel/resetDailies", &Panel::ResetDailies);
    Button* fold = nullptr;
    find("panel/hideShow", fold);
    fold->Clicked().Subscribe(this, &DraggableCheatPanelView::OnHideShowButtonClicked);
}

// Covers changes made while the panel exists; the first text comes from `OnShown`.
void DraggableCheatPanelView::OnCreated() {
    LocalizationManager::LanguageChanged().Subscribe(this, &DraggableCheatPanelView::UpdateLanguageText);
}

void DraggableCheatPanelView::OnHideShowButtonClicked() {
    // The button lies in the dragged box, so moving the panel by it could also count as a click.
    // The check holds only for a click that comes before `OnDragEnded`, which clears the flag.
    // Only the body folds, so the button stays within reach to unfold it.
    if (!_draggableContent->WasDrag()) _cheatPanel->SetActive(!_cheatPanel->IsActive());
}

void DraggableCheatPanelView::UpdateLanguageText() {
    _languageText->SetText(LocalizationManager::Language());
}

}  // namespace Korvane::Tessivar::Game
