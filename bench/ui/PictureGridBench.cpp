// A grid of all collection pictures is scrolled from end to end at 120 frames a second, each picture new to the game,
// without a GPU. To reach: no frame over 8 ms, and under 100 MB.

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sys/resource.h>
#include <thread>

#include "ListOnScreen.h"
#include "engine/ui/Label.h"
#include "engine/ui/PictureCard.h"

using namespace Engine;

namespace {

constexpr const char* Layout = R"xml(
<screen>
    <list id="list" grow="1" padding="24 48" gap="24" columns="2">
        <template id="tile">
            <column gap="12">
                <picture-card id="picture" aspect="1" share="0.8"/>
                <label id="name" style="strong name"/>
            </column>
        </template>
    </list>
</screen>)xml";

struct Collections : Subscriber, ListSource {
    std::vector<std::string> names;
    // When off, GetPicture gives an empty name for every row, so the list can't learn from it
    // which pictures come next. The benchmark's argument "ahead" sets it.
    bool tellsPictures = true;

    Collections() {
        // The paths are relative to the working directory. The keys of a table come in sorted
        // order, as the JSON library keeps them, and the tables follow one another as listed here.
        for (const std::string table : {"coins", "paintings", "stamps", "jewelry", "unique-items", "nfts"}) {
            const auto entries = nlohmann::json::parse(std::ifstream("assets/pictures/" + table + ".json"));
            for (const auto& entry : entries.items())
                names.push_back(entry.key());
        }
    }
    int GetItemCount() override { return static_cast<int>(names.size()); }
    std::string GetPicture(int index) override { return tellsPictures ? names[index] : ""; }
    void SetCell(SceneObject& cell, int index) override {
        cell.Find("picture")->Get<PictureCard>()->Set(names[index], names[index]);
        cell.Find("name")->Get<Label>()->SetText(names[index]);
    }
};

/// Of the main thread alone, so that other programs don't count.
double ProcessorMilliseconds() {
    timespec time{};
    // Time in which the thread sleeps or waits is not counted.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    // Seconds and nanoseconds both become milliseconds: 2 s and 5,000,000 ns give 2,005.
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

void ScrollAllCollections(benchmark::State& state) {
    Collections collections;
    collections.tellsPictures = state.range(1) != 0;
    ListOnScreen screen(Layout, collections);
    std::vector<double> frames;
    for (auto _ : state) {
        // The last item has a cell once the end is reached. A second iteration would find it at
        // once and scroll nothing, hence the single iteration below.
        while (!screen.list.FindCell(collections.GetItemCount() - 1)) {
            // Sleeps for what is left of a 120th of a second, so that other threads get the real
            // time they would have in play. After a frame of 3 ms that is 5,333 µs; after one
            // longer than 8.333 ms the number is negative and the sleep ends at once. The first
            // frame comes after 100 ms.
            std::this_thread::sleep_for(
                std::chrono::microseconds(frames.empty() ? 100'000 : static_cast<long>(8333 - frames.back() * 1000)));
            const double start = ProcessorMilliseconds();
            screen.ScrollBy(static_cast<float>(state.range(0)));
            frames.push_back(ProcessorMilliseconds() - start);
        }
    }
    // The three figures below read the sorted order: the count past a limit, the middle and the
    // last.
    std::ranges::sort(frames);
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    state.counters["frames"] = static_cast<double>(frames.size());
    // A frame of exactly 8 ms is not counted as over.
    state.counters["over_8ms"] = static_cast<double>(frames.end() - std::ranges::upper_bound(frames, 8.0));
    state.counters["median_ms"] = frames[frames.size() / 2];
    state.counters["worst_ms"] = frames.back();
    // On Linux ru_maxrss is in kilobytes. It is the peak of the whole process, so a later run
    // can't report less than an earlier one.
    state.counters["peak_MB"] = static_cast<double>(usage.ru_maxrss) / 1024;
}
BENCHMARK(ScrollAllCollections)
    ->ArgNames({"speed", "ahead"})
    ->Args({100, 1})
    ->Args({100, 0})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
