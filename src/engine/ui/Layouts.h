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

/// Builds scene objects from the files in assets/layouts; the README.md there describes their language.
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
