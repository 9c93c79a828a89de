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
    [](Task<T> awaited, TaskSource<T> result) -> Task<> {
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
    }(std::move(task), first)
                                                     .Forget();
    [](TimeSpan span, TaskSource<T> result) -> Task<> {
        co_await Delay(span);
        result.TrySetError("no answer in time");
    }(limit, first)
                                                   .Forget();
    return first.Task();
}

}  // namespace Korvane::Services
