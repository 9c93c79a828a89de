#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"

namespace Engine {

/// Something that scene objects are copied from: a part of a layout file or a function that builds the object. Copies
/// of a template are alike and share nothing. Templates are told apart by address and live as long as they are used.
class Template {
public:
    using Builder = std::function<void(SceneObject&)>;

    Template(std::string name, Builder builder) : _name(std::move(name)), _builder(std::move(builder)) {}

    const std::string& Name() const { return _name; }

    /// A new, inactive last child of `parent`: hand it its data, then activate it.
    SceneObject& Copy(SceneObject& parent) const {
        SceneObject& copy = parent.AddChild(_name, false);
        _builder(copy);
        return copy;
    }

private:
    std::string _name;
    Builder _builder;
};

}  // namespace Engine
