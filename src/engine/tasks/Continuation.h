#pragma once

#include <coroutine>
#include <type_traits>
#include <utility>

#include "engine/base/Subscriber.h"

namespace Engine {

/// Base of the promises: remembers the object whose member function the coroutine is (or its first argument), if that
/// is a `Subscriber`. When the object has died, the coroutine is dropped instead of resumed.
struct OwnedPromise {
    OwnedPromise() = default;
    template <class First, class... Rest>
    explicit OwnedPromise(const First& first, const Rest&...) {
        if constexpr (std::is_base_of_v<Subscriber, First>) {
            life = first.GetLife();
            isOwned = true;
        }
    }

    Life life;
    bool isOwned = false;
};

/// A suspended coroutine. Whoever holds it decides: `Resume` it once, or let go of it, which ends it where it stands.
class Continuation {
public:
    Continuation() = default;
    template <class Promise>
    explicit Continuation(std::coroutine_handle<Promise> coroutine) : _coroutine(coroutine) {
        if constexpr (std::is_base_of_v<OwnedPromise, Promise>) {
            const OwnedPromise& promise = coroutine.promise();
            _life = promise.life;
            _isOwned = promise.isOwned;
        }
    }
    Continuation(Continuation&& other) noexcept
        : _coroutine(std::exchange(other._coroutine, {})),
          _life(std::move(other._life)),
          _isOwned(std::exchange(other._isOwned, false)) {}
    Continuation& operator=(Continuation&& other) noexcept {
        std::swap(_coroutine, other._coroutine);
        std::swap(_life, other._life);
        std::swap(_isOwned, other._isOwned);
        return *this;
    }
    ~Continuation() { Drop(); }

    void Resume() {
        if (_isOwned && _life.HasEnded()) return Drop();
        if (const std::coroutine_handle<> coroutine = std::exchange(_coroutine, {})) coroutine.resume();
    }

private:
    void Drop() {
        if (const std::coroutine_handle<> coroutine = std::exchange(_coroutine, {})) coroutine.destroy();
    }

    std::coroutine_handle<> _coroutine;
    Life _life;
    bool _isOwned = false;
};

}  // namespace Engine
