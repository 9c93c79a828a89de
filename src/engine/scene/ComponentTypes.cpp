/*
 * Maps class names to functions that add such a component to an object. Registration fills the
 * map; `Add` looks a name up and calls the function found.
 */
#include "engine/scene/ComponentTypes.h"

#include <map>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

std::map<std::string, ComponentTypes::Adder, std::less<>>& AllTypes() {
    // Made at first use, because registrations run during static initialisation, whose order
    // between source files is not fixed.
    static std::map<std::string, ComponentTypes::Adder, std::less<>> all;
    return all;
}

}  // namespace

void ComponentTypes::Register(std::string_view name, Adder adder) {
    if (!AllTypes().emplace(name, std::move(adder)).second) {
        throw std::logic_error("Two component classes are named " + std::string(name));
    }
}

bool ComponentTypes::Has(std::string_view name) {
    return AllTypes().contains(name);
}

Component& ComponentTypes::Add(std::string_view name, SceneObject& object) {
    const auto found = AllTypes().find(name);
    if (found == AllTypes().end())
        throw std::runtime_error("No component class is named \"" + std::string(name) + "\"");
    return found->second(object);
}

}  // namespace Engine
