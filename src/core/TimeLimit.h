#pragma once

#include <string>

#include "engine/base/Names.h"
#include "engine/tasks/Delay.h"
#include "engine/tasks/Task.h"

namespace Korvane::Services {

/// The task's result or error; a failure when neither comes within `limit` of real time. For what others answer: the
/// game never waits for them without end.
template <class T>
Task<T> WithTimeLimit(Task<T> task, TimeSpan limit) {
    const TaskSource<T> first;
    const CancellationSource answered;
    [](Task<T> awaited, TaskSource<T> result, CancellationSource done) -> Task<> {
        try {
            if constexpr (std::is_void_v<T>) {
                co_await awaited;
                result.TrySetResult();
            } else {
                result.TrySetResult(co_await awaited);
            }
        } catch (...) {
            result.TrySetError(std::current_exception());
        }
        done.Cancel();
    }(std::move(task), first, answered)
                                                                              .Forget();
    [](TimeSpan span, TaskSource<T> result, CancellationToken done) -> Task<> {
        try {
            co_await Delay(span, done);
            result.TrySetError("no answer in time");
        } catch (const TaskCancelled&) {
        }
    }(limit, first, answered.Token())
                                                                           .Forget();
    return first.Task();
}

}  // namespace Korvane::Services
