#pragma once

#include <string>
#include <vector>

#include "business/framework/BusinessType.h"
#include "daily/DailyEvents.h"

namespace Korvane::Tessivar::Game {

/// All that sets the stages of one kind of super business apart from those of the others.
struct SuperBusinessValues {
    /// The way from one stage to the next.
    struct Build {
        double investments = 0;
        double minutes = 0;
    };

    BusinessType type;
    /// Its TYPE in the save file.
    int rowType;
    /// Localisation key.
    std::string name;
    /// What the keys of its stages begin with.
    std::string stageKey;
    /// Its pictures are "SERIES-1" and so on, one for each stage.
    std::string series;
    /// What the analytics events of its stages begin with.
    std::string eventName;
    /// Tells the daily tasks of a completed stage.
    const LatchedEvent<>* upgraded;
    /// Of the build boost.
    std::string ticketPlacement;
    std::string advertPlacement;

    /// Of a new one.
    double Capitalization;
    /// From stage 1 on; the last stage has none.
    std::vector<Build> builds;
    /// An hour's profit is this share of the capitalization, and a fixed amount at the last stage,
    double ProfitGrowFactor = 0;
    double ProfitAtFinal = 0;
    /// unless each stage, from 1 on, has its own.
    std::vector<double> StagesProfit = {};

    int MaxStage() const { return static_cast<int>(builds.size()) + 1; }
    /// No price and no time for a stage that leads nowhere.
    Build BuildFrom(int stage) const;
    double ProfitAt(int stage, double capitalization) const;
    std::string PictureAt(int stage) const { return series + "-" + std::to_string(stage); }

    static const std::vector<SuperBusinessValues>& All();
    /// Throws for a kind that is no super business.
    static const SuperBusinessValues& Of(BusinessType type);
};

}  // namespace Korvane::Tessivar::Game
