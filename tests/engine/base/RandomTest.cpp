/*
 * Checks the random numbers for repeatability, range and even spread. The generators have fixed
 * seeds, so the statistical checks give the same result on each run and their tolerances cannot
 * fail by chance.
 */
#include <gmock/gmock.h>
#include <limits>
#include <set>

#include "engine/base/Random.h"

using namespace Engine;

namespace {

TEST(Random, SequenceDependsOnTheSeedAlone) {
    // Saved games rely on these very numbers: they must never change.
    RandomGenerator random(2026);
    std::vector<int> drawn;
    for (int i = 0; i < 6; ++i)
        drawn.push_back(random.Integer(0, 1000));
    EXPECT_THAT(drawn, testing::ElementsAre(51, 301, 734, 186, 241, 619));

    Random::Seed(5);
    const double first = Random::Double();
    Random::Double();
    // Seeding again starts the sequence over, so the next number equals the first one and not the
    // third.
    Random::Seed(5);
    EXPECT_EQ(Random::Double(), first);
}

TEST(Random, IntegersReachBothEndsAndNeverTheUpperLimit) {
    RandomGenerator random(1);
    std::map<int, int> counts;
    // The upper limit is excluded, which leaves -1, 0 and 1 with about 10,000 draws each.
    for (int i = 0; i < 30'000; ++i)
        ++counts[random.Integer(-1, 2)];
    ASSERT_EQ(counts.size(), 3u);
    for (const auto& [value, count] : counts)
        EXPECT_NEAR(count, 10'000, 500) << value;

    // An empty or reversed range gives the lower limit.
    EXPECT_EQ(random.Integer(4, 4), 4);
    EXPECT_EQ(random.Integer(4, 1), 4);
    // The widest range has more values than an int can count.
    EXPECT_LT(random.Integer(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()),
              std::numeric_limits<int>::max());
}

TEST(Random, RealNumbersStayInTheirRange) {
    RandomGenerator random(7);
    double sum = 0;
    for (int i = 0; i < 10'000; ++i) {
        const double value = random.Double(10, 20);
        ASSERT_GE(value, 10);
        ASSERT_LT(value, 20);
        sum += value;
        const float narrow = random.Float(0.1F, 0.3F);
        ASSERT_GE(narrow, 0.1F);
        // Unlike for doubles, the upper limit itself is accepted here.
        ASSERT_LE(narrow, 0.3F);
    }
    EXPECT_NEAR(sum / 10'000, 15, 0.1);
    // Two neighbours: rounding must not reach the end.
    const double next = std::nextafter(1.0, 2.0);
    // No double lies between 1 and its neighbour, so 1 is the only valid result.
    for (int i = 0; i < 100; ++i)
        ASSERT_EQ(random.Double(1, next), 1);
}

TEST(Random, ShuffleReachesEveryOrder) {
    RandomGenerator random(3);
    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 6'000; ++i) {
        std::vector<int> list{1, 2, 3};
        random.Shuffle(list);
        ++orders[list];
    }
    // Three items have six orders, each expected 6,000 / 6 = 1,000 times.
    ASSERT_EQ(orders.size(), 6u);
    for (const auto& [order, count] : orders)
        EXPECT_NEAR(count, 1'000, 150);
}

}  // namespace
