#pragma once

#include <array>
#include <string>
#include <string_view>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

/// A step in the career of a brand's CEO.
struct ClothingBrandLevel {
    /// From 1, in the order of the catalogue.
    int Level = 0;
    /// The total at which it is reached.
    int Experience = 0;
    /// Localisation key.
    std::string Name;
    bool HasReward = false;

    static int MaxLevel();
    /// From 1 to `MaxLevel`.
    static const ClothingBrandLevel& Get(int level);
};
void Describe(Fields<ClothingBrandLevel>& fields);

/// What reaching a level brings.
struct ClothingBrandReward {
    /// Larger budgets come with the level by themselves: that reward only tells of them.
    enum class Kind { Budgets, Car, Aircraft };

    int level;
    Kind kind;
    /// A vehicle is known to its catalogue by this name.
    std::string_view picture;

    /// As the player reads it; empty for a vehicle that its catalogue lacks.
    std::string Name() const;
    /// A part of the commit that notes it as taken. False, and logged, for a vehicle that its catalogue lacks.
    bool Grant() const;
};

/// By their number, which rises with the level.
inline constexpr std::array<ClothingBrandReward, 5> ClothingBrandRewards = {{
    {4, ClothingBrandReward::Kind::Budgets, "clothing_budgets_1"},
    {7, ClothingBrandReward::Kind::Car, "cars_bentlie_vertsatche"},
    {10, ClothingBrandReward::Kind::Budgets, "clothing_budgets_2"},
    {15, ClothingBrandReward::Kind::Car, "cars_konigzegg_lw_barbi"},
    {25, ClothingBrandReward::Kind::Aircraft, "aircraft_havvker_glamour_king"},
}};

}  // namespace Korvane::Tessivar::Game
