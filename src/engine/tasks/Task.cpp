#include "engine/tasks/Task.h"

#include "engine/base/Log.h"

namespace Engine {
namespace Detail {

TaskState::~TaskState() {
    if (!_error || _seen) return;
    try {
        std::rethrow_exception(_error);
    } catch (const TaskCancelled&) {
    } catch (const std::exception& error) {
        Log::Error(std::string("A task failed: ") + error.what());
    } catch (...) {
        Log::Error("A task failed");
    }
}

void TaskState::Complete(std::exception_ptr error) {
    _error = std::move(error);
    _completed = true;
    std::vector<Continuation> waiting;
    waiting.swap(_waiting);
    for (Continuation& each : waiting)
        each.Resume();
}

}  // namespace Detail

Task<> WhenAll(std::vector<Task<>> tasks) {
    std::exception_ptr first;
    for (const Task<>& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!first) first = std::current_exception();
        }
    }
    if (first) std::rethrow_exception(first);
}

}  // namespace Engine
