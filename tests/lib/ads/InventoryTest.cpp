/*
 * Checks which unit is asked for at which bid floor, and when, while a scripted network fills,
 * refuses, throws or misbehaves. The tests build a small configuration, move time in steps and
 * read `Loads()`, a log with entries such as "a 10.0" for unit and floor. Most of them go through
 * the three modes in one loop, with `Restart` between the rounds, and look only at entries added
 * since the round began. The last suite mixes random reports, shows and waits, then demands that
 * adverts come back once the network behaves.
 */
#include "engine/base/Random.h"
#include "tests/support/AdsTest.h"

using namespace Engine;
using namespace Velloria::Ads;
using Platform::Behaviour;
using Platform::MediationClient;
using Platform::TestAdverts;
using testing::AnyOf;
using testing::Each;
using testing::ElementsAreArray;
using testing::StartsWith;

class InventoryTest : public AdsTest {
public:
    /// Rewarded adverts of the units a and b, and more members of the format.
    static Max::MaxAdsConfig Units(const std::string& members) {
        // The list of units is left open here, so `members` has to close it: "]" alone gives just
        // a and b, while further units may come before the bracket. The two closing braces added
        // at the end finish the format and the document.
        return Parse(R"({"extra_parameter_key": "bid_floor", "rewarded": {"load_delay_seconds": 0.5, "ad_units": [)"
                     R"({"name": "a", "id_android": "a"}, {"name": "b", "id_android": "b"})" +
                     members + "}}");
    }
    void Pass(double seconds) {
        // Ten additions of 0.1 stay slightly below 1, so `Pass(1)` takes an eleventh step.
        // Durations are therefore approximate, and the tests leave room for that.
        for (double passed = 0; passed < seconds; passed += 0.1)
            Step(0.1);
    }
};

TEST_F(InventoryTest, EachModeAsksForLessAfterEveryNoFill) {
    struct Case {
        const char* members;
        std::vector<std::string> loads;
    };
    // In parallel mode the floors are sorted downwards, 10, 5, 0, and both units are asked at one
    // floor before the next. In the general pool the units share one list: a takes 10, b takes 5,
    // a comes back for 2, and with the list used up both go on at 0.
    const std::vector<Case> cases = {
        {R"(], "waterfall": [{"unit": "a", "bid_floor": 10}, {"unit": "b", "bid_floor": 5}, {"unit": "a"}])",
         {"a 10.0", "b 5.0", "a 10.0"}},
        {R"(], "mode": "Parallel", "bid_floors": [10, 0, 5])",
         {"a 10.0", "b 10.0", "a 5.0", "b 5.0", "a 0.0", "b 0.0"}},
        {R"(], "mode": "general_pool", "bid_floors": [10, 5, 2])", {"a 10.0", "b 5.0", "a 2.0", "b 0.0", "a 0.0"}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.members);
        // Nothing fills, and every load takes exactly one second, so chance has no part in the
        // order of the requests.
        MediationClient::SetScript({.noFill = 1, .shortestLoad = 1, .longestLoad = 1});
        const std::size_t before = Loads().size();
        const auto adverts = StartAdverts(Units(each.members));
        StepUntil([&] { return Loads().size() == before + each.loads.size(); });
        const std::vector<std::string> loads = Loads();
        EXPECT_THAT(std::vector<std::string>(loads.begin() + static_cast<std::ptrdiff_t>(before), loads.end()),
                    ElementsAreArray(each.loads));
        Restart();
    }
}

TEST_F(InventoryTest, WaitsTwiceAsLongAfterEveryPassWithoutFill) {
    for (const char* mode : {"sequentially", "parallel", "general_pool"}) {
        SCOPED_TRACE(mode);
        NeverFill();
        std::vector<double> passes;
        // Far enough back for the very first failure to count as a gap as well. That entry says
        // nothing about waiting, which is one reason why only the last five are compared.
        double last = -100;
        MediationClient::Reports(AdFormat::Rewarded).LoadFailed.Subscribe([&](const auto&) {
            // Failures within one pass follow each other closely; a gap of more than 6 seconds is
            // taken for the wait between two passes.
            if (Clock::RealTime() - last > 6) passes.push_back(Clock::RealTime() - last);
            last = Clock::RealTime();
        });
        const auto adverts = StartAdverts(Units(std::string(R"(], "mode": ")") + mode + "\""));
        Pass(400);
        // What an answer takes comes on top; the first waits are shorter than a pass.
        ASSERT_GE(passes.size(), 5u);
        // The wait doubles up to 64 seconds, the default maximum, and stays there. The 400 seconds
        // above are chosen to fit: one more wait of 64 would push the 32 out of the last five.
        const double waits[] = {32, 64, 64, 64, 64};
        for (std::size_t i = 0; i < 5; ++i) {
            EXPECT_GE(passes[passes.size() - 5 + i], waits[i]);
            EXPECT_LE(passes[passes.size() - 5 + i], waits[i] + 4);
        }
        Restart();
    }
}

// A ladder with one loaded advert asked for a post-bid one again and again, without a pause.
TEST_F(InventoryTest, PostBidAsksForLessUntilItGivesUp) {
    for (const char* mode : {"sequentially", "parallel", "general_pool"}) {
        SCOPED_TRACE(mode);
        const std::size_t before = Loads().size();
        AlwaysFill();
        // The first loaded advert gives the post-bid unit a price to beat; from then on the
        // network refuses everything.
        MediationClient::Reports(AdFormat::Rewarded).Loaded.Subscribe([](const auto&) { NeverFill(); });
        const auto adverts =
            StartAdverts(Units(R"(, {"name": "p", "id_android": "p", "is_postbid": true}], "mode": ")" +
                               std::string(mode) + R"(", "postbid_multiplier": 10000, "postbid_step": 4000)"));
        Pass(120);
        std::vector<double> floors;
        const std::vector<std::string> loads = Loads();
        for (std::size_t i = before; i < loads.size(); ++i) {
            // Skips "p " and reads the floor behind it.
            if (loads[i].starts_with("p ")) floors.push_back(std::stod(loads[i].substr(2)));
        }
        ASSERT_GE(floors.size(), 4u);
        EXPECT_LT(floors.size(), 12u);
        // The price is random, so the floors are compared with the first one, which cancels it
        // out. The multiplier falls from 10000 by 4000 to 6000 and 2000; the next step would be
        // negative, so it ends at 1000, a tenth of the first.
        EXPECT_NEAR(floors[1] / floors[0], 0.6, 1e-9);
        EXPECT_NEAR(floors[2] / floors[0], 0.2, 1e-9);
        EXPECT_NEAR(floors[3] / floors[0], 0.1, 1e-9);
        Restart();
    }
}

// Units stayed "loading" for ever when the network's call itself failed.
TEST_F(InventoryTest, AFailingNetworkLeavesNoUnitBehind) {
    for (const char* mode : {"sequentially", "parallel", "general_pool"}) {
        SCOPED_TRACE(mode);
        AlwaysFill();
        // With this the load call itself throws. `AlwaysFill` matters again once the behaviour is
        // back to `Answer`.
        MediationClient::SetBehaviour(Behaviour::Fail);
        ExpectLog("Exception during loading unit a");
        ExpectLog("Exception during loading unit b");
        const auto adverts = StartAdverts(Units(std::string(R"(], "mode": ")") + mode + "\""));
        Pass(1);
        MediationClient::SetBehaviour(Behaviour::Answer);
        // Nothing is asked for from here; the units have to retry on their own.
        Pass(10);
        EXPECT_TRUE(MediationClient::IsReady(AdFormat::Rewarded, "a"));
        EXPECT_TRUE(MediationClient::IsReady(AdFormat::Rewarded, "b"));
        Restart();
    }
}

TEST_F(InventoryTest, FloorsFollowThePriceOfTheLastAdvert) {
    AlwaysFill();
    const auto adverts = StartAdverts(Units(R"(], "mode": "parallel", "bid_floors": [3], "tier_floors": [500])"));
    Pass(5);
    double price = 0;
    // Subscribed before the show, as the price is reported while the advert plays.
    MediationClient::Reports(AdFormat::Rewarded).RevenuePaid.Subscribe([&](const auto& advert) {
        price = advert.revenue;
    });
    adverts->Rewarded().Show("Placement").Forget();
    Watch();
    Pass(1);
    const std::string last = Loads().back();
    // The tier floor of 500 is multiplied by the price paid: 0.01 leads to a floor of 5, give or
    // take 0.01. The fixed floor of 3 no longer counts.
    EXPECT_NEAR(std::stod(last.substr(2)), price * 500, price);
}

TEST_F(InventoryTest, AnAnswerThatNobodyAskedForLeadsToNoUnknownUnit) {
    NeverFill();
    const auto adverts = StartAdverts(Units("]"));
    auto& failed = MediationClient::Reports(AdFormat::Rewarded).LoadFailed;
    bool isAnswered = false;
    failed.Subscribe([&](const auto&) { isAnswered = true; });
    StepUntil([&] { return isAnswered; });
    // Raised by hand on the network's own event, after the real answer has come, so no request
    // stands behind it.
    failed.Raise({.format = AdFormat::Rewarded, .adUnitId = "a"});
    Pass(2);
    EXPECT_THAT(Loads(), Each(AnyOf(StartsWith("a "), StartsWith("b "))));
}

// The units of a ladder called each other until the stack was full.
TEST_F(InventoryTest, AFailedCallIsANoFillOfTheNextFrame) {
    MediationClient::SetBehaviour(Behaviour::Fail);
    AllowLog("Exception during loading unit");
    for (const char* mode : {"sequentially", "parallel", "general_pool"}) {
        SCOPED_TRACE(mode);
        const std::size_t before = Loads().size();
        const auto adverts = StartAdverts(
            Parse(R"({"rewarded": {"load_delay_seconds": 0, "bid_floors": [9, 5], "ad_units": [{"id_android": "a"}, )"
                  R"({"id_android": "b"}], "mode": ")" +
                  std::string(mode) + "\"}}"));
        // No step has passed yet. Two units at two floors make four requests at most; more would
        // mean that failed calls start new ones within the same frame.
        EXPECT_LE(Loads().size(), before + 4);
        Pass(60);
        // Even without a load delay, a minute allows no more than about a dozen rounds of four.
        EXPECT_LT(Loads().size(), before + 50);
        Restart();
        // Set again after `Restart`, so that the next mode starts with a failing network too.
        MediationClient::SetBehaviour(Behaviour::Fail);
    }
}

/// A network that reports what nobody asked for, twice, late or not at all.
class UnrulyNetworkTest : public InventoryTest, public testing::WithParamInterface<const char*> {
public:
    UnrulyNetworkTest() {
        // Chance decides whether these messages appear, so they are allowed rather than expected.
        for (const char* part : {"Exception during loading unit", "could not be shown", "was never reported",
                                 "is being loaded already", "Dropping stale postbid"})
            AllowLog(part);
    }

    std::shared_ptr<IAdsService> Start() {
        // A template for both formats. NAME makes the ids differ, such as "ra" and "ib", while the
        // waterfall refers to names, which stay the same. The placeholders are in capitals because
        // the search minds case and must not hit keys such as "mode".
        const std::string format =
            R"({"ad_units": [{"name": "a", "id_android": "NAMEa", "bid_floor": 9}, {"name": "b", "id_android": "NAMEb"},)"
            R"({"name": "c", "id_android": "NAMEc", "is_default": true},)"
            R"({"name": "p", "id_android": "NAMEp", "is_postbid": true}], "bid_floors": [9, 4], "tier_floors": [2, 1],)"
            R"("waterfall": [{"unit": "a"}, {"unit": "b", "bid_floor": 5}, {"unit": "a"}, {"unit": "c"}, {"unit": "p"}],)"
            R"("postbid_multiplier": 3000, "postbid_step": 900, "load_delay_seconds": DELAY, "on_loaded_behavior": "END",)"
            R"("mode": "MODE"})";
        const auto fill = [&](const char* name) {
            std::string text = format;
            const auto replace = [&text](const std::string& word, const std::string& by) {
                // Searches from the start each time, so it ends only if `by` does not contain
                // `word`.
                for (std::size_t at; (at = text.find(word)) != std::string::npos;)
                    text.replace(at, word.size(), by);
            };
            replace("NAME", name);
            replace("DELAY", random.Pick(std::array{"0", "0.5", "2"}));
            replace("END", random.Pick(std::array{"stop", "continue"}));
            replace("MODE", GetParam());
            return text;
        };
        return StartAdverts(Parse(R"({"extra_parameter_key": "bid_floor", "rewarded": )" + fill("r") +
                                  R"(, "interstitial": )" + fill("i") + "}"));
    }

    void ReportAnything() {
        using Reports = Platform::AdReports;
        const AdFormat format = random.Pick(std::array{AdFormat::Rewarded, AdFormat::Interstitial});
        const std::string unit = random.Pick(std::array{"a", "b", "c", "p", "unknown"});
        // Pointers to members let one call raise any of the events.
        const auto report =
            random.Pick(std::array{&Reports::Loaded, &Reports::LoadFailed, &Reports::Hidden, &Reports::DisplayFailed,
                                   &Reports::ExpiredReloaded, &Reports::RewardReceived, &Reports::Clicked});
        const int times = random.Integer(1, 3);
        for (int i = 0; i < times; ++i) {
            (MediationClient::Reports(format).*report)
                .Raise({.format = format,
                        .adUnitId = (format == AdFormat::Rewarded ? "r" : "i") + unit,
                        .revenue = random.Double(0, 0.02)});
        }
    }

    RandomGenerator random{static_cast<std::uint64_t>(testing::UnitTest::GetInstance()->random_seed())};
};

// With --gtest_shuffle --gtest_repeat=100 every run is another.
TEST_P(UnrulyNetworkTest, AdvertsComeBackWhenItBehavesAgain) {
    // Puts the seed into every failure message, so that the same draws can be repeated.
    SCOPED_TRACE(testing::UnitTest::GetInstance()->random_seed());
    const auto adverts = Start();
    for (int i = 0; i < 1500; ++i) {
        // A new temper for the network every 50 turns, 30 in all. `Answer` is listed twice to come
        // up half of the time.
        if (i % 50 == 0) {
            MediationClient::SetBehaviour(
                random.Pick(std::array{Behaviour::Answer, Behaviour::Answer, Behaviour::Fail, Behaviour::StaySilent}));
            MediationClient::SetScript({.seed = static_cast<std::uint64_t>(i),
                                        .noFill = random.Double(),
                                        .displayFailure = random.Double(0, 0.5),
                                        .expiresAfter = random.Double(1, 500),
                                        .losesHidden = random.Double() < 0.3});
        }
        switch (random.Integer(0, 6)) {
            case 0:
            case 1:
                ReportAnything();
                break;
            case 2:
                // Not guarded by `CanShow`, unlike the interstitial below, so shows without a
                // ready advert are covered too.
                adverts->Rewarded().Show("Garage").Forget();
                break;
            case 3:
                if (adverts->Interstitial().CanShow("Garage")) adverts->Interstitial().Show("Garage").Forget();
                break;
            case 4:
                TestAdverts::Close();
                break;
            default:
                // Only this branch moves time, so several reports and shows can fall into one
                // frame.
                Step(random.Pick(std::array{0.0, 0.02, 0.5, 7.0, 40.0}));
        }
    }

    MediationClient::SetBehaviour(Behaviour::Answer);
    AlwaysFill();
    // Gives a show that is still under way time to open, so that the next line can close it.
    Step(10);
    TestAdverts::Close();
    for (auto* format : {&adverts->Rewarded(), &adverts->Interstitial()}) {
        // 150 seconds are more than two of the longest waits of 64, so a unit in the middle of one
        // can still recover.
        for (int second = 0; second < 150 && !format->CanShow("Garage"); ++second)
            Step(1);
        ASSERT_TRUE(format->CanShow("Garage"));
    }
    const auto show = adverts->Rewarded().Show("Garage");
    Watch();
    ASSERT_TRUE(show.IsCompleted());
    EXPECT_TRUE(show.Result());
    // The whole entry has to match, so a request for "runknown" or "iunknown" from the stray
    // reports would fail here.
    EXPECT_THAT(Loads(), Each(testing::MatchesRegex("[ri][abcp] .*")));
}

INSTANTIATE_TEST_SUITE_P(Modes, UnrulyNetworkTest, testing::Values("sequentially", "parallel", "general_pool"),
                         [](const auto& mode) { return std::string(mode.param); });
