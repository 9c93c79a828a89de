#pragma once

#include <string>

namespace Korvane::Tessivar::Game {

/// Money on its way to a goal, both in their short form. The two read alike only once the goal is reached.
struct MoneyProgress {
    std::string reached;
    std::string goal;

    /// "$ 4.2 million / $ 10.0 million".
    std::string Text() const { return reached + " / " + goal; }

    static MoneyProgress Of(double reached, double goal);
    /// An amount cut to what its short form says, for a goal that reads as it is.
    static double ShownInFull(double amount);
};

}  // namespace Korvane::Tessivar::Game
