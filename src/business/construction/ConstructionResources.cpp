/*
 * Does the arithmetic on bundles of four resources. The table Kinds pairs each counter with its
 * unit price and text key, and sums and values loop over it, so no operation names the four
 * members itself. With and Without share one clamped sum, on which Covers and RoomFor in the
 * header rest.
 */
#include "business/construction/ConstructionResources.h"

#include <algorithm>
#include <cstdint>

#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {
namespace {

// Twin in tools/simulate.py: construction().
constexpr int BuilderCost = 2650;
constexpr int WoodCost = 324;
constexpr int MetalCost = 1171;
constexpr int ConcreteCost = 47;

/// Its first letter is Cyrillic, as in the dictionaries.
constexpr const char* CubicMetres = "сub_count";

// Counts in 64 bits, so the clamp sees the true result: 3 - 5 gives -2 and becomes 0, and a sum
// above the int range stops at its maximum.
ConstructionResources Sum(ConstructionResources sum, const ConstructionResources& other, std::int64_t sign) {
    for (const auto& kind : ConstructionResources::Kinds) {
        const std::int64_t count = sum.*kind.count + sign * (other.*kind.count);
        sum.*kind.count = static_cast<int>(std::clamp<std::int64_t>(count, 0, std::numeric_limits<int>::max()));
    }
    return sum;
}

}  // namespace

const std::array<ConstructionResources::Kind, 4> ConstructionResources::Kinds{{
    {&ConstructionResources::Builders, BuilderCost, "human_count"},
    {&ConstructionResources::Wood, WoodCost, CubicMetres},
    {&ConstructionResources::Metal, MetalCost, "tons_count"},
    {&ConstructionResources::Concrete, ConcreteCost, CubicMetres},
}};

std::string ConstructionResources::Kind::Amount(int amount) const {
    return Localization::Localize(amountKey, amount);
}

// The count becomes a double before it is multiplied, so large stocks do not overflow int. 2
// builders and 10 wood are 2 * 2650 + 10 * 324 = 8540.
double ConstructionResources::Value() const {
    double value = 0;
    for (const Kind& kind : Kinds)
        value += static_cast<double>(this->*kind.count) * kind.unitPrice;
    return value;
}

ConstructionResources ConstructionResources::Without(const ConstructionResources& other) const {
    return Sum(*this, other, -1);
}

ConstructionResources ConstructionResources::With(const ConstructionResources& other) const {
    return Sum(*this, other, 1);
}

}  // namespace Korvane::Tessivar::Game
