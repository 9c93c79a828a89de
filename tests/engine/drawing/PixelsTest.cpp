#include <gtest/gtest.h>
#include <random>

#include "engine/drawing/Pixels.h"

using namespace Engine;

namespace {

TEST(Pixels, RowsComeOutAsPixelByPixel) {
    constexpr int Count = 203;
    std::mt19937 random(1);
    const auto any = [&] {
        std::vector<std::uint32_t> row(2 * Count + 2);
        for (std::uint32_t& pixel : row)
            pixel = Pixels::Times(static_cast<std::uint32_t>(random()) | 0xFF000000u, random() % 4 * 85);
        return row;
    };
    const std::vector<std::uint32_t> below = any();
    const std::vector<std::uint32_t> above = any();
    for (const std::uint32_t alpha : {0u, 77u, 255u}) {
        std::vector<std::uint32_t> blended = below, faded = below, mixed = below;
        Pixels::BlendRow(blended.data(), above.data(), Count, alpha);
        Pixels::FadeRow(faded.data(), above.data(), Count, alpha);
        Pixels::MixRows(mixed.data(), below.data(), above.data(), Count, alpha);
        for (int i = 0; i < Count; ++i) {
            ASSERT_EQ(blended[i], Pixels::Over(below[i], Pixels::Times(above[i], alpha)));
            ASSERT_EQ(faded[i], Pixels::Times(above[i], alpha));
            ASSERT_EQ(mixed[i], Pixels::Between(below[i], above[i], alpha));
        }
    }
    for (const std::uint32_t step : {20'000u, 60'000u, 70'000u, 85'000u, 130'000u}) {
        std::vector<std::uint32_t> row(Count);
        Pixels::StretchRow(row.data(), above.data(), Count, 12'345, step);
        for (std::uint32_t i = 0, place = 12'345; i < Count; ++i, place += step)
            ASSERT_EQ(row[i], Pixels::Between(above[place >> 16], above[(place >> 16) + 1], place >> 8 & 0xFF));
    }
}

}  // namespace
