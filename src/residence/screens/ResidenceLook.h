#pragma once

#include <cstdint>
#include <string>

#include "engine/ui/ThemeColour.h"
#include "residence/ResidenceValues.h"

namespace Korvane::Tessivar::Game {

class ChangeView;
class PreciousResource;

/// The keys of what is said of a resource.
struct ResourceKeys {
    /// Also names its tile and its heaps.
    std::string name;
    std::string vault;
    /// Its name within the title of a trade.
    std::string title;
    std::string units;
};

/// How the screens of the residence write and draw what they have in common.
namespace ResidenceLook {

/// "$ 12.4 billion", marked as an amount.
std::string ShortAmount(double money);
const ResourceKeys& Keys(ResourceType type);
ThemeColour Colour(ResourceType type);
/// "500,000 ingots"
std::string Units(ResourceType type, std::int64_t count);
/// A heap that grows with the share, 0 to 1.
std::string Heap(ResourceType type, double share);
/// What the holdings have gained or lost, as a share of what they are worth now.
void ShowProfit(ChangeView& line, const PreciousResource& resource);

}  // namespace ResidenceLook

}  // namespace Korvane::Tessivar::Game
