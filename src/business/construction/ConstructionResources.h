#pragma once

#include <array>
#include <limits>
#include <string>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// What buildings are made of: the stock of a company, the cost of a project, a purchase.
struct ConstructionResources {
    /// One of the four.
    struct Kind {
        int ConstructionResources::* count;
        int unitPrice;
        /// Localisation key of an amount with its unit.
        const char* amountKey;

        /// Of one purchase by hand.
        int Limit() const { return std::numeric_limits<int>::max() / unitPrice; }
        /// "340 m³"
        std::string Amount(int amount) const;
    };
    /// In the order of the members, which is that of the screens.
    static const std::array<Kind, 4> Kinds;

    int Builders = 0;
    int Wood = 0;
    int Metal = 0;
    int Concrete = 0;

    bool operator==(const ConstructionResources&) const = default;
    /// At the unit prices.
    double Value() const;
    /// What is left when the other is taken, never less than nothing: `cost.Without(stock)` is what is missing.
    ConstructionResources Without(const ConstructionResources& other) const;
    bool Covers(const ConstructionResources& cost) const { return cost.Without(*this) == ConstructionResources(); }
    /// Each count stops at the largest that there is.
    ConstructionResources With(const ConstructionResources& other) const;
    /// The part of a purchase that this stock can still take.
    ConstructionResources RoomFor(const ConstructionResources& wanted) const { return With(wanted).Without(*this); }
};

}  // namespace Korvane::Tessivar::Game
