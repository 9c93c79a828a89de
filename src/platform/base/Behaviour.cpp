/*
 * Gives a task that is settled by a step posted to the main thread, with success or the error; for
 * `StaySilent` nothing is posted and it stays pending.
 */
#include "platform/base/Behaviour.h"

#include "engine/tasks/MainThread.h"

namespace Platform {

Task<> Respond(Behaviour behaviour, std::string error) {
    const TaskSource<> source;
    if (behaviour != Behaviour::StaySilent) {
        MainThread::Post([source, behaviour, error = std::move(error)] {
            if (behaviour == Behaviour::Fail) {
                source.TrySetError(error);
            } else {
                source.TrySetResult();
            }
        });
    }
    return source.Task();
}

}  // namespace Platform
