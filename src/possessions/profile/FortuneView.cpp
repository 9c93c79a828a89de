/*
 * Splits the player's net worth into eight parts and draws them as amounts, a total and a
 * segmented bar. Everything is joined by index: GetParts, the layout ids, the labels and the
 * segments must keep one order. Each redraw takes the parts once, prints them unchanged and
 * derives the bar from a copy.
 */
#include "possessions/profile/FortuneView.h"

#include <algorithm>
#include <numeric>

#include "core/BalanceCounter.h"
#include "core/StringFormatter.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Theme.h"
#include "markets/coins/CryptocurrencyManager.h"
#include "markets/real_estate/RealEstate.h"
#include "markets/stocks/StockManager.h"
#include "possessions/Items.h"
#include "residence/Residence.h"
#include "shell/texts/MarkedAmount.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(FortuneView);

namespace {

constexpr std::array<const char*, FortuneView::PartCount> PartIds = {
    "money", "capitalization", "shares", "realEstate", "vehicles", "collections", "crypto", "residence"};

double Sum(const FortuneView::Parts& parts) {
    return std::accumulate(parts.begin(), parts.end(), 0.0);
}

}  // namespace

FortuneView::Parts FortuneView::GetParts() {
    const BalanceCounter& economy = *BalanceCounter::Instance;
    const Items& items = Items::Instance();
    return {economy.Balance,
            economy.GetCapitalization(),
            economy.GetStockManager().GetStockTotalPrice(),
            economy.GetRealEstate().GetOwnedBuildingsTotalPrice(),
            items.GetTransportPrice(),
            items.GetCollectionItemTotalPrice(),
            economy.GetCryptoManager().GetOwnedCryptoTotalPrice() + items.GetNFTItemPrice(),
            Residence::OwnedCost()};
}

FortuneView::Parts FortuneView::SegmentWidths(Parts parts, double barWidth) {
    constexpr double LeastWidth = 3;
    // Only the bar ignores a debt. With a balance of -200 and shares of 500 the printed total is
    // 300, yet shares take the whole bar.
    parts[0] = std::max(parts[0], 0.0);
    const double whole = Sum(parts);
    // Also catches a sum that is not a number, and avoids dividing by zero. The braces fill the
    // first part, money, and leave the others at 0.
    if (!(whole > 0)) return {barWidth};
    for (double& part : parts) {
        // For a bar of 300 and parts of 900, 95 and 5 the widths are 270, 28.5 and 1.5, and the
        // last becomes 0. The dropped width is not shared out here, so the results may add up to
        // less than the bar.
        const double width = part * barWidth / whole;
        part = width >= LeastWidth ? width : 0;
    }
    return parts;
}

void FortuneView::Bind(Binder& find) {
    find("sum", _sum);
    find("segments[]", _segments);
    for (std::size_t part = 0; part < PartCount; ++part)
        find(std::string(PartIds[part]) + "/amount", _amounts[part]);
}

void FortuneView::Follow() {
    // Prices and the worth of businesses change without a word to the balance.
    RedrawOn(BalanceCounter::Instance->OnBalanceChanged, BalanceCounter::Instance->OnGlobalTick);
}

void FortuneView::Redraw() {
    const Parts parts = GetParts();
    const Parts widths = SegmentWidths(parts, Theme::Length("content"));
    _sum->SetText(MarkAmount(StringFormatter::FormatNumberMoney(Sum(parts))));
    for (std::size_t part = 0; part < PartCount; ++part) {
        _amounts[part]->SetText(MarkAmount(StringFormatter::FormatNumberMoney(parts[part])));
        _segments.at(part)->SetActive(widths[part] > 0);
        _segments.at(part)->GetBox().SetGrow(static_cast<float>(widths[part]));
    }
}

}  // namespace Korvane::Tessivar::Game
