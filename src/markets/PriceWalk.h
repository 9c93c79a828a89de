#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Names.h"
#include "engine/time/Instant.h"
#include "markets/StockParams.h"

namespace Korvane::Tessivar::Game {

/// A price that moves by itself: small random steps that lean towards a target, which is drawn anew from a band around
/// the declared price whenever it is reached. A `MarketLoop` makes it step, a `GraphDataLoader` shows it.
class PriceWalk {
public:
    virtual ~PriceWalk() = default;
    PriceWalk(const PriceWalk&) = delete;
    PriceWalk& operator=(const PriceWalk&) = delete;

    const std::shared_ptr<const StockParams> Params;
    /// The middle of the band.
    const double DeclaredPrice;
    /// Money for one unit now.
    double CurrentPrice;
    double PriceToReach = 0;
    /// Oldest first, one a period; the last is the current price. Empty until the first catch-up.
    std::vector<double> LastPriceStack;
    /// Change of the last step in money and percent.
    double LastDiff = 0;
    double LastDiffPercent = 0;
    UtcTime LastUpdateTime;
    /// After each step and each trade.
    Event<> PriceChangeNotifier;

    double CalcPriceToReach() const;
    /// The upper end of the band, with the step that may lead beyond it.
    double HighestPrice() const { return (DeclaredPrice + _halfWidth) * (1 + Params->Step); }
    /// One step. Outside the cycle of a catch-up it also notes the time and saves.
    void UpdatePrice(bool inCycle = false);
    /// Makes up for an absence with a step for each whole period, but no more than the history holds, and saves once.
    /// An empty history is filled before.
    void BackgroundUpdate(TimeSpan duration);

    /// The history as a row keeps it: newest first, four decimals each, parted by ";".
    std::string HistoryText() const;

protected:
    /// The band reaches `bandShare` of the declared price to either side. A `history` that cannot be read is empty.
    PriceWalk(std::shared_ptr<const StockParams> params, double declaredPrice, double bandShare,
              std::string_view history);

    /// Saves the history, the last change and its time. A failure costs nothing: the next step writes them again.
    virtual void UpdateDB() = 0;

private:
    void AddToStack(double price);

    const double _halfWidth;
};

}  // namespace Korvane::Tessivar::Game
