#pragma once

#include <array>

#include "residence/ResidenceConditions.h"

namespace Korvane::Tessivar::Game {

/// Something that only a residence gives. It is received once in a game, however many residences the player has had.
class ResidenceReward {
public:
    struct Rules {
        /// The preference of the save that is 1 once it is received.
        const char* key;
        ResidenceConditions (*conditions)();
        /// A part of the reward's commit. Null where the preference is all that it takes.
        bool (*grant)();
        /// For the analytics; null for none.
        const char* event;
    };

    explicit constexpr ResidenceReward(Rules rules) : _rules(rules) {}

    const char* Key() const { return _rules.key; }
    const RewardInfo& Info() const;
    ResidenceConditions Conditions() const { return _rules.conditions(); }
    bool IsActivated() const;
    /// Its conditions are met, received or not.
    bool CanBeActivated() const { return AreAllSuitable(Conditions()); }
    /// It can be received now.
    bool IsWaiting() const { return !IsActivated() && CanBeActivated(); }
    /// Grants it and marks it as received, in one commit.
    bool Activate() const;

private:
    Rules _rules;
};

/// The seven rewards. A change of theirs raises `Residence::OnResidenceInfoChanged`.
class ResidenceRewards {
public:
    /// The economy counts it as business slots.
    static constexpr const char* AllDiamondsBoughtKey = "residence_diamonds_bought";

    static const std::array<ResidenceReward, 7>& Rewards();
    static int ActivatedCount();
    static bool IsAnyWaiting();

    /// The one that gives the unique bank card.
    static const ResidenceReward& EverythingBoughtReward() { return Rewards().back(); }
    static bool IsUniqueCardUsed();
    /// Puts the card on, or the one before it back on. The first time it receives the reward.
    static bool UseUniqueCard(bool isUsed);

    /// None counts as received any more. Cars, yacht and building stay.
    static void Reset();

    ResidenceRewards() = delete;
};

}  // namespace Korvane::Tessivar::Game
