/*
 * Keeps raised events as callbacks from `Close` until `PassOn` runs them in their order or `Drop`
 * discards them; while the latch is open, `Keep` ignores what it gets.
 */
#include "daily/DailyEvents.h"

#include <optional>
#include <utility>
#include <vector>

namespace Korvane::Tessivar::Game {
namespace {

/// Nothing while the latch is open.
std::optional<std::vector<std::function<void()>>> kept;

}  // namespace

void DailyLatch::Close() {
    kept.emplace();
}

void DailyLatch::PassOn() {
    // Opens the latch before raising, so nothing raised meanwhile is kept.
    const auto missed = std::exchange(kept, std::nullopt);
    if (!missed) return;
    for (const auto& raise : *missed)
        raise();
}

void DailyLatch::Drop() {
    kept.reset();
}

void DailyLatch::Keep(std::function<void()> raise) {
    if (kept) kept->push_back(std::move(raise));
}

}  // namespace Korvane::Tessivar::Game
