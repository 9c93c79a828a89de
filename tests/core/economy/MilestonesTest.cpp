/*
 * Takes the balance across fortune thresholds and reads back from the log which milestone events
 * went out. The tests add money and run a Step before they look at the log; Kill followed by Begin
 * plays a restart. An event must come once and in rising order, and growth inside an exclusion
 * window counts as settled without being reported.
 */
#include "core/FortuneExclusions.h"
#include "core/FortuneThresholds.h"
#include "engine/storage/Preferences.h"
#include "online/FirebaseService.h"
#include "tests/support/EconomyTest.h"

using namespace Korvane;
using namespace Korvane::Tessivar::Game;

namespace {

class MilestonesTest : public EconomyTest {
public:
    MilestonesTest() { Begin(); }
    void Begin() {
        Start();
        Services::FirebaseService::Instance->SetAppsflyerReady(true);
    }
    // A matching line starts with the six characters of "Event ", so the name runs from there to
    // the next space: "Event fortune_500_usd ..." gives "fortune_500_usd".
    std::vector<std::string> Reported() const {
        std::vector<std::string> names;
        for (const std::string& message : Messages()) {
            if (message.starts_with("Event fortune_")) names.push_back(message.substr(6, message.find(' ', 6) - 6));
        }
        return names;
    }
};

TEST_F(MilestonesTest, EachIsReportedOnceInOrder) {
    Services::FirebaseService::Instance->SetAppsflyerReady(false);
    Economy().AddToBalance(500);
    Step();
    EXPECT_TRUE(Reported().empty()) << "nobody takes it yet";
    Services::FirebaseService::Instance->SetAppsflyerReady(true);
    Economy().AddToBalance(2'100'000 - 500);
    Step();
    const std::vector<std::string> all = {
        "fortune_500_usd",  "fortune_5000_usd", "fortune_50k_usd", "fortune_200k_usd", "fortune_500k_usd",
        "fortune_800k_usd", "fortune_900k_usd", "fortune_1M_usd",  "fortune_1_5M_usd", "fortune_2M_usd"};
    EXPECT_EQ(Reported(), all);
    Kill();
    Begin();
    Economy().AddToBalance(1);
    Step();
    EXPECT_EQ(Reported(), all);
}

TEST_F(MilestonesTest, RestoredProgressIsNotReported) {
    Economy().AddToBalance(10'000);
    Step();
    const auto reported = Reported();
    FortuneExclusions::BeginWindow(0);
    Economy().AddToBalance(60'000'000);
    Step();
    EXPECT_EQ(Reported(), reported);
    Economy().EndFortuneExclusionWindow(FortuneExclusions::CloudRestore);
    Economy().AddToBalance(20'000'000);
    Step();
    // 60,010,000 + 20,000,000 is 80,010,000, so 75M is the one threshold crossed after the window
    // has ended.
    EXPECT_EQ(Reported().size(), reported.size() + 1);
    EXPECT_EQ(Reported().back(), "fortune_75M_usd");
}

// The app was killed while a game was restored.
TEST_F(MilestonesTest, InterruptedWindowEndsAtTheNextStart) {
    FortuneExclusions::BeginWindow(0);
    Economy().AddToBalance(60'000);
    Economy().UpdateBalanceInDatabase();
    Kill();
    Begin();
    Step();
    EXPECT_TRUE(Reported().empty());
    EXPECT_FALSE(FortuneExclusions::HasPersistedWindow());
    // 60,000 has passed 50k but not 200k, so just the milestones up to the balance are written
    // off.
    EXPECT_TRUE(FortuneExclusions::IsSentOrExcluded("fortune_50k_usd"));
    EXPECT_FALSE(FortuneExclusions::IsSentOrExcluded("fortune_200k_usd"));
}

}  // namespace
