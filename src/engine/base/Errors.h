#pragma once

#include <string_view>

namespace Engine {

/// Inside a `catch`: logs "<who> failed: <what the error says>".
void LogCaughtError(std::string_view who);

/// Runs somebody else's code, whose error must cost only itself: it is logged, and the result is false.
template <class Work>
bool RunGuarded(std::string_view who, Work&& work) {
    try {
        work();
        return true;
    } catch (...) {
        LogCaughtError(who);
        return false;
    }
}

/// From now on an error that nobody catches, and a crash, are logged before they end the process.
void LogFatalErrors();

}  // namespace Engine
