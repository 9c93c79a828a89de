#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace Engine {

/// The component classes that scenes and layouts name in their files.
class ComponentTypes {
public:
    using Adder = std::function<Component&(SceneObject&)>;

    static void Register(std::string_view name, Adder adder);
    static bool Has(std::string_view name);
    /// Adds a component of the named class; an unknown name is an error.
    static Component& Add(std::string_view name, SceneObject& object);
};

template <class T>
struct RegisteredComponent {
    explicit RegisteredComponent(std::string_view name) {
        ComponentTypes::Register(name, [](SceneObject& object) -> Component& { return object.Add<T>(); });
    }
};

/// In the class's source file: lets files name the class.
#define REGISTER_COMPONENT(Class) static const ::Engine::RegisteredComponent<Class> registered##Class(#Class)

}  // namespace Engine
