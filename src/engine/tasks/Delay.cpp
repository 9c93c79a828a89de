#include "engine/tasks/Delay.h"

#include <map>

#include "engine/time/Clock.h"

namespace Engine {
namespace {

/// By the second at which they end; equal ones keep their order.
std::multimap<double, TaskSource<>>& Waiting() {
    static std::multimap<double, TaskSource<>> waiting;
    return waiting;
}

}  // namespace

Task<> Delay(TimeSpan span, CancellationToken token) {
    const TaskSource<> source;
    if (token.IsCancelled()) {
        source.TrySetCancelled();
        return source.Task();
    }
    token.OnCancelled(nullptr, [source] { source.TrySetCancelled(); });
    Waiting().emplace(Clock::RealTime() + span.TotalSeconds(), source);
    return source.Task();
}

Task<> Delay(int milliseconds, CancellationToken token) {
    return Delay(TimeSpan::FromMilliseconds(milliseconds), std::move(token));
}

Task<> NextUpdate() {
    const TaskSource<> source;
    MainThread::Post([source] { source.TrySetResult(); });
    return source.Task();
}

void Delays::Run() {
    auto& waiting = Waiting();
    const double now = Clock::RealTime();
    while (!waiting.empty() && Clock::HasCome(waiting.begin()->first, now)) {
        const TaskSource<> due = waiting.extract(waiting.begin()).mapped();
        due.TrySetResult();
    }
}

void Delays::Clear() {
    const auto dropped = std::exchange(Waiting(), {});
}

}  // namespace Engine
