/*
 * Holds the table of milestones and the searches through it. CollectNew compares a net worth with
 * the amounts, while LoadsSprites goes by event name.
 */
#include "core/FortuneThresholds.h"

#include <algorithm>

namespace Korvane::Tessivar::Game {

// FortuneExclusions uses the event names as preference keys, and bundles are named after them, so
// renaming an entry cuts it off from what is already stored.
const std::vector<FortuneThresholds::Entry> FortuneThresholds::All = {
    {500, "fortune_500_usd"},
    {5'000, "fortune_5000_usd", true},
    {50'000, "fortune_50k_usd", true},
    {200'000, "fortune_200k_usd"},
    {500'000, "fortune_500k_usd", true},
    {800'000, "fortune_800k_usd"},
    {900'000, "fortune_900k_usd"},
    {1'000'000, "fortune_1M_usd"},
    {1'500'000, "fortune_1_5M_usd"},
    {2'000'000, "fortune_2M_usd"},
    {5'000'000, "fortune_5M_usd", true},
    {10'000'000, "fortune_10M_usd"},
    {25'000'000, "fortune_25M_usd"},
    {50'000'000, "fortune_50M_usd"},
    {75'000'000, "fortune_75M_usd"},
    {100'000'000, "fortune_100M_usd", true},
    {250'000'000, "fortune_250M_usd"},
    {500'000'000, "fortune_500M_usd"},
    {750'000'000, "fortune_750M_usd"},
    {1e9, "fortune_1B_usd", true},
    {1e11, "fortune_100B_usd", true},
    {5e11, "fortune_500B_usd"},
    {1e12, "fortune_1T_usd"},
    {5e13, "fortune_50T_usd"},
    {5e14, "fortune_500T_usd"},
    {1e15, "fortune_1000T_usd"},
    {5e15, "fortune_5000T_usd"},
};

void FortuneThresholds::CollectNew(double fortune, const std::function<bool(std::string_view)>& alreadySent,
                                   std::vector<std::string>& destination) {
    for (const Entry& entry : All) {
        // The whole table is checked, so a jump over several milestones skips none: 60,000 yields
        // the events for 500, 5,000 and 50,000, less those already sent.
        if (entry.Amount <= fortune && !alreadySent(entry.EventName)) destination.emplace_back(entry.EventName);
    }
}

bool FortuneThresholds::LoadsSprites(std::string_view eventName) {
    // An unknown name gives false.
    return std::any_of(All.begin(), All.end(),
                       [&](const Entry& entry) { return entry.EventName == eventName && entry.LoadSprites; });
}

}  // namespace Korvane::Tessivar::Game
