/*
 * Moves a price by random steps relative to itself, leaning towards a target within the band, and
 * keeps the latest prices. The constructor resumes from the saved history, or from the declared
 * price if there is none to read. `UpdatePrice` saves after a single step, while
 * `BackgroundUpdate` runs many steps and saves once at the end. `HistoryText` writes the newest
 * price first and `ReadHistory` turns that round, so the two must agree on separator and order.
 */
#include "markets/PriceWalk.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include "engine/base/Random.h"
#include "engine/time/Clock.h"

namespace Korvane::Tessivar::Game {
namespace {

/// By so much a step away from the target is smaller than one towards it.
constexpr double LeastLean = 1.1f;
constexpr double MostLean = 2.5;
constexpr char Separator = ';';
constexpr int SavedDecimals = 4;
/// Times the declared price: no walk strays that far.
constexpr double FarthestStray = 1000;

/// Oldest first.
std::vector<double> ReadHistory(std::string_view text, std::size_t most, double highest) {
    std::vector<double> prices;
    // The text begins with the newest price, so stopping at `most` drops the oldest ones. A single
    // bad piece discards the whole history.
    while (!text.empty() && prices.size() < most) {
        const std::string_view piece = text.substr(0, text.find(Separator));
        double price = 0;
        const auto [end, error] = std::from_chars(piece.data(), piece.data() + piece.size(), price);
        // A price of 0 would never move again.
        if (error != std::errc() || end != piece.data() + piece.size() || !(price > 0 && price <= highest)) return {};
        prices.push_back(price);
        // The last piece has no separator behind it, so the removal is capped at what is left.
        text.remove_prefix(std::min(text.size(), piece.size() + 1));
    }
    std::ranges::reverse(prices);
    return prices;
}

}  // namespace

PriceWalk::PriceWalk(std::shared_ptr<const StockParams> params, double declaredPrice, double bandShare,
                     std::string_view history)
    : Params(std::move(params)), DeclaredPrice(declaredPrice), _halfWidth(declaredPrice * bandShare) {
    LastPriceStack = ReadHistory(history, static_cast<std::size_t>(Params->StackSize), declaredPrice * FarthestStray);
    CurrentPrice = LastPriceStack.empty() ? DeclaredPrice : LastPriceStack.back();
    PriceToReach = CalcPriceToReach();
}

double PriceWalk::CalcPriceToReach() const {
    return Random::Double(DeclaredPrice - _halfWidth, DeclaredPrice + _halfWidth);
}

void PriceWalk::UpdatePrice(bool inCycle) {
    const double step = Params->Step;
    // With a step of 0.013, `away` lies between 0.0052 and about 0.0118. Below the target the
    // change is then drawn from `-away` to 0.013, so the price rises on average but can still
    // fall.
    const double away = step / Random::Double(LeastLean, MostLean);
    const bool isBelow = CurrentPrice < PriceToReach;
    const double change = isBelow ? Random::Double(-away, step) : Random::Double(-step, away);
    LastDiff = CurrentPrice * change;
    LastDiffPercent = 100 * change;
    CurrentPrice += LastDiff;
    AddToStack(CurrentPrice);
    // `isBelow` dates from before the step, so this asks whether the step has met or crossed the
    // target.
    if (isBelow ? CurrentPrice >= PriceToReach : CurrentPrice <= PriceToReach) PriceToReach = CalcPriceToReach();
    if (!inCycle) {
        LastUpdateTime = Clock::UtcNow();
        UpdateDB();
    }
    PriceChangeNotifier.Raise();
}

void PriceWalk::AddToStack(double price) {
    if (std::ssize(LastPriceStack) >= Params->StackSize) LastPriceStack.erase(LastPriceStack.begin());
    LastPriceStack.push_back(price);
}

void PriceWalk::BackgroundUpdate(TimeSpan duration) {
    const std::int64_t periods = duration.Ticks() / Params->Period().Ticks();
    // With 130 prices kept and a period of one minute, 90 seconds make 1 step and three hours 130
    // instead of 180. An empty history adds 130 more, and a clock set back gives no steps for the
    // absence.
    const std::int64_t steps =
        (LastPriceStack.empty() ? Params->StackSize : 0) + std::clamp<std::int64_t>(periods, 0, Params->StackSize);
    for (std::int64_t i = 0; i < steps; ++i)
        UpdatePrice(true);
    LastUpdateTime = Clock::UtcNow();
    UpdateDB();
}

std::string PriceWalk::HistoryText() const {
    std::string text;
    // Room for the largest number there is.
    char digits[std::numeric_limits<double>::max_exponent10 + SavedDecimals + 4];
    for (auto price = LastPriceStack.rbegin(); price != LastPriceStack.rend(); ++price) {
        if (!text.empty()) text += Separator;
        text.append(digits,
                    std::to_chars(digits, std::end(digits), *price, std::chars_format::fixed, SavedDecimals).ptr);
    }
    return text;
}

}  // namespace Korvane::Tessivar::Game
