#pragma once

#include <algorithm>
#include <cstddef>

#include "business/it/ITEmployeeCode.h"

namespace Korvane::Tessivar::Game {

/// What a position is worth and what it costs.
struct ITParams {
    /// A drawn value stays below the maximum; a saved one may reach it.
    int MinSkill;
    int MaxSkill;
    /// Per hour.
    int MinSalary;
    int MaxSalary;
    /// What a quick hire costs, and adds to the company's value, for each person.
    double InterviewCost;
    /// A developer's factor on the duration of a project.
    double TimeCoefficient = 1;
    /// What a company must have earned before it first hires for the position.
    double HiringThreshold = 0;

    static bool IsPosition(ITEmployeeCode code) { return std::ranges::find(ITPositions, code) != ITPositions.end(); }
    /// Any other code counts as a junior.
    static const ITParams& Of(ITEmployeeCode code) {
        static constexpr std::array<ITParams, ITPositions.size()> Table{{
            {10, 20, 2'500, 5'000, 1'200},
            {40, 80, 12'000, 40'000, 16'000, 0.8},
            {80, 220, 40'000, 220'000, 180'000, 0.6, 1'000'000},
            {10, 50, 15'000, 75'000, 10'000},
            {100, 300, 200'000, 700'000, 150'000, 1, 400'000},
            {50, 100, 150'000, 300'000, 45'000},
        }};
        return Table[IsPosition(code) ? static_cast<std::size_t>(code) : 0];
    }
};

}  // namespace Korvane::Tessivar::Game
