#pragma once

#include <cstdint>
#include <string>

#include "engine/ui/ThemeColour.h"
#include "residence/ResidenceValues.h"

namespace Korvane::Tessivar::Game {

class ChangeView;
class PreciousResource;

/// How the screens of the residence write and draw what they have in common.
namespace ResidenceLook {

/// "$ 12.4 billion", marked as an amount.
std::string ShortAmount(double money);
/// "gold": its name's key, and the stem of its other keys and pictures.
std::string Key(ResourceType type);
ThemeColour Colour(ResourceType type);
/// "500,000 ingots"
std::string Units(ResourceType type, std::int64_t count);
/// A heap that grows with the share, 0 to 1.
std::string Heap(ResourceType type, double share);
/// What the holdings have gained or lost, as a share of what they are worth now.
void ShowProfit(ChangeView& line, const PreciousResource& resource);

}  // namespace ResidenceLook

}  // namespace Korvane::Tessivar::Game
