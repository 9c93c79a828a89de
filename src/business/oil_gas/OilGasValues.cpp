/*
 * Names the fields of the oil and gas settings, sets the conditions that they must meet, and
 * defines the container through which the rest of the business reads them.
 */
#include "business/oil_gas/OilGasValues.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<WellValues>& fields) {
    fields("Production", &WellValues::Production).AboveZero();
    fields("Target", &WellValues::Target).AboveZero();
    fields("TargetFactor", &WellValues::TargetFactor).AboveZero();
    // The price and the production of a well are divisors in GetMaxWellBuyCount and WellsFor, so
    // neither may be 0.
    fields("WellPrice", &WellValues::WellPrice).AboveZero();
    fields("WellProduction", &WellValues::WellProduction).AboveZero();
}

void Describe(Fields<OilGasValues>& fields) {
    fields("Capitalization", &OilGasValues::Capitalization).AboveZero();
    fields("Profit", &OilGasValues::Profit).AboveZero();
    fields("ProfitFactor", &OilGasValues::ProfitFactor).AboveZero();
    fields("UpdateTimeMinutes", &OilGasValues::UpdateTimeMinutes).AboveZero();
    fields("AddingTimeMinutes", &OilGasValues::AddingTimeMinutes).AboveZero();
    fields("Oil", &OilGasValues::Oil).Required();
    fields("Gas", &OilGasValues::Gas).Required();
    // The length of this list is the number of contracts. A further name adds a contract; a
    // shorter list lowers the stage of companies beyond its end when their OilGasBusiness is
    // constructed.
    fields("Customers", &OilGasValues::Customers).Required();
}

const ConfigFile<OilGasValues> Settings::OilGasValuesContainer("OilGasValuesContainer");

}  // namespace Korvane::Tessivar::Game
