#include "markets/screens/GraphDataLoader.h"

#include <algorithm>

#include "engine/scene/ComponentTypes.h"
#include "engine/ui/LineChart.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(GraphDataLoader);

void GraphDataLoader::InitializeGraphData(std::shared_ptr<PriceWalk> price) {
    _price = std::move(price);
    FollowAnew();
}

void GraphDataLoader::Follow() {
    _yMin = _yMax = 0;
    if (_price) RedrawOn(_price->PriceChangeNotifier);
}

void GraphDataLoader::Redraw() {
    // Always the whole history: the notice of a trade adds no point, and that of a catch-up many.
    auto& graph = *Get<LineChart>();
    graph.Clear();
    if (!_price || _price->LastPriceStack.empty()) return;
    const std::vector<double>& history = _price->LastPriceStack;
    const TimeSpan period = _price->Params->Period();
    UtcTime time = _price->LastUpdateTime - TimeSpan(period.Ticks() * std::ssize(history));
    for (const double price : history)
        graph.AddPoint(time += period, price);

    constexpr double Margin = 1.06;
    const auto [lowest, highest] = std::ranges::minmax(history);
    const bool isFirstPlot = _yMax == 0;
    _yMin = isFirstPlot ? lowest / Margin : std::min(_yMin, lowest);
    _yMax = isFirstPlot ? highest * Margin : std::max(_yMax, highest);
    graph.SetVerticalRange(_yMin, _yMax - _yMin);
    graph.SetColour(history.back() >= history.front() ? "positive" : "negative");
}

}  // namespace Korvane::Tessivar::Game
