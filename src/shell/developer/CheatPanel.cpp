/*
 * Carries out the actions of a panel for testing the game. The switches write static flags in
 * `CheatsConfig`, some of them also raising an event with the new value, while the other actions
 * call the game's own controllers directly. Those controllers are reached through their `Instance`
 * pointers, which must be set before such an action is called.
 */
#include "shell/developer/CheatPanel.h"

#include "business/airline/AirlinesBusiness.h"
#include "core/BalanceCounter.h"
#include "core/settings/ReleaseNotesContainer.h"
#include "daily/DailyChallengeController.h"
#include "residence/ResidenceRewards.h"
#include "save/GameData.h"
#include "shell/developer/CheatsConfig.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/windows/ScreenManager.h"
#include "shop/PurchaseConsumablesController.h"

namespace Korvane::Tessivar::Game {

namespace {

// The flag is written before the event is raised, so a listener that reads `CheatsConfig` already
// finds the new value. The event is raised even if the value stays the same.
void Set(bool& flag, bool value, const Event<bool>& changed) {
    flag = value;
    changed.Raise(value);
}

}  // namespace

void CheatPanel::SetRewardedAdSkip(bool value) {
    Set(CheatsConfig::SkipAd, value, onSkipRewardedChanged);
}
void CheatPanel::SetDeactivatedInterstitials(bool value) {
    Set(CheatsConfig::DeactivateInterstitials, value, onDeactivatedInterstitialChanged);
}
void CheatPanel::SetBlockTransitionOnBusinessActive(bool value) {
    Set(CheatsConfig::BlockTransitionOnBusiness, value, onBlockTransitionChanged);
}
void CheatPanel::SetDisableRewardsActive(bool value) {
    Set(CheatsConfig::DisableRewards, value, onDisableRewardsChanged);
}
void CheatPanel::SetCustomDailiesActive(bool value) {
    Set(CheatsConfig::CustomDailies, value, onCustomDailiesChanged);
}
void CheatPanel::SetAlwaysVictoryInSportClubActive(bool value) {
    Set(CheatsConfig::AlwaysVictoryInSportClub, value, onAlwaysVictoryInSportClubChanged);
}
// This switch and those after it, down to the item numbering, only store their flag. No event
// tells others about it, so a change takes effect when the flag is next read.
void CheatPanel::SetZeroRequirements(bool value) {
    CheatsConfig::ZeroBusinessMergesRequirements = value;
}
void CheatPanel::SetUnlimitedBusinessesActive(bool value) {
    CheatsConfig::UnlimitedBusinesses = value;
}
void CheatPanel::SetNoCarsForGoldActive(bool value) {
    CheatsConfig::NoCarsForGoldVault = value;
}
void CheatPanel::SetAnyoneFootballForSilverActive(bool value) {
    CheatsConfig::AnyoneFootballForSilverVault = value;
}
void CheatPanel::SetAnyoneOilForDiamondsActive(bool value) {
    CheatsConfig::AnyoneOilForDiamondsVault = value;
}
void CheatPanel::SetItemsNumeration(bool value) {
    CheatsConfig::ItemsNumeration = value;
}

void CheatPanel::ChangeLanguage(bool forward) {
    Localization::LocalizationManager::ChangeLanguage(forward);
}

void CheatPanel::OpenDailyChoice() {
    ScreenManager::Instance->Open("CustomDailySelectionCheatView");
}

void CheatPanel::ResetDailies() {
    DailyChallengeController::Instance->ForceResetDailies();
}

void CheatPanel::GiveBundleRewards() {
    // Bundles are numbered from 1, so the last one, `BundleCount`, has to be included.
    for (int bundle = 1; bundle <= ShopProduct::BundleCount; ++bundle)
        PurchaseConsumablesController::Instance->SetPurchase(ShopProduct::Of(ProductTypes::Bundle, bundle));
}

void CheatPanel::ResetResidenceRewards() {
    ResidenceRewards::Reset();
}

void CheatPanel::ResetReleaseNotesShown() {
    const auto& notes = Settings::ReleaseNotesContainer->GetNotes();
    // Only the first note in the list is marked as not shown. With an empty list there is nothing
    // to reset, and the test keeps `front` from being called on it.
    if (!notes.empty()) GameData::SetReleaseNoteWasShown(notes.front().Version, false);
}

void CheatPanel::SkipAirlineWaits() {
    for (const auto& business : BalanceCounter::Instance->GetBusinessList()) {
        // Businesses of other types give null here and are skipped.
        const auto airline = std::dynamic_pointer_cast<AirlinesBusiness>(business);
        if (!airline) continue;
        // Each owned region gets one hub upgrade and one flight upgrade per call, through the
        // region's own methods. Regions that are not owned stay as they are.
        for (const auto& region : airline->OwnedRegions()) {
            region->UpgradeHubLevel();
            region->UpgradeFlightLevel();
        }
    }
}

// This and the three methods below go through `BalanceCounter` instead of setting the amounts
// themselves, so whatever it does on earning and spending applies to cheats too.
void CheatPanel::PlusMoney(double amount) {
    BalanceCounter::Instance->AddToBalance(amount);
}
void CheatPanel::MinusMoney(double amount) {
    BalanceCounter::Instance->SpendFromBalance(amount);
}
void CheatPanel::PlusTickets(int amount) {
    BalanceCounter::Instance->AddToTicketsBalance(amount);
}
void CheatPanel::MinusTickets(int amount) {
    BalanceCounter::Instance->SpendFromTicketsBalance(amount, "CheatPanel");
}

}  // namespace Korvane::Tessivar::Game
