#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/tasks/Continuation.h"

namespace Engine {

/// What awaiting a cancelled task throws. Nobody awaiting it is no error.
class TaskCancelled : public std::runtime_error {
public:
    TaskCancelled() : std::runtime_error("the task was cancelled") {}
};

namespace Detail {

/// What a task and those who await it share.
class TaskState {
public:
    TaskState() = default;
    TaskState(const TaskState&) = delete;
    TaskState& operator=(const TaskState&) = delete;
    /// Logs an error that nobody has seen.
    ~TaskState();

    bool IsCompleted() const { return _completed; }
    bool IsFailed() const { return _error != nullptr; }
    void Wait(Continuation waiting) {
        if (!_abandoned) _waiting.push_back(std::move(waiting));
    }
    /// Marks the task as completed and resumes all who wait, in order.
    void Complete(std::exception_ptr error = nullptr);
    /// Nobody will complete the task any more: ends those who wait for it.
    void Abandon() {
        _abandoned = true;
        std::vector<Continuation>().swap(_waiting);
    }
    void ThrowIfFailed() {
        _seen = true;
        if (_error) std::rethrow_exception(_error);
    }

private:
    std::vector<Continuation> _waiting;
    std::exception_ptr _error;
    bool _completed = false;
    bool _seen = false;
    bool _abandoned = false;
};

template <class T>
class TaskValue : public TaskState {
public:
    void Store(T value) { _value.emplace(std::move(value)); }
    T Take() {
        ThrowIfFailed();
        if constexpr (std::is_copy_constructible_v<T>) {
            return *_value;
        } else {
            return std::move(*_value);
        }
    }

private:
    std::optional<T> _value;
};

template <>
class TaskValue<void> : public TaskState {
public:
    void Take() { ThrowIfFailed(); }
};

template <class T>
struct TaskAwaiter {
    std::shared_ptr<TaskValue<T>> state;

    bool await_ready() const { return state->IsCompleted(); }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> waiting) const {
        // The coroutine may end inside Wait and take this awaiter along.
        const auto kept = state;
        kept->Wait(Continuation(waiting));
    }
    T await_resume() const { return state->Take(); }
};

template <class T>
class TaskPromise;

}  // namespace Detail

/// A coroutine that starts at once and hands its result to everybody who awaits it. It resumes on the main thread.
///
/// An error goes to whoever awaits the task; one that nobody awaits is logged. If the coroutine is a member function of
/// a `Subscriber`, it ends silently where it waits once that object has died, and so does everything that awaits it.
/// Arguments are taken by value; a lambda coroutine captures nothing.
///
/// Name a task before you await it when one of its arguments is a lambda or stands in braces: in `co_await Ask({…})`
/// GCC 12 destroys them twice.
template <class T = void>
class [[nodiscard]] Task {
public:
    using promise_type = Detail::TaskPromise<T>;

    /// A task that is already complete.
    template <class... Value>
    static Task Completed(Value&&... value) {
        auto state = std::make_shared<Detail::TaskValue<T>>();
        if constexpr (!std::is_void_v<T>) state->Store(T(std::forward<Value>(value)...));
        state->Complete();
        return Task(std::move(state));
    }

    bool IsCompleted() const { return _state->IsCompleted(); }
    bool IsFailed() const { return _state->IsFailed(); }
    /// The result of a completed task; throws its error.
    T Result() const { return _state->Take(); }
    /// Says that nobody waits for this task.
    void Forget() const {}

    Detail::TaskAwaiter<T> operator co_await() const { return {_state}; }

private:
    template <class>
    friend class Detail::TaskPromise;
    template <class>
    friend class TaskSource;

    explicit Task(std::shared_ptr<Detail::TaskValue<T>> state) : _state(std::move(state)) {}

    std::shared_ptr<Detail::TaskValue<T>> _state;
};

/// Completes a task from outside, once. When the last copy is gone without having done so, those who wait end silently.
template <class T = void>
class TaskSource {
public:
    TaskSource() : _owner(std::make_shared<Owner>()) {}

    Engine::Task<T> Task() const { return Engine::Task<T>(_owner->state); }
    bool IsCompleted() const { return _owner->state->IsCompleted(); }

    /// False when the task was already completed.
    template <class... Value>
    bool TrySetResult(Value&&... value) const {
        const auto state = _owner->state;
        if (state->IsCompleted()) return false;
        if constexpr (!std::is_void_v<T>) state->Store(T(std::forward<Value>(value)...));
        state->Complete();
        return true;
    }
    bool TrySetError(std::exception_ptr error) const {
        const auto state = _owner->state;
        if (state->IsCompleted()) return false;
        state->Complete(std::move(error));
        return true;
    }
    bool TrySetError(const std::string& message) const {
        return TrySetError(std::make_exception_ptr(std::runtime_error(message)));
    }
    bool TrySetCancelled() const { return TrySetError(std::make_exception_ptr(TaskCancelled())); }

private:
    struct Owner {
        std::shared_ptr<Detail::TaskValue<T>> state = std::make_shared<Detail::TaskValue<T>>();
        ~Owner() {
            if (!state->IsCompleted()) state->Abandon();
        }
    };

    std::shared_ptr<Owner> _owner;
};

/// Completes when all tasks have; fails with the first error in their order.
Task<> WhenAll(std::vector<Task<>> tasks);
template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
    std::vector<T> results;
    for (const Task<T>& task : tasks)
        results.push_back(co_await task);
    co_return results;
}

namespace Detail {

template <class T>
class TaskPromiseBase : public OwnedPromise {
public:
    using OwnedPromise::OwnedPromise;
    ~TaskPromiseBase() {
        if (_state) _state->Abandon();
    }

    std::suspend_never initial_suspend() const noexcept { return {}; }
    auto final_suspend() const noexcept {
        struct Finish {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<TaskPromise<T>> coroutine) const noexcept {
                // The locals of the coroutine are gone before anybody who waits goes on.
                const auto state = std::move(coroutine.promise()._state);
                const std::exception_ptr error = std::move(coroutine.promise()._error);
                coroutine.destroy();
                state->Complete(error);
            }
            void await_resume() const noexcept {}
        };
        return Finish{};
    }
    void unhandled_exception() { _error = std::current_exception(); }

protected:
    std::shared_ptr<TaskValue<T>> _state = std::make_shared<TaskValue<T>>();
    std::exception_ptr _error;
};

template <class T>
class TaskPromise : public TaskPromiseBase<T> {
public:
    using TaskPromiseBase<T>::TaskPromiseBase;
    Task<T> get_return_object() { return Task<T>(this->_state); }
    void return_value(T value) { this->_state->Store(std::move(value)); }
};

template <>
class TaskPromise<void> : public TaskPromiseBase<void> {
public:
    using TaskPromiseBase<void>::TaskPromiseBase;
    Task<void> get_return_object() { return Task<void>(_state); }
    void return_void() const {}
};

}  // namespace Detail
}  // namespace Engine
