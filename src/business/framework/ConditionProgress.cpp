#include "business/framework/ConditionProgress.h"

#include "core/StringFormatter.h"

namespace Korvane::Tessivar::Game {

std::string ConditionProgress::GetProgressText() const {
    const double reached = _totalProgress * _condition;
    if (!_isMoneyCondition) {
        return StringFormatter::FormatNumber(reached) + "/" + StringFormatter::FormatNumber(_condition);
    }
    const auto money = [](double value) { return StringFormatter::FormatNumberMoney(value, 100, 0); };
    return money(reached) + " /" + money(_condition);
}

}  // namespace Korvane::Tessivar::Game
