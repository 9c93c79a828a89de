#include "engine/base/Random.h"

#include <cmath>
#include <random>

namespace Engine {

RandomGenerator::RandomGenerator(std::uint64_t seed) : _state(seed) {}

// SplitMix64: every seed gives a full-length sequence of its own, and neighbouring seeds give unrelated ones.
std::uint64_t RandomGenerator::Bits() {
    std::uint64_t bits = _state += 0x9E3779B97F4A7C15;
    bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
    return bits ^ (bits >> 31);
}

std::uint64_t RandomGenerator::Below(std::uint64_t end) {
    // Numbers from the incomplete last round would make the first results more likely.
    const std::uint64_t incomplete = -end % end;
    std::uint64_t bits = Bits();
    while (bits < incomplete)
        bits = Bits();
    return bits % end;
}

double RandomGenerator::Double() {
    return static_cast<double>(Bits() >> 11) * 0x1p-53;
}

double RandomGenerator::Double(double lowest, double end) {
    const double value = lowest + (end - lowest) * Double();
    // Rounding can reach the end.
    return lowest < end && value >= end ? std::nextafter(end, lowest) : value;
}

float RandomGenerator::Float(float lowest, float highest) {
    constexpr std::uint64_t Steps = std::uint64_t{1} << 24;
    const double share = static_cast<double>(Below(Steps + 1)) / static_cast<double>(Steps);
    return static_cast<float>(lowest + (static_cast<double>(highest) - lowest) * share);
}

int RandomGenerator::Integer(int lowest, int end) {
    if (end <= lowest) return lowest;
    const std::int64_t width = static_cast<std::int64_t>(end) - lowest;
    return static_cast<int>(lowest + static_cast<std::int64_t>(Below(static_cast<std::uint64_t>(width))));
}

RandomGenerator& Random::Shared() {
    static RandomGenerator shared = [] {
        std::random_device device;
        return RandomGenerator(static_cast<std::uint64_t>(device()) << 32 | device());
    }();
    return shared;
}

}  // namespace Engine
