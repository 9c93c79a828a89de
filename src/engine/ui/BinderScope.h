#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Binder.h"

namespace Engine {

struct Binder::Part {
    std::string id;
    SceneObject* object = nullptr;
    std::shared_ptr<const Template> cell;
    /// File and line.
    std::string place;
};

/// What one view can find.
struct Binder::Scope {
    struct Value {
        std::string name;
        std::string text;
        mutable bool isTaken = false;
    };

    std::string place;
    std::vector<Part> parts;
    std::vector<Value> values;
};

}  // namespace Engine
