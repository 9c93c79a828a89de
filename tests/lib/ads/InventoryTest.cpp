#include "tests/support/AdsTest.h"

using namespace Engine;
using namespace Velloria::Ads;
using Platform::Behaviour;
using Platform::MediationClient;
using testing::ElementsAre;
using testing::ElementsAreArray;

class InventoryTest : public AdsTest {
public:
    /// Rewarded adverts of the units a and b, and more members of the format.
    static Max::MaxAdsConfig Units(const std::string& members) {
        return Parse(R"({"extra_parameter_key": "bid_floor", "rewarded": {"load_delay_seconds": 0.5, "ad_units": [)"
                     R"({"name": "a", "id_android": "a"}, {"name": "b", "id_android": "b"})" +
                     members + "}}");
    }
    void Pass(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.1)
            Step(0.1);
    }
};

TEST_F(InventoryTest, EachModeAsksForLessAfterEveryNoFill) {
    struct Case {
        const char* members;
        std::vector<std::string> loads;
    };
    const std::vector<Case> cases = {
        {R"(], "waterfall": [{"unit": "a", "bid_floor": 10}, {"unit": "b", "bid_floor": 5}, {"unit": "a"}])",
         {"a 10.0", "b 5.0", "a 10.0"}},
        {R"(], "mode": "Parallel", "bid_floors": [10, 0, 5])",
         {"a 10.0", "b 10.0", "a 5.0", "b 5.0", "a 0.0", "b 0.0"}},
        {R"(], "mode": "general_pool", "bid_floors": [10, 5, 2])", {"a 10.0", "b 5.0", "a 2.0", "b 0.0", "a 0.0"}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.members);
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
        double last = -100;
        MediationClient::Reports(AdFormat::Rewarded).LoadFailed.Subscribe([&](const auto&) {
            if (Clock::RealTime() - last > 6) passes.push_back(Clock::RealTime() - last);
            last = Clock::RealTime();
        });
        const auto adverts = StartAdverts(Units(std::string(R"(], "mode": ")") + mode + "\""));
        Pass(400);
        // What an answer takes comes on top; the first waits are shorter than a pass.
        ASSERT_GE(passes.size(), 5u);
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
        MediationClient::Reports(AdFormat::Rewarded).Loaded.Subscribe([](const auto&) { NeverFill(); });
        const auto adverts =
            StartAdverts(Units(R"(, {"name": "p", "id_android": "p", "is_postbid": true}], "mode": ")" +
                               std::string(mode) + R"(", "postbid_multiplier": 10000, "postbid_step": 4000)"));
        Pass(120);
        std::vector<double> floors;
        const std::vector<std::string> loads = Loads();
        for (std::size_t i = before; i < loads.size(); ++i) {
            if (loads[i].starts_with("p ")) floors.push_back(std::stod(loads[i].substr(2)));
        }
        ASSERT_GE(floors.size(), 4u);
        EXPECT_LT(floors.size(), 12u);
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
        MediationClient::SetBehaviour(Behaviour::Fail);
        ExpectLog("Exception during loading unit a");
        ExpectLog("Exception during loading unit b");
        const auto adverts = StartAdverts(Units(std::string(R"(], "mode": ")") + mode + "\""));
        Pass(1);
        MediationClient::SetBehaviour(Behaviour::Answer);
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
    MediationClient::Reports(AdFormat::Rewarded).RevenuePaid.Subscribe([&](const auto& advert) {
        price = advert.revenue;
    });
    adverts->Rewarded().Show("Placement").Forget();
    Watch();
    Pass(1);
    const std::string last = Loads().back();
    EXPECT_NEAR(std::stod(last.substr(2)), price * 500, price);
}
