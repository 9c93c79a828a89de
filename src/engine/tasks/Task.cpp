#include "engine/tasks/Task.h"

#include "engine/base/Errors.h"
#include "engine/tasks/MainThread.h"

namespace Engine {
namespace Detail {

TaskState::~TaskState() {
    if (!_error || _seen) return;
    try {
        std::rethrow_exception(_error);
    } catch (const TaskCancelled&) {
    } catch (...) {
        LogCaughtError("A task");
    }
}

void TaskState::Complete(std::exception_ptr error) {
    MainThread::Require("A task was completed");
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
