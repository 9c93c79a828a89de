#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/ui/Binder.h"

namespace Engine {

/// Builds scene objects from the files in assets/layouts.
///
/// A file holds one `<screen name component opener>`, or `<template name component>` below templates/. Elements:
/// `box` (children by anchors), `stack`, `row`, `column`, `grid`, `card`, `scroll`, `label`, `picture`, `panel`,
/// `line`, `space`, `button`, and what else Elements.cpp lists; `use template="…"` puts a template's copy there, with
/// `{name}` in it replaced by the attribute `name` (`{name|default}` when it may be missing) and `<slot/>` by the
/// children;
/// `<template id>` inside a screen is a cell for a list.
///
/// A `screen` is a column with a background that keeps clear of the phone's bars. A `scroll` has no height of its own:
/// give it `grow="1"` or a height.
///
/// Attributes of every element:
/// - `id`, `style` (sets of attributes in the theme), `component` (a view of its own), `visible="false"`
/// - size: `width`, `height`, `min-width`, `max-width`, `min-height`, `max-height`, `aspect`; numbers or theme names
/// - in a layout: `grow`, `margin="24"` / `"top right bottom left"`, `place="start|centre|end|stretch|baseline"`,
///   `span="2"`, `free="true"`
/// - by anchors: `anchor="top-right"` (`top`, `fill`, `fill-bottom` …) or `"0.5 1"`, `pivot="0.5 1"`, `offset="0 -24"`,
///   `edges="24"`
/// - children: `gap`, `padding`, `align`, `justify`, `columns`, `cell-width`, `grow-rows`, `wrap`, `safe="top bottom"`
/// - `set-NAME`: a value for the element's `component`, see `Binder::Setting`
/// - look: `fill`, `radius`, `border`, `shadow` (see Panel), `opacity`, `clip`, `clip-radius`, `scale`, `rotate`,
///   `kind`, `ink`, `solid`, `takes-input`. "none" takes back what a style set: `<screen fill="none" solid="true">`
class Layouts {
public:
    /// assets/layouts
    static void SetFolder(const std::filesystem::path& folder);
    /// Every screen file's name, sorted: for the test that opens all.
    static std::vector<std::string> Screens();
    static bool Has(std::string_view name);

    /// A new last child of `parent`, inactive and bound: hand it its data, then activate it.
    static SceneObject& Open(std::string_view name, SceneObject& parent);
    /// The same from a text, for tests; `file` stands in the messages.
    static SceneObject& OpenText(const std::string& xml, SceneObject& parent, const std::string& file = "test.xml");
    /// A file below templates/.
    static std::shared_ptr<const Template> GetTemplate(std::string_view name);

    /// What `opener="slide"` adds to a screen's object.
    static void AddOpener(const std::string& name, std::function<void(SceneObject&)> add);
    /// Forgets the files read so far.
    static void Clear();
};

}  // namespace Engine
