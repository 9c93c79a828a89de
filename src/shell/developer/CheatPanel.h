#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// What the controls of both developer panels do. Those with an event are on both panels, which follow each other.
class CheatPanel {
public:
    /// The ids of the daily tasks that are drawn first while `CheatsConfig::CustomDailies` is on.
    static inline std::vector<int> CustomDailies;

    static inline Event<bool> onSkipRewardedChanged;
    static inline Event<bool> onDeactivatedInterstitialChanged;
    static inline Event<bool> onBlockTransitionChanged;
    static inline Event<bool> onDisableRewardsChanged;
    static inline Event<bool> onCustomDailiesChanged;
    static inline Event<bool> onAlwaysVictoryInSportClubChanged;

    static void SetRewardedAdSkip(bool value);
    static void SetDeactivatedInterstitials(bool value);
    static void SetZeroRequirements(bool value);
    static void SetUnlimitedBusinessesActive(bool value);
    static void SetNoCarsForGoldActive(bool value);
    static void SetAnyoneFootballForSilverActive(bool value);
    static void SetAnyoneOilForDiamondsActive(bool value);
    static void SetBlockTransitionOnBusinessActive(bool value);
    static void SetItemsNumeration(bool value);
    static void SetDisableRewardsActive(bool value);
    static void SetCustomDailiesActive(bool value);
    static void SetAlwaysVictoryInSportClubActive(bool value);

    static void ChangeLanguage(bool forward);
    static void OpenDailyChoice();
    /// Draws the day's tasks again.
    static void ResetDailies();
    /// Grants the six bundles as if they were bought.
    static void GiveBundleRewards();
    static void ResetResidenceRewards();
    /// The newest release note shows again.
    static void ResetReleaseNotesShown();
    /// Completes every signing and preparation that runs in an airline, for nothing.
    static void SkipAirlineWaits();
    static void PlusMoney(double amount);
    /// The balance may go below 0.
    static void MinusMoney(double amount);
    static void PlusTickets(int amount);
    static void MinusTickets(int amount);
};

}  // namespace Korvane::Tessivar::Game
