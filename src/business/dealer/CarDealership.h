#pragma once

#include <array>
#include <bitset>
#include <cstddef>

#include "engine/base/Names.h"

namespace Korvane::Tessivar::Game {

/// The rules of the trade in used cars.
namespace CarDealership {

/// Everywhere in this order: engine, transmission, chassis, body, electrics, interior.
inline constexpr std::size_t AssemblyCount = 6;
using PerAssembly = std::array<double, AssemblyCount>;
/// A choice of assemblies.
using Assemblies = std::bitset<AssemblyCount>;

/// Localisation keys.
inline constexpr std::array<const char*, AssemblyCount> AssemblyNames{
    "motor", "transmission", "chassis", "body_and_paintwork", "electrics", "interior"};
// What a ruined assembly takes off the value and costs to repair, as shares of the new price, and the minutes of that
// repair. A repair adds more than it costs, but for a wreck, whose value has a floor.
inline constexpr PerAssembly ASSEMBLIES_PRICE_AFFECT{0.4, 0.15, 0.2, 0.35, 0.3, 0.08};
inline constexpr PerAssembly REPAIR_PRICE{0.22, 0.08, 0.1, 0.21, 0.18, 0.02};
inline constexpr PerAssembly REPAIR_TIME{40, 30, 20, 25, 20, 10};

/// Numbered from 1: mass use, luxury, premium.
inline constexpr int SpecializationCount = 3;
/// Minutes between two refreshes by one dealer.
inline constexpr int USED_CAR_MARKET_UPDATE_TIME = 60;
/// For each specialization.
inline constexpr int USED_CAR_MARKET_MAX_CARS_NUMBER = 180;
/// How many cards a refresh replaces.
inline constexpr int CarsPerRefresh = 60;
inline constexpr int SaleMinutes = 30;
inline constexpr int ChangeoverMinutes = 60;

/// The width of a range after a diagnosis, and its price as a share of the car's.
inline constexpr double DIAGNOSTICS_BOUNDS = 0.14;
inline constexpr double DIAGNOSTIC_PRICE = 0.06;
/// From so many repairs of an assembly on, a dealer sees its condition exactly.
inline constexpr int MAX_STAGE_REPAIR_WORK_NUMBER = 130;

struct Range {
    double lower = 0;
    double upper = 0;
};

/// What happened to a car before it came to the market, and what is asked for it as a share of the new price.
struct Profile {
    std::array<Range, AssemblyCount> conditions;
    Range priceFactor;
};
extern const std::array<Profile, 9> PARAMS;

/// The service holds the cars that are not on sale, the showroom those that are.
enum class Department { Service, Showroom };

struct Expansion {
    int places;
    double price;
    int minutes;
};
/// Each can be bought again and again.
using Expansions = std::array<Expansion, 3>;
const Expansions& ExpansionsOf(Department department);

/// The width of the range that a dealer sees of an assembly after so many repairs of it.
double GetPredictBounds(int repairs);
/// The number of repairs at which that width shrinks next; the last such number once it is 0.
int GetNextStageRepairCount(int repairs);
/// A range of that width which holds the condition and stays within 0 to 1. `chance`, 0 to 1, places it.
Range RangeAround(double condition, double width, double chance);

}  // namespace CarDealership

}  // namespace Korvane::Tessivar::Game
