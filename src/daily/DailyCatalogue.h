#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "daily/DailyChallenge.h"

namespace Korvane::Tessivar::Game {

/// What each id asks for. The files of `kinds/` say it, each for its features.
class DailyKinds {
public:
    template <class Kind = FixedChallenge, class... Args>
    Kind& Add(int id, Args&&... args) {
        return static_cast<Kind&>(Keep(id, std::make_unique<Kind>(std::forward<Args>(args)...)));
    }
    /// Null for an id that has no task, or whose task was taken.
    std::unique_ptr<DailyChallenge> Take(int id) { return std::move(_tasks[id]); }
    /// The ids whose task nobody has taken.
    std::vector<int> Left() const;

private:
    DailyChallenge& Keep(int id, std::unique_ptr<DailyChallenge> task);

    std::map<int, std::unique_ptr<DailyChallenge>> _tasks;
};

void AddMoneyChallenges(DailyKinds& kinds);
void AddMarketChallenges(DailyKinds& kinds);
void AddPossessionChallenges(DailyKinds& kinds);
void AddBusinessChallenges(DailyKinds& kinds);
void AddFleetChallenges(DailyKinds& kinds);
void AddResidenceChallenges(DailyKinds& kinds);

/// One task for each entry of the designers' list, in its order. They follow the economy and the clicker, which must
/// outlive the catalogue.
class DailyCatalogue {
public:
    using Tasks = std::vector<DailyChallenge*>;

    /// An entry without a task, and a task without an entry, is logged as an error and passed over.
    explicit DailyCatalogue(const std::vector<DailyChallengeInfo>& entries);

    const Tasks& All() const { return _all; }
    /// Null for an unknown id.
    DailyChallenge* Find(int id) const;
    /// The tasks at these places are a new player's first three, and candidates on every later day.
    static bool IsStarter(std::size_t place) { return place == 3 || place == 8 || place == 11; }

    /// Every task that could be done, the first to be drawn first: the candidates in random order, then the others
    /// likewise, to fill up with.
    Tasks DrawOrder(bool isFirstDay, RandomGenerator& chance) const;

private:
    std::vector<std::unique_ptr<DailyChallenge>> _owned;
    Tasks _all;
};

}  // namespace Korvane::Tessivar::Game
