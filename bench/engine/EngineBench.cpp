// What the engine's mechanisms cost by themselves.

#include <benchmark/benchmark.h>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"

using namespace Engine;

namespace {

// The sum gives the handler a visible effect, so the calls cannot be optimised away.
struct Listener : Subscriber {
    void Note(int value) { sum += value; }
    long sum = 0;
};

void RaiseEventWith100Subscribers(benchmark::State& state) {
    // The vector has its full size before anyone subscribes: the event is given the addresses of
    // its elements, and growing later would move them.
    std::vector<Listener> listeners(100);
    Event<int> event;
    for (Listener& listener : listeners)
        event.Subscribe(&listener, &Listener::Note);
    for (auto _ : state)
        event.Raise(1);
    benchmark::DoNotOptimize(listeners.back().sum);
}
BENCHMARK(RaiseEventWith100Subscribers);

// Ends as soon as it runs, which leaves only the cost of the start and the finish.
Routine RunOnce() {
    co_return;
}

void StartAndFinishARoutine(benchmark::State& state) {
    Component& owner = Scenes::AddRoot("owner").Add<Component>();
    for (auto _ : state)
        owner.StartRoutine(RunOnce());
    FrameLoop::Shutdown();
}
BENCHMARK(StartAndFinishARoutine);

/// A screen's worth of objects; one in ten has something to do in each frame.
struct Busy : Component {
    void OnFrame() override { benchmark::DoNotOptimize(++frames); }
    long frames = 0;
};

void StepWith2000Objects(benchmark::State& state) {
    SceneObject& root = Scenes::AddRoot("root");
    // Each of the 200 groups has nine parts, which makes 200 * 10 = 2000 objects below the root;
    // only the group itself carries a Busy.
    for (int i = 0; i < 200; ++i) {
        SceneObject& group = root.AddChild("group");
        group.Add<Busy>();
        for (int j = 0; j < 9; ++j)
            group.AddChild("part").Add<Component>();
    }
    for (auto _ : state)
        FrameLoop::Step();
    FrameLoop::Shutdown();
}
BENCHMARK(StepWith2000Objects)->Unit(benchmark::kMicrosecond);

}  // namespace
