#pragma once

#include <functional>
#include <type_traits>

#include "engine/tasks/MainThread.h"
#include "engine/tasks/Task.h"

namespace Engine {

/// A few threads for slow work that touches no game object: packing, downloading, drawing pictures.
class Workers {
public:
    static void Start(std::function<void()> work);
    /// For the end of the app: waits until everything that was started has run, while `IsCancelled` tells it to give
    /// up.
    static void Cancel();
    /// Asked, on any thread, by work that may take long.
    static bool IsCancelled();
};

/// Runs `work` on a worker thread; its result (or error) arrives on the main thread.
template <class Work, class T = std::invoke_result_t<Work>>
Task<T> RunOnWorker(Work work) {
    // The source stays on the main thread: only the posted function touches it.
    auto source = std::make_shared<TaskSource<T>>();
    Task<T> task = source->Task();
    Workers::Start([work = std::move(work), source = std::move(source)]() mutable {
        std::function<void()> finish;
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                finish = [source] { source->TrySetResult(); };
            } else {
                auto result = std::make_shared<T>(work());
                finish = [source, result] { source->TrySetResult(std::move(*result)); };
            }
        } catch (...) {
            finish = [source, error = std::current_exception()] { source->TrySetError(error); };
        }
        source.reset();
        MainThread::Post(std::move(finish));
    });
    return task;
}

}  // namespace Engine
