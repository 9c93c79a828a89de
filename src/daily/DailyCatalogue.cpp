/*
 * Joins the designers' list of daily tasks with the tasks written in code, and orders them for a
 * day's draw. The constructor first collects the kinds by id, then takes one out for each list
 * entry, so whatever is left has no entry. The catalogue owns the tasks and hands out plain
 * pointers, which are valid only as long as it lives.
 */
#include "daily/DailyCatalogue.h"

#include <algorithm>
#include <stdexcept>

#include "core/config/Fields.h"
#include "engine/base/Log.h"
#include "shell/developer/CheatPanel.h"
#include "shell/developer/CheatsConfig.h"

namespace Korvane::Tessivar::Game {
namespace {

void PrepareCustomDailiesIfCheat(DailyCatalogue::Tasks& candidates) {
    if (!CheatsConfig::CustomDailies) return;
    auto front = candidates.begin();
    for (const int id : CheatPanel::CustomDailies) {
        const auto chosen = std::ranges::find(front, candidates.end(), id, &DailyChallenge::Id);
        // With candidates A, B, C, D and chosen ids C, A, the first turn gives C, A, B, D and the
        // second changes nothing. Each hit moves front on, so an id listed twice is not found
        // again.
        if (chosen != candidates.end()) std::rotate(front++, chosen, chosen + 1);
    }
}

}  // namespace

void Describe(Fields<DailyChallengeInfo>& fields) {
    fields("Id", &DailyChallengeInfo::Id).AboveZero().Unique();
    fields("DescriptionString", &DailyChallengeInfo::DescriptionString).Required().Key();
    fields("ColorString", &DailyChallengeInfo::Color).Required();
}

void Describe(Fields<DailyChallengeValuesContainer>& fields) {
    fields("dailyChallenges", &DailyChallengeValuesContainer::dailyChallenges).Required();
}

const ConfigFile<DailyChallengeValuesContainer> Settings::DailyChallengeValuesContainer(
    "DailyChallengeValuesContainer");

DailyChallenge& DailyKinds::Keep(int id, std::unique_ptr<DailyChallenge> task) {
    const auto [place, isNew] = _tasks.emplace(id, std::move(task));
    if (!isNew) throw std::logic_error("Two daily tasks have the id " + std::to_string(id));
    return *place->second;
}

std::vector<int> DailyKinds::Left() const {
    std::vector<int> ids;
    for (const auto& [id, task] : _tasks) {
        // Take reads with operator[], which adds an empty entry for an unknown id, so those must
        // be skipped as well as the taken tasks.
        if (task) ids.push_back(id);
    }
    return ids;
}

DailyCatalogue::DailyCatalogue(const std::vector<DailyChallengeInfo>& entries) {
    DailyKinds kinds;
    AddMoneyChallenges(kinds);
    AddMarketChallenges(kinds);
    AddPossessionChallenges(kinds);
    AddBusinessChallenges(kinds);
    AddFleetChallenges(kinds);
    AddResidenceChallenges(kinds);
    for (const DailyChallengeInfo& entry : entries) {
        std::unique_ptr<DailyChallenge> task = kinds.Take(entry.Id);
        if (!task) {
            Log::Error("The daily task " + std::to_string(entry.Id) + " is in the designers' list, but has no code");
            continue;
        }
        task->Init(entry);
        // The pointer is stored before the move empties task; the object itself stays where it is,
        // even when _owned grows.
        _all.push_back(task.get());
        _owned.push_back(std::move(task));
    }
    for (const int id : kinds.Left())
        Log::Error("The daily task " + std::to_string(id) + " has code, but is not in the designers' list");
}

DailyChallenge* DailyCatalogue::Find(int id) const {
    const auto found = std::ranges::find(_all, id, &DailyChallenge::Id);
    return found == _all.end() ? nullptr : *found;
}

DailyCatalogue::Tasks DailyCatalogue::DrawOrder(bool isFirstDay, RandomGenerator& chance) const {
    Tasks candidates;
    Tasks others;
    for (std::size_t place = 0; place < _all.size(); ++place) {
        DailyChallenge* task = _all[place];
        if (!task->HasTarget()) continue;
        // Places count only the tasks kept in _all, so a list entry without code shifts those
        // behind it.
        const bool isCandidate = IsStarter(place) || (!isFirstDay && task->IsAvailable());
        (isCandidate ? candidates : others).push_back(task);
    }
    chance.Shuffle(candidates);
    chance.Shuffle(others);
    // This runs after the shuffle, which would undo it, and before the others are joined on, so
    // only candidates can be moved to the front.
    PrepareCustomDailiesIfCheat(candidates);
    candidates.insert(candidates.end(), others.begin(), others.end());
    return candidates;
}

}  // namespace Korvane::Tessivar::Game
