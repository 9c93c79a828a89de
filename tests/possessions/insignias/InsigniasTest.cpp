/*
 * Checks which sums earn an insignia and how owned ones are placed in the slots of the profile.
 * Both tests restart the game to see that ownership and slots were stored.
 */
#include "tests/possessions/PossessionsTest.h"

using namespace Korvane::Tessivar::Game;

namespace {

using InsigniasTest = PossessionsTest;

TEST_F(InsigniasTest, EachIsReceivedFromItsOwnThresholdOn) {
    // Earns just the difference, so the total lands on the wanted sum: from 1e14 to 1e14 + 1 it
    // adds 1.
    const auto earn = [](double total) {
        Economy().Earn(IncomeSource::Business, total - Economy().TotalBusinessIncome, [] { return true; });
    };
    const auto own = [](double balance) { Economy().SetBalance(balance); };
    // Codes 4 and 2 need more than their round sum, while code 0 is content with exactly 5e15.
    const struct {
        int code;
        std::function<void(double)> reach;
        double tooLittle;
        double enough;
    } rules[] = {{4, own, 1e6, 1e6 + 1}, {2, earn, 1e14, 1e14 + 1}, {0, own, 5e15 - 1, 5e15}};
    for (const auto& [code, reach, tooLittle, enough] : rules) {
        reach(tooLittle);
        EXPECT_FALSE(items.ReceiveInsignia(Insignia(code))) << code;
        reach(enough);
        EXPECT_TRUE(items.ReceiveInsignia(Insignia(code))) << code;
    }
    EXPECT_FALSE(items.ReceiveInsignia(Insignia(1))) << "money alone makes no captain of industry";
    EXPECT_FALSE(items.ReceiveInsignia(Insignia(3)));
    Economy().SetBalance(0);
    Reopen();
    EXPECT_EQ(CountRecords(items.GetInsigniaInfos(), &InsigniaInfo::IsOwned), 3);
}

TEST_F(InsigniasTest, ASlotOfTheProfileHoldsOneOwnedInsignia) {
    Economy().SetBalance(5e15);
    EXPECT_FALSE(items.SetInsigniaSlot(Insignia(4), 0));
    items.ReceiveInsignia(Insignia(4));
    items.ReceiveInsignia(Insignia(0));
    EXPECT_FALSE(items.SetInsigniaSlot(Insignia(4), 3));
    EXPECT_TRUE(items.SetInsigniaSlot(Insignia(4), 2));
    // The newcomer takes slot 2 and the former holder drops to -1.
    EXPECT_TRUE(items.SetInsigniaSlot(Insignia(0), 2));
    // The first round checks the running game, the second what was loaded again.
    for (int run = 0; run < 2; ++run) {
        EXPECT_EQ(std::pair(Insignia(4)->Slot, Insignia(0)->Slot), std::pair(-1, 2));
        Reopen();
    }
}

}  // namespace
