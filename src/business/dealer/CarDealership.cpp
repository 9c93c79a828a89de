/*
 * Holds the numbers of the used-car trade: what experience tells a dealer, how worn and how dear
 * cars are, and what expansions cost. The lookups by repair count share one table, so the width
 * and the next stage always agree. RangeAround turns such a width into the bounds that a player
 * sees.
 */
#include "business/dealer/CarDealership.h"

#include <algorithm>

#include "save/SqlValue.h"

namespace Korvane::Tessivar::Game {
namespace {

struct Experience {
    int repairsBelow;
    double width;
};
// Must stay in ascending order, since the first entry that the count lies below is taken.
constexpr Experience Experiences[] = {
    {5, 0.35}, {15, 0.30}, {30, 0.25}, {60, 0.15}, {CarDealership::MAX_STAGE_REPAIR_WORK_NUMBER, 0.10}};

// The limit itself belongs to the next stage: 4 repairs give 0.35, 5 give 0.30. From 130 on no
// entry fits and the width is 0.
Experience ExperienceAfter(int repairs) {
    for (const Experience& experience : Experiences) {
        if (repairs < experience.repairsBelow) return experience;
    }
    return {CarDealership::MAX_STAGE_REPAIR_WORK_NUMBER, 0};
}

}  // namespace

// In each profile the six ranges follow the order of the assemblies, and the last pair is the
// price factor.
const std::array<CarDealership::Profile, 9> CarDealership::PARAMS{{
    // Nearly new.
    {{{{0.8, 1}, {0.8, 1}, {0.8, 1}, {1, 1}, {1, 1}, {1, 1}}}, {0.85, 1}},
    // Crashed.
    {{{{0.8, 1}, {0.8, 1}, {0, 0.7}, {0, 0.5}, {0.5, 0.9}, {0.4, 1}}}, {0.142, 0.735}},
    // Driven for many years.
    {{{{0.3, 0.7}, {0.3, 0.7}, {0.3, 0.7}, {0.5, 0.85}, {0.7, 0.85}, {0.3, 0.7}}}, {0.154, 0.6535}},
    // Neglected.
    {{{{0.8, 1}, {0.8, 1}, {0.35, 0.9}, {0.2, 0.6}, {0.9, 1}, {0, 0.4}}}, {0.37, 0.792}},
    // The engine is gone.
    {{{{0, 0.2}, {0.5, 0.7}, {0.7, 1}, {0.7, 1}, {0.75, 1}, {0.7, 1}}}, {0.261, 0.635}},
    // The transmission is gone.
    {{{{0.7, 1}, {0, 0.2}, {0.7, 1}, {0.7, 1}, {0.75, 1}, {0.7, 1}}}, {0.466, 0.88}},
    // A wreck.
    {{{{0, 0.2}, {0, 0.2}, {0, 0.2}, {0, 0.2}, {0, 0.2}, {0, 0.2}}}, {0.1, 0.3}},
    // The electrics are gone.
    {{{{0.4, 1}, {0.7, 1}, {0.7, 1}, {0.7, 1}, {0, 0.2}, {0.75, 1}}}, {0.23, 0.76}},
    // Anything.
    {{{{0, 1}, {0, 1}, {0, 1}, {0, 1}, {0, 1}, {0, 1}}}, {0.25, 1}},
}};

const CarDealership::Expansions& CarDealership::ExpansionsOf(Department department) {
    // Static, because the caller gets a reference that must outlive the call.
    static constexpr Expansions OfService{{{5, 30'000, 5}, {10, 120'000, 12}, {40, 1'300'000, 50}}};
    static constexpr Expansions OfShowroom{{{5, 20'000, 5}, {10, 80'000, 12}, {40, 1'000'000, 50}}};
    return department == Department::Service ? OfService : OfShowroom;
}

double CarDealership::GetPredictBounds(int repairs) {
    return ExperienceAfter(repairs).width;
}

int CarDealership::GetNextStageRepairCount(int repairs) {
    return ExperienceAfter(repairs).repairsBelow;
}

CarDealership::Range CarDealership::RangeAround(double condition, double width, double chance) {
    // Chance moves the upper bound from the condition to about half a width above it. For 0.5,
    // 0.14 and a chance of 0.5 it is 0.5375, rounded to 0.54, and the lower bound is 0.40. The
    // clamp keeps both ends within 0 to 1: near 0 the upper bound is at least the width, so the
    // lower one cannot go negative.
    const double upper = DataBase::RoundedTo(2, std::clamp(condition + (width + 0.01) * chance / 2, width, 1.0));
    return {DataBase::RoundedTo(2, upper - width), upper};
}

}  // namespace Korvane::Tessivar::Game
