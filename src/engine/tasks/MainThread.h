#pragma once

#include <functional>
#include <string_view>

namespace Engine {

/// Hands work from any thread to the main thread, where it runs at the start of the next frame, in order.
class MainThread {
public:
    static void Post(std::function<void()> work);

    /// Whether the caller runs on the main thread: the one that started the program, or the last that called `Claim`.
    static bool IsCurrent();
    /// For what only the main thread may do: any other is an error in the log, and stops a build for testing.
    static void Require(std::string_view what);
    static void Claim();

    /// Runs what was posted up to now. Called by the frame loop only.
    static void RunPosted();
    /// Forgets what was posted and did not run yet.
    static void Clear();
};

}  // namespace Engine
