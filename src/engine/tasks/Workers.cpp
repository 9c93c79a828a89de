#include "engine/tasks/Workers.h"

#include <SDL_thread.h>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Errors.h"

namespace Engine {
namespace {

class Pool {
public:
    ~Pool() {
        {
            const std::lock_guard guard(_lock);
            _ending = true;
        }
        _changed.notify_all();
        for (std::thread& thread : _threads)
            thread.join();
    }

    void Start(std::function<void()> work) {
        const std::lock_guard guard(_lock);
        _waiting.push_back(std::move(work));
        if (_idle == 0 && _threads.size() < MaxThreads) {
            _threads.emplace_back([this] {
                Serve();
                // SDL keeps the last error of each thread, and frees it by itself only for threads of its own.
                SDL_TLSCleanup();
            });
        }
        _changed.notify_all();
    }

    void Finish() {
        std::unique_lock guard(_lock);
        _changed.wait(guard, [this] { return _waiting.empty() && _running == 0; });
    }

private:
    static constexpr std::size_t MaxThreads = 4;

    void Serve() {
        std::unique_lock guard(_lock);
        while (true) {
            ++_idle;
            _changed.wait(guard, [this] { return _ending || !_waiting.empty(); });
            --_idle;
            if (_waiting.empty()) return;
            std::function<void()> work = std::move(_waiting.front());
            _waiting.pop_front();
            ++_running;
            guard.unlock();
            RunGuarded("A worker", work);
            work = nullptr;
            guard.lock();
            --_running;
            _changed.notify_all();
        }
    }

    std::mutex _lock;
    std::condition_variable _changed;
    std::deque<std::function<void()>> _waiting;
    std::vector<std::thread> _threads;
    std::size_t _idle = 0;
    std::size_t _running = 0;
    bool _ending = false;
};

std::atomic<bool> isCancelled = false;

Pool& SharedPool() {
    static Pool pool;
    return pool;
}

}  // namespace

void Workers::Start(std::function<void()> work) {
    SharedPool().Start(std::move(work));
}

void Workers::Cancel() {
    isCancelled = true;
    SharedPool().Finish();
    isCancelled = false;
}
bool Workers::IsCancelled() {
    return isCancelled;
}

}  // namespace Engine
