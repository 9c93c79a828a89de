#pragma once

#include <cassert>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <utility>

namespace Engine {

/// Random numbers whose sequence depends on the seed alone: the same on every device and in every version.
class RandomGenerator {
public:
    explicit RandomGenerator(std::uint64_t seed);

    /// From 0 up to, but without, 1.
    double Double();
    /// From `lowest` up to, but without, `end`.
    double Double(double lowest, double end);
    /// From `lowest` to `highest`, both included.
    float Float(float lowest, float highest);
    /// From `lowest` up to, but without, `end`; `lowest` when nothing lies between them.
    int Integer(int lowest, int end);

    /// An element of a list that is not empty.
    template <class List>
    decltype(auto) Pick(List&& list) {
        assert(std::size(list) > 0);
        return *std::next(std::begin(list), static_cast<std::ptrdiff_t>(Below(std::size(list))));
    }
    /// Puts the list in an order of which every one is equally likely.
    template <class List>
    void Shuffle(List& list) {
        using std::swap;
        for (std::size_t i = std::size(list); i > 1; --i)
            swap(list[i - 1], list[Below(i)]);
    }

private:
    std::uint64_t Bits();
    /// A whole number from 0 up to, but without, `end`, each equally likely; `end` is above 0.
    std::uint64_t Below(std::uint64_t end);

    std::uint64_t _state;
};

/// The game's shared source of random numbers, different in every run unless `Seed` was called. Main thread only.
class Random {
public:
    static void Seed(std::uint64_t seed) { Shared() = RandomGenerator(seed); }

    static double Double() { return Shared().Double(); }
    static double Double(double lowest, double end) { return Shared().Double(lowest, end); }
    static float Float(float lowest, float highest) { return Shared().Float(lowest, highest); }
    static int Integer(int lowest, int end) { return Shared().Integer(lowest, end); }
    template <class List>
    static decltype(auto) Pick(List&& list) {
        return Shared().Pick(std::forward<List>(list));
    }
    template <class List>
    static void Shuffle(List& list) {
        Shared().Shuffle(list);
    }

    static RandomGenerator& Shared();
};

}  // namespace Engine
