/*
 * Binds the settings of the price walk to their config keys. All must be above zero; a period of 0
 * would make `BackgroundUpdate` divide by zero.
 */
#include "markets/StockParams.h"

#include "core/config/Fields.h"

namespace Korvane::Tessivar::Game {

void Describe(Fields<StockParams>& fields) {
    fields("Bounds", &StockParams::Bounds).AboveZero();
    fields("Step", &StockParams::Step).AboveZero();
    fields("UpdatePeriod", &StockParams::UpdatePeriod).AboveZero();
    fields("StackSize", &StockParams::StackSize).AboveZero();
}

const ConfigFile<StockParams> Settings::stockParams("StockParams");

}  // namespace Korvane::Tessivar::Game
