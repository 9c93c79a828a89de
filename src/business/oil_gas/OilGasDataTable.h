#pragma once

#include "business/framework/BusinessRow.h"
#include "business/oil_gas/OilGasValues.h"

namespace Korvane::Tessivar::Game {

/// An oil and gas company.
struct OilGasDataTable : BusinessRow {
    /// Of oil or of gas, in a day.
    struct Supply {
        double Production = 0;
        /// What the next contract asks for.
        double Target = 0;
    };

    /// The contracts that are completed.
    int Stage = 0;
    /// An hour's income, without boosters and before tax.
    double Profit = 0;
    Supply Oil;
    Supply Gas;
    /// Only kept.
    UtcTime LastIncomeTime;

    Supply& Of(WellsType type) { return type == WellsType::OilWells ? Oil : Gas; }
    const Supply& Of(WellsType type) const { return type == WellsType::OilWells ? Oil : Gas; }
    TimeSpan UpgradeDuration() const;
    /// Holds the stage within those that there are, and sets the profit too.
    void SetStage(int stage);
};
void Describe(DataBase::Columns<OilGasDataTable>& columns);

}  // namespace Korvane::Tessivar::Game
