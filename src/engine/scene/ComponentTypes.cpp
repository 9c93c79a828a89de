#include "engine/scene/ComponentTypes.h"

#include <map>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

std::map<std::string, ComponentTypes::Adder, std::less<>>& All() {
    static std::map<std::string, ComponentTypes::Adder, std::less<>> all;
    return all;
}

}  // namespace

void ComponentTypes::Register(std::string_view name, Adder adder) {
    if (!All().emplace(name, std::move(adder)).second) {
        throw std::logic_error("Two component classes are named " + std::string(name));
    }
}

bool ComponentTypes::Has(std::string_view name) {
    return All().contains(name);
}

Component& ComponentTypes::Add(std::string_view name, SceneObject& object) {
    const auto found = All().find(name);
    if (found == All().end()) throw std::runtime_error("No component class is named \"" + std::string(name) + "\"");
    return found->second(object);
}

}  // namespace Engine
