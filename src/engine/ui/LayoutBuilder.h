#pragma once

#include <map>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Attributes.h"
#include "engine/ui/BinderScope.h"
#include "engine/ui/Elements.h"

namespace Engine {

/// A layout file in memory. Cells built from it later keep it alive.
class LayoutFile {
public:
    LayoutFile(std::string fileName, std::string xml);

    /// "file:line", for messages.
    std::string Place(const pugi::xml_node& node) const;
    /// The first element.
    pugi::xml_node Root() const;

    std::string name;
    std::string text;
    pugi::xml_document document;

private:
    std::string PlaceAt(std::ptrdiff_t offset) const;

    std::vector<std::ptrdiff_t> _lineEnds;
};

/// Turns elements into scene objects.
class LayoutBuilder {
public:
    using Parameters = std::map<std::string, std::string, std::less<>>;

    explicit LayoutBuilder(std::shared_ptr<const LayoutFile> file, Parameters parameters = {})
        : _file(std::move(file)), _parameters(std::move(parameters)) {}

    /// A new last child of `parent`.
    SceneObject& Build(const pugi::xml_node& node, SceneObject& parent, bool active = true);
    /// Makes an existing, empty object what the element says.
    void Fill(const pugi::xml_node& node, SceneObject& object);

private:
    struct Reach {
        Binder::Scope* scope = nullptr;
        std::string prefix;
    };
    struct Slot {
        pugi::xml_node parent;
        const LayoutBuilder* outer = nullptr;
    };

    /// Returns the object that the element's children go into.
    static SceneObject& AddWidgets(const Element& element, Attributes& attributes, SceneObject& object);
    static std::vector<Component*> AddComponents(const std::string& names, SceneObject& object,
                                                 const std::string& place);
    std::string Replace(const std::string& text, const pugi::xml_node& node) const;
    Attributes ReadAttributes(const pugi::xml_node& node, const Element& element) const;
    void BuildChildren(const pugi::xml_node& node, SceneObject& parent);
    void BuildUse(const pugi::xml_node& node, SceneObject* into, SceneObject& parent);
    void FillElement(const pugi::xml_node& node, SceneObject& object);
    void AddCell(const pugi::xml_node& node, const SceneObject& parent);
    void NotePart(const std::string& id, SceneObject* object, std::shared_ptr<const Template> cell,
                  const std::string& place);

    std::shared_ptr<const LayoutFile> _file;
    Parameters _parameters;
    /// From the `use` that this template stands in for.
    std::vector<Attributes::Entry> _overrides;
    Slot _slot;
    std::vector<Reach> _reach;
};

}  // namespace Engine
