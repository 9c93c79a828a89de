#include "engine/tasks/Delay.h"

#include <map>
#include <vector>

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
    // Taken out first: a delay of no length that begins now ends in the next frame, or a loop of them would never.
    std::vector<std::shared_ptr<WaitingDelay>> due;
    while (!waiting.empty() && Clock::HasCome(waiting.begin()->first, now))
        due.push_back(waiting.extract(waiting.begin()).mapped());
    for (const std::shared_ptr<WaitingDelay>& delay : due)
        delay->source.TrySetResult();
}

void Delays::Clear() {
    const auto dropped = std::exchange(Waiting(), {});
}

}  // namespace Engine
