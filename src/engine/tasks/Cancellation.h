#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/tasks/Task.h"

namespace Engine {

/// Asks whether the work it was given to is still wanted. A default token is never cancelled.
class CancellationToken {
public:
    bool IsCancelled() const { return _state && _state->cancelled; }
    void ThrowIfCancelled() const {
        if (IsCancelled()) throw TaskCancelled();
    }
    /// Runs `function` when the token is cancelled, at once if it already is.
    void OnCancelled(const Subscriber* owner, std::function<void()> function) const {
        if (IsCancelled()) return function();
        if (_state) _state->raised.Subscribe(owner, std::move(function));
    }

private:
    friend class CancellationSource;
    struct State {
        bool cancelled = false;
        Event<> raised;
    };
    std::shared_ptr<State> _state;
};

class CancellationSource {
public:
    CancellationSource() { _token._state = std::make_shared<CancellationToken::State>(); }

    const CancellationToken& Token() const { return _token; }
    bool IsCancelled() const { return _token.IsCancelled(); }
    void Cancel() const {
        if (IsCancelled()) return;
        const auto state = _token._state;
        state->cancelled = true;
        state->raised.Raise();
        state->raised.Clear();
    }

private:
    CancellationToken _token;
};

}  // namespace Engine
