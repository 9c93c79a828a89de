/*
 * Turns resource types, shares and sums into the texts, colours and picture names that several
 * residence screens use. The functions keep no state apart from one constant table of keys, which
 * Units and Heap read through Keys.
 */
#include "residence/screens/ResidenceLook.h"

#include <cmath>

#include "core/StringFormatter.h"
#include "core/config/EnumNames.h"
#include "markets/TradedAsset.h"
#include "markets/screens/ChangeView.h"
#include "residence/PreciousResource.h"
#include "shell/texts/LocalizationManager.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

std::string ResidenceLook::ShortAmount(double money) {
    return MarkAmount(StringFormatter::FormatNumberMoney(money));
}

const ResourceKeys& ResidenceLook::Keys(ResourceType type) {
    // The rows stand in the order of ResourceType, whose value is the index. The table is static,
    // so the returned reference stays valid.
    static const std::array<ResourceKeys, 3> keys{{
        {"gold", "gold_vault", "gold_title", "ingots"},
        {"silver", "silver_vault", "silver_title", "ingots"},
        {"diamonds", "diamonds_vault", "diamonds_title", "carat"},
    }};
    return keys[static_cast<std::size_t>(type)];
}

ThemeColour ResidenceLook::Colour(ResourceType type) {
    return ThemeColour("vault." + NameOf(type));
}

std::string ResidenceLook::Units(ResourceType type, std::int64_t count) {
    return Localization::Localize(Keys(type).units, count);
}

std::string ResidenceLook::Heap(ResourceType type, double share) {
    constexpr int Sizes = 4;
    // Rounds up to four sizes: a share of 0.3 gives 1.2 and so size 2. The clamp gives an empty
    // vault size 1 instead of 0.
    return "heap-" + Keys(type).name + "-" +
           std::to_string(std::clamp(static_cast<int>(std::ceil(share * Sizes)), 1, Sizes));
}

void ResidenceLook::ShowProfit(ChangeView& line, const PreciousResource& resource) {
    const double gain = resource.Cost() - resource.MoneySpentOnIt();
    line.ShowShort(gain, TradedAsset::PercentOf(gain, resource.Cost()));
}

}  // namespace Korvane::Tessivar::Game
