#include "business/framework/ConditionProgress.h"

#include "core/MoneyProgress.h"
#include "core/StringFormatter.h"

namespace Korvane::Tessivar::Game {

std::string ConditionProgress::GetProgressText() const {
    const double reached = _totalProgress * _condition;
    if (!_isMoneyCondition) {
        return StringFormatter::FormatNumber(reached) + "/" + StringFormatter::FormatNumber(_condition);
    }
    const std::string required = StringFormatter::FormatNumberMoney(_condition, 100, 0);
    if (reached == 0) return MoneyProgress{StringFormatter::GetCurrencyFormatString(0, false), required}.Text();
    if (_totalProgress >= 1) return MoneyProgress{required, required}.Text();
    // A part of a cent, for what was lost on the way to the share and back.
    return MoneyProgress{MoneyProgress::Of(std::min(reached + 0.001, _condition - 0.01), _condition).reached, required}
        .Text();
}

}  // namespace Korvane::Tessivar::Game
