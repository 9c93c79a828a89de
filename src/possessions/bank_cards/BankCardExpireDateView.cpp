/*
 * Shows the month until which the bank card is valid, kept in the preferences as one number, year
 * times 100 plus month.
 */
#include "possessions/bank_cards/BankCardExpireDateView.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"

namespace Korvane::Tessivar::Game {

REGISTER_COMPONENT(BankCardExpireDateView);

int BankCardExpireDateView::EnsureExpireYearMonth() {
    const int now = PackYearMonth(Clock::Now());
    int stored = Preferences::GetInt(ExpireDatePrefsKey);
    // The month of expiry itself still counts as valid.
    if (stored >= now) return stored;
    // Adding whole hundreds leaves the month alone: 202503 becomes 202703, shown as "03/27".
    stored = now + YearsUntilExpire * YearMonthScale;
    Preferences::SetInt(ExpireDatePrefsKey, stored);
    Preferences::Save();
    return stored;
}

std::string BankCardExpireDateView::FormatExpireDate(int yearMonth) {
    return FormatInvariant("{0:D2}/{1:D2}", yearMonth % YearMonthScale, yearMonth / YearMonthScale % 100);
}

void BankCardExpireDateView::OnCreated() {
    Get<Label>()->SetKey(_key, {FormatExpireDate(EnsureExpireYearMonth())});
}

}  // namespace Korvane::Tessivar::Game
