#include "engine/tasks/Delay.h"

#include <map>

#include "engine/time/Clock.h"

namespace Engine {
namespace {

/// Its subscription to the token ends with it.
struct WaitingDelay : Subscriber {
    TaskSource<> source;
};

/// By the second at which they end; equal ones keep their order.
std::multimap<double, std::shared_ptr<WaitingDelay>>& Waiting() {
    static std::multimap<double, std::shared_ptr<WaitingDelay>> waiting;
    return waiting;
}

}  // namespace

Task<> Delay(TimeSpan span, CancellationToken token) {
    const auto delay = std::make_shared<WaitingDelay>();
    Task<> task = delay->source.Task();
    if (token.IsCancelled()) {
        delay->source.TrySetCancelled();
        return task;
    }
    token.OnCancelled(delay.get(), [source = delay->source] { source.TrySetCancelled(); });
    Waiting().emplace(Clock::RealTime() + span.TotalSeconds(), delay);
    return task;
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
        const std::shared_ptr<WaitingDelay> due = waiting.extract(waiting.begin()).mapped();
        due->source.TrySetResult();
    }
}

void Delays::Clear() {
    const auto dropped = std::exchange(Waiting(), {});
}

}  // namespace Engine
