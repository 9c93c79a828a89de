/*
 * Checks that a card's stored expiry month is kept through that month and renewed once it has
 * passed.
 */
#include "engine/storage/Preferences.h"
#include "possessions/bank_cards/BankCardExpireDateView.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using Expiry = Korvane::Tessivar::Game::BankCardExpireDateView;

namespace {

using BankCardExpireDateViewTest = ServicesTest;

TEST_F(BankCardExpireDateViewTest, IsRenewedWhenItsMonthHasPassed) {
    const int now = Expiry::PackYearMonth(Clock::Now());
    // Year and month are packed as in 202803, so adding 200 moves two years on and keeps the
    // month.
    EXPECT_EQ(Expiry::EnsureExpireYearMonth(), now + 200);
    Preferences::SetInt(Expiry::ExpireDatePrefsKey, now);
    EXPECT_EQ(Expiry::EnsureExpireYearMonth(), now) << "the last month still counts";
    Preferences::SetInt(Expiry::ExpireDatePrefsKey, now - 1);
    EXPECT_EQ(Expiry::EnsureExpireYearMonth(), now + 200);
    EXPECT_EQ(Expiry::FormatExpireDate(202803), "03/28");
}

}  // namespace
