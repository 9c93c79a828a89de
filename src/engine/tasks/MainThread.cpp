#include "engine/tasks/MainThread.h"

#include <cassert>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"

namespace Engine {
namespace {

struct State {
    std::mutex lock;
    std::vector<std::function<void()>> posted;
    std::thread::id thread = std::this_thread::get_id();
};

State& Shared() {
    static State state;
    return state;
}

// The thread that starts the program is the main thread.
[[maybe_unused]] const State& atStart = Shared();

}  // namespace

void MainThread::Post(std::function<void()> work) {
    State& state = Shared();
    const std::lock_guard guard(state.lock);
    state.posted.push_back(std::move(work));
}

bool MainThread::IsCurrent() {
    return Shared().thread == std::this_thread::get_id();
}

void MainThread::Require(std::string_view what) {
    if (IsCurrent()) return;
    Log::Error(std::string(what) + " on a thread of its own: hand it over with MainThread::Post");
    assert(IsCurrent());
}

void MainThread::Claim() {
    Shared().thread = std::this_thread::get_id();
}

void MainThread::RunPosted() {
    State& state = Shared();
    std::vector<std::function<void()>> work;
    {
        const std::lock_guard guard(state.lock);
        work.swap(state.posted);
    }
    for (auto& each : work)
        RunGuarded("Posted work", each);
}

void MainThread::Clear() {
    State& state = Shared();
    std::vector<std::function<void()>> dropped;
    const std::lock_guard guard(state.lock);
    dropped.swap(state.posted);
}

}  // namespace Engine
