#pragma once

#include <memory>

#include "engine/ui/View.h"
#include "markets/PriceWalk.h"

namespace Korvane::Tessivar::Game {

/// Feeds its chart with the history of a price, and follows it while it is shown. The line is green while the price
/// stands at least where the history begins. Layouts: `<chart id="graph" component="GraphDataLoader" grow="1"/>`.
class GraphDataLoader : public View {
public:
    void InitializeGraphData(std::shared_ptr<PriceWalk> price);

private:
    void Follow() override;
    void Redraw() override;

    std::shared_ptr<PriceWalk> _price;
    /// The prices in sight; both 0 until the first plot of a showing. Later prices only widen the range, so that the
    /// scale does not jump each minute.
    double _yMin = 0;
    double _yMax = 0;
};

}  // namespace Korvane::Tessivar::Game
