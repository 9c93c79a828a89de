#pragma once

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// The developers' switches that bend the rules until the game ends. All are off at the start.
struct CheatsConfig {
    /// Rewards come without an advert, and a wait can be shortened again and again.
    static inline bool SkipAd = false;
    static inline bool DeactivateInterstitials = false;
    static inline bool ZeroBusinessMergesRequirements = false;
    static inline bool UnlimitedBusinesses = false;
    static inline bool ItemsNumeration = false;
    static inline bool CustomDailies = false;
    static inline bool NoCarsForGoldVault = false;
    static inline bool AnyoneFootballForSilverVault = false;
    static inline bool AnyoneOilForDiamondsVault = false;
    static inline bool BlockTransitionOnBusiness = false;
    /// No rewarded advert can be shown.
    static inline bool DisableRewards = false;
    static inline bool AlwaysVictoryInSportClub = false;

    /// All but `CustomDailies`.
    static void DeactivateCheats() {
        for (bool* cheat :
             {&SkipAd, &DeactivateInterstitials, &ZeroBusinessMergesRequirements, &UnlimitedBusinesses,
              &ItemsNumeration, &NoCarsForGoldVault, &AnyoneFootballForSilverVault, &AnyoneOilForDiamondsVault,
              &BlockTransitionOnBusiness, &DisableRewards, &AlwaysVictoryInSportClub})
            *cheat = false;
    }
};

}  // namespace Korvane::Tessivar::Game
