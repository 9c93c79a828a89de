#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/base/Names.h"

namespace Platform {

/// Ends everything that lives for one run of the game, the newest first. The process may then start the next run, as
/// tests and the command-line driver do.
void EndRun();

namespace Detail {
void AtEndOfRun(std::function<void()> end);
}

/// The one object of its kind in a run of the game, made at its first use:
///     static PerRun<State> state;
///     return state.Get();
template <class T>
class PerRun {
public:
    T& Get() {
        if (!_object) Share([] { return std::make_unique<T>(); });
        return *_object;
    }
    /// Made by a function that returns a smart pointer; others may keep it beyond the run.
    template <class Make>
    std::shared_ptr<T> Share(Make make) {
        if (!_object) {
            _object = make();
            Detail::AtEndOfRun([this] { std::exchange(_object, nullptr).reset(); });
        }
        return _object;
    }

private:
    std::shared_ptr<T> _object;
};

}  // namespace Platform
