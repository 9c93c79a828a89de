#pragma once

#include <string>
#include <vector>

#include "core/config/Catalogue.h"

namespace Korvane::Tessivar::Game {

enum class WellsType { GasWells = 0, OilWells = 1 };
inline constexpr WellsType WellsTypes[] = {WellsType::OilWells, WellsType::GasWells};

/// What the designers set for oil, in barrels a day, or for gas, in cubic metres a day.
struct WellValues {
    /// What a new company produces, and what its first contract asks for.
    double Production = 0;
    double Target = 0;
    /// What each contract multiplies the target by.
    double TargetFactor = 1;
    double WellPrice = 0;
    double WellProduction = 0;
};
void Describe(Fields<WellValues>& fields);

struct OilGasValues {
    /// The price of opening a company, and its first income an hour.
    double Capitalization = 0;
    double Profit = 0;
    /// What each contract multiplies the profit by.
    double ProfitFactor = 1;
    /// How long the first contract takes, and how much longer each further one.
    double UpdateTimeMinutes = 0;
    double AddingTimeMinutes = 0;
    WellValues Oil;
    WellValues Gas;
    /// One for each contract, in their order. The names are not translated.
    std::vector<std::string> Customers;

    const WellValues& Of(WellsType type) const { return type == WellsType::OilWells ? Oil : Gas; }
    int MaxStage() const { return static_cast<int>(Customers.size()); }
};
void Describe(Fields<OilGasValues>& fields);

namespace Settings {
extern const ConfigFile<OilGasValues> OilGasValuesContainer;
}

}  // namespace Korvane::Tessivar::Game
