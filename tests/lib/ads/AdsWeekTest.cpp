/*
 * Runs the bundled advert configuration through simulated time, once for each of three loading
 * modes. The constructor counts the network's answers per unit before the adverts start, `Pass`
 * moves the clock, and `PlayOne` shows one advert and sorts the outcome into `shows`, `misses` or
 * `displayFailures`. The tests then compare these counters with limits, so a unit that falls
 * silent or a mode that asks too often is noticed.
 */
#include <map>

#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "tests/support/AdsTest.h"

using namespace Engine;
using namespace Velloria::Ads;
using Platform::AdFormat;
using Platform::AdInfo;
using Platform::MediationClient;
using Platform::TestAdverts;

/// A player who watches adverts for a week, on the document that the game ships with.
class AdsWeekTest : public AdsTest, public testing::WithParamInterface<const char*> {
public:
    AdsWeekTest() {
        Max::MaxAdsConfig config = *Max::MaxAdsConfigResolver::BuildBundledConfig();
        config.rewarded->mode = GetParam();
        config.interstitial->mode = GetParam();
        // Ladder modes ask their probe units alone, and those leave out post-bid units. Listing
        // every unit there would make the daily check wait for units that are not used.
        for (const auto* format : {&*config.rewarded, &*config.interstitial}) {
            for (const auto& unit : format->IsLadderMode() ? format->ResolveLadderProbeUnits() : format->adUnits)
                units.push_back(unit.Id());
        }
        // Subscribed before `StartAdverts`, so that answers to the very first requests count too.
        // A no-fill is an answer as much as a loaded advert.
        for (const AdFormat format : {AdFormat::Rewarded, AdFormat::Interstitial}) {
            const auto count = [this](const AdInfo& advert) { ++answers[advert.adUnitId]; };
            MediationClient::Reports(format).Loaded.Subscribe(count);
            MediationClient::Reports(format).LoadFailed.Subscribe(count);
        }
        adverts = StartAdverts(config);
    }

    void Pass(double seconds) {
        // Rounds up to whole steps: `Pass(25)` takes three steps and lasts 30 seconds.
        for (double passed = 0; passed < seconds; passed += StepSeconds)
            Step(StepSeconds);
    }

    /// Asks for an advert, watches it to the end or not, and checks what came of it.
    void PlayOne() {
        const bool isRewarded = random.Double() < 0.7;
        IFullscreenAdsService& service = isRewarded ? adverts->Rewarded() : adverts->Interstitial();
        if (!service.CanShow("Placement")) {
            ++misses;
            return;
        }
        const auto show = service.Show("Placement");
        Step();
        // Nothing on the screen after a step means that the network failed to display the advert.
        // The failure reaches `show` one step later.
        if (!TestAdverts::Open()) {
            Step();
            ASSERT_TRUE(show.IsCompleted());
            EXPECT_EQ(show.Result().Error().code, ShowFailure::AdFailedToShow);
            ++displayFailures;
            return;
        }
        // Refused at once, without a step in between, even if the open advert is an interstitial.
        const auto second = adverts->Rewarded().Show("Another");
        ASSERT_TRUE(second.IsCompleted());
        EXPECT_FALSE(second.Result());

        const bool isWatched = random.Double() < 0.8;
        Step(isWatched ? 16 : 6);
        ASSERT_TRUE(TestAdverts::Close());
        EXPECT_FALSE(show.IsCompleted());
        Step();
        Step(1);
        ASSERT_TRUE(show.IsCompleted());
        // Leaving after 6 seconds costs the reward, but an interstitial succeeds however long it
        // was watched.
        EXPECT_EQ(show.Result().IsSuccess(), isWatched || !isRewarded);
        ++shows;
    }

    static constexpr double StepSeconds = 10;
    static constexpr double Day = 24 * 3600;

    std::shared_ptr<IAdsService> adverts;
    /// Those that the mode uses.
    std::vector<std::string> units;
    /// How often the network answered for each unit.
    std::map<std::string, int> answers;
    // The fixed seed gives every run the same draws.
    RandomGenerator random{42};
    int shows = 0;
    int misses = 0;
    int displayFailures = 0;
};

TEST_P(AdsWeekTest, EveryUnitKeepsWorkingAndEveryRewardComesOnce) {
    for (int day = 0; day < 7; ++day) {
        // `answers[unit]` adds a zero for a unit without answers, so `before.at` below finds every
        // unit.
        std::map<std::string, int> before;
        for (const std::string& unit : units)
            before[unit] = answers[unit];
        for (double time = 0; time < Day; time += 1200) {
            Pass(1200);
            PlayOne();
            // A failed `ASSERT` leaves `PlayOne` only, so the test has to stop itself.
            if (HasFatalFailure()) return;
        }
        for (const std::string& unit : units) {
            const bool isReady = MediationClient::IsReady(AdFormat::Rewarded, unit);
            EXPECT_TRUE(isReady || answers[unit] > before.at(unit)) << unit << " did nothing on day " << day;
        }
        // An hour without a network.
        Device::SetReachability(Reachability::NotReachable);
        Pass(3600);
        Device::SetReachability(Reachability::LocalNetwork);
    }
    // 86400 / 1200 is 72 calls a day and 504 a week; at most 53 of them may end without a show.
    EXPECT_GT(shows, 450);
    EXPECT_LT(misses, 10);
    EXPECT_GT(displayFailures, 0);
}

TEST_P(AdsWeekTest, NobodyWatchingCostsNoRequests) {
    // The first hour fills the stock and is not counted.
    Pass(3600);
    answers.clear();
    Pass(3600);
    int requests = 0;
    for (const auto& [unit, count] : answers)
        requests += count;
    // Both formats may still look for something better once per longest wait: a handful of steps each.
    EXPECT_LT(requests, 2 * 3600 / 64 * 8);
}

INSTANTIATE_TEST_SUITE_P(Modes, AdsWeekTest, testing::Values("sequentially", "parallel", "general_pool"),
                         [](const auto& mode) { return std::string(mode.param); });
