#pragma once

#include <memory>
#include <string_view>
#include <type_traits>

#include "engine/base/Names.h"
#include "engine/base/TypeName.h"
#include "engine/tasks/Task.h"

namespace Korvane::Services {

/// A service that lives from its registration to the end of the process.
class IGameService {
public:
    virtual ~IGameService() = default;

    /// Completes when the service is ready for use.
    virtual Task<> Init() = 0;
};

/// The registry through which the game reaches its services, by the exact type under which they were added.
class GameServices {
public:
    /// Stores the service and returns it. When there is one of this type already, that one stays and is returned.
    template <class T>
    static T* Add(std::shared_ptr<T> service) {
        static_assert(std::is_base_of_v<IGameService, T>);
        return static_cast<T*>(AddAs(TypeKey<T>(), service, service.get(), TypeName<T>()));
    }

    /// The service, or null when none was added under exactly this type.
    template <class T>
    static T* Get() {
        return static_cast<T*>(TypeKey<T>());
    }

    /// Lets go of every service, the last one first: the process ends.
    static void Clear();

private:
    /// One place for each type holds its service: a look-up is a single read.
    template <class T>
    static void*& TypeKey() {
        static void* service = nullptr;
        return service;
    }

    static void* AddAs(void*& place, std::shared_ptr<void> owner, void* service, std::string_view typeName);
};

}  // namespace Korvane::Services
