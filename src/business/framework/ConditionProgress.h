#pragma once

#include <algorithm>

namespace Korvane::Tessivar::Game {

/// How close a business is to a requirement of a merger.
class ConditionProgress {
public:
    ConditionProgress(double totalProgress, double condition, bool isMoneyCondition)
        : _totalProgress(std::min(totalProgress, 1.0)), _condition(condition), _isMoneyCondition(isMoneyCondition) {}

    /// At most 1: met.
    double TotalProgress() const { return _totalProgress; }
    /// The required value.
    double Condition() const { return _condition; }
    bool IsMoneyCondition() const { return _isMoneyCondition; }
    // TODO(business): the text for the player, "$ 4 thousand /$ 10 thousand" or "2/5".

private:
    double _totalProgress;
    double _condition;
    bool _isMoneyCondition;
};

}  // namespace Korvane::Tessivar::Game
