/*
 * Keeps registered services alive in the order they were added. AddAs fills the place that Get
 * reads, and Clear empties the list from its end.
 */
#include "core/GameServices.h"

#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace Korvane::Services {
namespace {

struct Registered {
    void** place;
    std::shared_ptr<void> owner;
};

std::vector<Registered>& All() {
    static std::vector<Registered> all;
    return all;
}

}  // namespace

void* GameServices::AddAs(void*& place, std::shared_ptr<void> owner, void* service, std::string_view typeName) {
    if (place) {
        Log::Info("Already added service of type " + std::string(typeName));
        return place;
    }
    place = service;
    All().push_back({&place, std::move(owner)});
    return service;
}

void GameServices::Clear() {
    while (!All().empty()) {
        // Holds the owner until the pass ends, so the place is already null if the service is
        // destroyed here.
        const Registered last = std::move(All().back());
        All().pop_back();
        *last.place = nullptr;
    }
}

}  // namespace Korvane::Services
