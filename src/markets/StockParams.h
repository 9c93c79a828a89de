#pragma once

#include <cstdint>

#include "core/config/Catalogue.h"
#include "engine/base/Names.h"
#include "engine/time/TimeSpan.h"

namespace Korvane::Tessivar::Game {

/// How market prices walk. All coins and stocks share one set.
struct StockParams {
    /// Half-width of a stock's target band, as a fraction of its declared price.
    float Bounds = 0.2f;
    /// Largest relative change of one step.
    float Step = 0.013f;
    /// Market time of one step in milliseconds.
    std::int64_t UpdatePeriod = 60000;
    /// Number of prices kept in the history.
    int StackSize = 130;

    TimeSpan Period() const { return TimeSpan(UpdatePeriod * TimeSpan::TicksPerMillisecond); }

    friend void Describe(Fields<StockParams>& fields);
};

namespace Settings {
extern const ConfigFile<StockParams> stockParams;
}  // namespace Settings

}  // namespace Korvane::Tessivar::Game
