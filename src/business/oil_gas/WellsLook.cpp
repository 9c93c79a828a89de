/*
 * Picks the pictures and the units for oil and gas, and builds a sample company just before its
 * last contract.
 */
#include "business/oil_gas/WellsLook.h"

#include <cmath>

#include "core/StringFormatter.h"
#include "shell/texts/LocalizationManager.h"

namespace Korvane::Tessivar::Game {

std::string WellsLook::Picture(WellsType type, const OilGasBusiness& company) {
    // Integer division gives sizes 1 to 3. With 9 contracts, stages 0 to 3 give 1, stages 4 to 6
    // give 2 and stages 7 to 9 give 3. Without the 1 added to the divisor, stage 9 would give 4.
    const int size = 1 + 3 * company.GetCurrentStage() / (OilGasBusiness::Values().MaxStage() + 1);
    return (type == WellsType::OilWells ? "well-oil-" : "well-gas-") + std::to_string(size);
}

std::string WellsLook::Volume(WellsType type, double amount, int decimals) {
    return Localization::Localize(type == WellsType::OilWells ? "bbl_template" : "m3_template",
                                  StringFormatter::FormatNumber(amount, decimals));
}

std::shared_ptr<IBusiness> WellsLook::MakePrepared() {
    OilGasDataTable row = OilGasBusiness::NewRow(0);
    row.Title = "Northern Shelf Petroleum & Gas";
    row.Stage = OilGasBusiness::Values().MaxStage() - 1;
    for (const WellsType type : WellsTypes) {
        const double factor = OilGasBusiness::Values().Of(type).TargetFactor;
        row.Of(type).Target *= std::pow(factor, row.Stage);
        // One factor below the target is what the contract before asked for, so the company looks
        // as if it had just met that one. The profit follows from the stage in the constructor.
        row.Of(type).Production = row.Of(type).Target / factor;
    }
    return std::make_shared<OilGasBusiness>(std::move(row));
}

}  // namespace Korvane::Tessivar::Game
