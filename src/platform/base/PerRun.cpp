/*
 * Keeps a stack of functions that end a run's objects, last in, first out.
 */
#include "platform/base/PerRun.h"

#include <vector>

namespace Platform {
namespace {

std::vector<std::function<void()>>& Ends() {
    static std::vector<std::function<void()>> ends;
    return ends;
}

}  // namespace

void EndRun() {
    while (!Ends().empty()) {
        // Taken off before it is called, as `end` may itself add to the list.
        const std::function<void()> end = std::move(Ends().back());
        Ends().pop_back();
        end();
    }
}

void Detail::AtEndOfRun(std::function<void()> end) {
    Ends().push_back(std::move(end));
}

}  // namespace Platform
