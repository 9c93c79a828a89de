/*
 * Reads and writes the day's tasks, their rewards and the player's totals, and holds the rules by
 * which they change. A damaged date or total falls back to a default on its own, but the lists of
 * the day are taken together or not at all, and `hasTasks` tells which. A new day goes through
 * `BeginDay` and `SetRewards`, after which `Complete` marks the tasks one by one.
 */
#include "daily/DailyRecord.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <string>
#include <vector>

#include "core/PrefsService.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Times.h"
#include "shell/texts/JsonParser.h"

namespace Korvane::Tessivar::Game {

using Utils::JsonParser;

namespace {

// Existing saves hold their values under these keys; after a renaming, `Read` would no longer find
// them.
constexpr const char* DailyChallengeDate = "dc_date";
constexpr const char* DailyChallengeDayNumber = "dc_day_number";
constexpr const char* DailyChallengeCompletedDate = "dc_date_completed";
constexpr const char* DailyChallengeList = "dc_challenges";
constexpr const char* DailyChallengeCompleted = "dc_challenges_completed";
constexpr const char* DailyChallengeRewards = "dc_challenges_rewards";
constexpr const char* DailyChallengeCollected = "dc_challenges_collected";
constexpr const char* DailyChallengeBoosted = "dc_challenges_boosted";
constexpr const char* DailyChallengeBoostedAll = "dc_challenges_boosted_all";
constexpr const char* DailyChallengeCollectedAll = "dc_challenges_collected_all";
constexpr const char* DailyChallengeBestSeries = "dc_challenges_best_series";
constexpr const char* DailyChallengeCurrentSeries = "dc_challenges_current_series";
constexpr const char* DailyChallengeCount = "dc_challenges_count";
constexpr const char* DailyChallengeEarned = "dc_challenges_earned";

// The saved lists leave out the bonus, whose boosted and collected marks have keys of their own.
constexpr std::size_t SavedSlots = DailyRecord::DAILIES_MAX_COUNT;
/// Of the three rewards together.
// Twin in tools/simulate.py: FIRST_TASK_BONUS.
constexpr double BonusShare = 0.7;
/// More than anybody reaches; counting on from a damaged number cannot overflow.
constexpr int MostCounted = 1'000'000'000;

// `least` is both the default and the lower bound: a missing day number reads as 1, and a saved
// count of -5 as 0.
int ReadCount(const char* key, int least = 0) {
    return std::clamp(Prefs().GetIntValue(key, least), least, MostCounted);
}

// A missing or unreadable date becomes the earliest one, which `BeginDay` takes for a series long
// broken. The time of day is cut off, as dates are compared whole.
LocalTime ReadDate(const char* key) {
    return ParseTime(Prefs().GetStringValue(key, "")).value_or(LocalTime::MinValue()).Date();
}

// NaN and infinity are refused as well, since one of them would spoil every sum it enters.
bool IsAmount(double amount) {
    return std::isfinite(amount) && amount >= 0;
}

/// Nothing for anything but one value a slot.
template <class T>
std::optional<std::vector<T>> ReadList(const char* key) {
    try {
        auto list = JsonParser::Deserialize<std::vector<T>>(Prefs().GetStringValue(key, ""));
        // Two or four values are as useless as none, because the callers index by slot.
        return list && list->size() == SavedSlots ? list : std::nullopt;
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

// `member` picks the field of `DailyReward` that is written, one value for each task slot.
template <class T>
void SaveList(const char* key, const DailyRecord& record, T DailyReward::* member) {
    std::vector<T> list;
    for (std::size_t slot = 0; slot < SavedSlots; ++slot)
        list.push_back(record.rewards[slot].*member);
    Prefs().SetStringValue(key, JsonParser::Serialize(list));
}

// All lists are read and checked before the record is touched, so a false leaves it without half a
// day in it.
bool ReadDay(DailyRecord& record) {
    const auto ids = ReadList<int>(DailyChallengeList);
    const auto amounts = ReadList<double>(DailyChallengeRewards);
    const auto completed = ReadList<bool>(DailyChallengeCompleted);
    const auto boosted = ReadList<bool>(DailyChallengeBoosted);
    const auto collected = ReadList<bool>(DailyChallengeCollected);
    if (!ids || !amounts || !completed || !boosted || !collected) return false;
    if (!std::ranges::all_of(*amounts, IsAmount)) return false;

    std::ranges::copy(*ids, record.challenges.begin());
    // Called for the bonus amount, which is not saved: 10,000, 20,000 and 30,000 give 0.7 of
    // 60,000, so 42,000. It also clears the marks, so the loop that restores them has to follow.
    record.SetRewards({(*amounts)[0], (*amounts)[1], (*amounts)[2]});
    for (std::size_t slot = 0; slot < SavedSlots; ++slot)
        record.rewards[slot] = {(*amounts)[slot], (*completed)[slot], (*boosted)[slot], (*collected)[slot]};
    DailyReward& bonus = record.rewards[DailyRecord::AllThree];
    // Not saved either, but derived, so it cannot disagree with the three slots.
    bonus.completed = record.CountCompleted() == SavedSlots;
    bonus.boosted = Prefs().GetBoolValue(DailyChallengeBoostedAll, false);
    bonus.collected = Prefs().GetBoolValue(DailyChallengeCollectedAll, false);
    return true;
}

}  // namespace

DailyRecord DailyRecord::Read() {
    // Kept as text in the invariant culture, so the number reads the same whatever language the
    // player uses.
    const double earned =
        ParseNumber(Prefs().GetStringValue(DailyChallengeEarned, "0"), Culture::Invariant().Numbers()).value_or(0);
    DailyRecord record{.date = ReadDate(DailyChallengeDate),
                       .dayNumber = ReadCount(DailyChallengeDayNumber, 1),
                       .completedCount = ReadCount(DailyChallengeCount),
                       .earned = IsAmount(earned) ? earned : 0,
                       .bestSeries = ReadCount(DailyChallengeBestSeries),
                       .currentSeries = ReadCount(DailyChallengeCurrentSeries),
                       .completedDate = ReadDate(DailyChallengeCompletedDate)};
    record.hasTasks = ReadDay(record);
    return record;
}

// Writes field by field; the controller's `Change` calls it within a transaction. What is written
// here has to match what `Read` and `ReadDay` expect.
void DailyRecord::Save() const {
    Services::PrefsService& prefs = Prefs();
    prefs.SetStringValue(DailyChallengeDate, FormatInvariant("{0}", date));
    prefs.SetIntValue(DailyChallengeDayNumber, dayNumber);
    prefs.SetStringValue(DailyChallengeList,
                         hasTasks ? JsonParser::Serialize(std::vector(challenges.begin(), challenges.end())) : "");
    SaveList(DailyChallengeRewards, *this, &DailyReward::amount);
    SaveList(DailyChallengeCompleted, *this, &DailyReward::completed);
    SaveList(DailyChallengeBoosted, *this, &DailyReward::boosted);
    SaveList(DailyChallengeCollected, *this, &DailyReward::collected);
    prefs.SetBoolValue(DailyChallengeBoostedAll, rewards[AllThree].boosted);
    prefs.SetBoolValue(DailyChallengeCollectedAll, rewards[AllThree].collected);
    prefs.SetIntValue(DailyChallengeCount, completedCount);
    prefs.SetStringValue(DailyChallengeEarned, FormatInvariant("{0}", earned));
    prefs.SetIntValue(DailyChallengeBestSeries, bestSeries);
    prefs.SetIntValue(DailyChallengeCurrentSeries, currentSeries);
    prefs.SetStringValue(DailyChallengeCompletedDate, FormatInvariant("{0}", completedDate));
}

// Stops before the bonus. Counted along, it would make four of three once the day is complete.
int DailyRecord::CountCompleted() const {
    return static_cast<int>(
        std::ranges::count(rewards.begin(), rewards.begin() + SavedSlots, true, &DailyReward::completed));
}

// The series survives if all three were completed yesterday. Completed on the 3rd, it goes on when
// the 4th begins, but a day begun on the 5th sets it to 0. The day number counts days begun, not
// days of the calendar.
void DailyRecord::BeginDay(LocalTime today) {
    if (today > completedDate.AddDays(1)) currentSeries = 0;
    date = today;
    ++dayNumber;
}

// Replaces each entry whole, so the marks of the previous draw go with the old amounts.
void DailyRecord::SetRewards(const std::array<double, DAILIES_MAX_COUNT>& amounts) {
    double sum = 0;
    for (std::size_t slot = 0; slot < SavedSlots; ++slot) {
        rewards[slot] = {.amount = amounts[slot]};
        sum += amounts[slot];
    }
    rewards[AllThree] = {.amount = sum * BonusShare};
}

// `slot` must be one of the three tasks and not yet completed, which `SetCompletedFlag` checks; a
// second call would raise the total again.
void DailyRecord::Complete(std::size_t slot) {
    rewards[slot].completed = true;
    ++completedCount;
    if (CountCompleted() < static_cast<int>(SavedSlots)) return;
    rewards[AllThree].completed = true;
    // A day that had to be drawn twice counts once.
    if (completedDate == date) return;
    completedDate = date;
    // The series is raised before it is compared: with 4 running and a best of 4, both become 5.
    bestSeries = std::max(bestSeries, ++currentSeries);
}

}  // namespace Korvane::Tessivar::Game
