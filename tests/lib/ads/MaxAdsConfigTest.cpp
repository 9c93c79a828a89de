/*
 * Parses small JSON documents and checks what the configuration makes of them: the order of units
 * in a waterfall, the units that a ladder probes, and the values used when members are missing,
 * zero, misspelled or null. `Names` turns a list of units into one string, so that each
 * expectation fits on a line.
 */
#include "tests/support/AdsTest.h"

using namespace Velloria::Ads::Max;

namespace {

// The floor follows the name without its fraction and is left out if there is none: "a7 b ".
std::string Names(const MaxWaterfallConfig::Units& units) {
    std::string names;
    for (const MaxAdUnitConfig& unit : units)
        names += unit.name + (unit.bidFloor ? std::to_string(static_cast<int>(*unit.bidFloor)) : "") + " ";
    return names;
}

// The unit x has no id and so never turns up in a result, even when an order names it.
constexpr const char* Units = R"("ad_units": [{"name": "p", "id_android": "p", "is_postbid": true},)"
                              R"({"name": "a", "id_android": "a", "bid_floor": 7}, {"name": "x"},)"
                              R"({"name": "b", "id_android": "b"}, {"name": "c", "id_android": "c"}])";

}  // namespace

TEST(MaxAdsConfigTest, FindsTheUnitsToLoad) {
    struct Case {
        const char* members;
        const char* steps;
        const char* probes;
    };
    // Post-bid p is a step of the waterfall but never a probe. A `parallel_count` of 0 acts like a
    // missing one and gives two probes. `load_order` may repeat a unit, and a waterfall takes
    // precedence over it; its steps use their own floor, 9, or else the unit's, 7.
    for (
        const Case& each : std::vector<Case>{
            {"", "p a7 b c ", "a7 b "},
            {R"(, "mode": "PARALLEL", "parallel_count": 0)", "p a7 b c ", "a7 b "},
            {R"(, "parallel_count": 3)", "p a7 b c ", "a7 b c "},
            {R"(, "load_order": ["b", "x", "a", "b"])", "b a7 b ", "a7 b "},
            {R"(, "load_order": ["b"], "waterfall": [{"unit": "a", "bid_floor": 9}, {"unit": "x"}, {}, {"unit": "a"}])",
             "a9 a7 ", "a7 b "}}) {
        SCOPED_TRACE(each.members);
        const MaxAdsConfig config = AdsTest::Parse(std::string(R"({"rewarded": {)") + Units + each.members + "}}");
        EXPECT_EQ(Names(config.rewarded->ResolveWaterfallSteps()), each.steps);
        EXPECT_EQ(Names(config.rewarded->ResolveLadderProbeUnits()), each.probes);
    }
}

TEST(MaxAdsConfigTest, APostBidUnitAloneServesACascadeOnly) {
    // Left open, so that each line below can add a mode or close it. The parallel mode needs
    // probes, and a post-bid unit is none.
    const std::string unit = R"({"rewarded": {"ad_units": [{"id_android": "p", "is_postbid": true}])";
    EXPECT_TRUE(AdsTest::Parse(unit + "}}").HasAnyAdUnits());
    EXPECT_FALSE(AdsTest::Parse(unit + R"(, "mode": "parallel"}})").HasAnyAdUnits());
}

TEST(MaxAdsConfigTest, MissingAndZeroMembersKeepTheirDefaults) {
    const MaxAdsConfig config = AdsTest::Parse(
        R"({"rewarded": {"postbid_multiplier": 0, "retry": {"max_delay_seconds": 0}, "mode": "sequentialy"}})");
    // Zero counts as missing for these two, and an unknown mode falls back to "sequentially".
    EXPECT_EQ(config.rewarded->postbidMultiplier, 1000);
    EXPECT_EQ(config.rewarded->retry.maxDelaySeconds, 64);
    EXPECT_EQ(config.rewarded->EffectiveLoadDelaySeconds(), 0.5);
    EXPECT_EQ(config.rewarded->EffectiveMode(), "sequentially");
    EXPECT_EQ(config.experiment, "default");
}

// One of them cost the whole document.
TEST(MaxAdsConfigTest, NullsInTheListsAreSkipped) {
    const std::string units =
        R"("ad_units": [null, {"name": "a", "id_android": "a"}, {"name": "b", "id_android": "b"}])";
    for (const char* order : {R"("load_order": ["b", null])", R"("waterfall": [null, {"unit": "b"}])"}) {
        const MaxAdsConfig config = AdsTest::Parse(R"({"rewarded": {)" + units + ", " + order + "}}");
        EXPECT_EQ(Names(config.rewarded->ResolveWaterfallSteps()), "b ");
        // Neither list changes the probes, which follow the order of `ad_units`.
        EXPECT_EQ(Names(config.rewarded->ResolveLadderProbeUnits()), "a b ");
    }
}
