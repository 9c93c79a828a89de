#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "business/framework/IBusiness.h"
#include "core/BalanceCounter.h"

namespace Korvane::Tessivar::Game {

/// The player's businesses of a kind, as the class or the interface that it has.
template <class Business = IBusiness>
std::vector<std::shared_ptr<Business>> OwnBusinesses(BusinessType type) {
    std::vector<std::shared_ptr<Business>> found;
    for (const auto& business : BalanceCounter::Instance->GetBusinessList()) {
        if (business->GetBusinessType() != type) continue;
        if (auto own = std::dynamic_pointer_cast<Business>(business)) found.push_back(std::move(own));
    }
    return found;
}

// Conditions for `FixedChallenge::Needs`.

inline std::function<bool()> Owning(BusinessType type) {
    return [type] { return !OwnBusinesses(type).empty(); };
}

template <class Business>
std::function<bool()> Owning(BusinessType type, std::function<bool(const Business&)> fits) {
    return [type, fits] {
        return std::ranges::any_of(OwnBusinesses<Business>(type), [&](const auto& own) { return fits(*own); });
    };
}

}  // namespace Korvane::Tessivar::Game
