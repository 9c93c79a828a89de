/*
 * Passes text keys to one installed localiser and, when the language changes, walks all scene
 * roots so that each widget can renew its text.
 */
#include "engine/ui/Texts.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Widget.h"

namespace Engine {
namespace {

Texts::Localiser& Installed() {
    static Texts::Localiser localiser;
    return localiser;
}

// Goes depth first, an object's own widgets before those of its children.
void Tell(const SceneObject& object) {
    for (const auto& component : object.Components()) {
        if (auto* widget = dynamic_cast<Widget*>(component.get())) widget->OnLanguageChanged();
    }
    for (const auto& child : object.Children())
        Tell(*child);
}

}  // namespace

void Texts::SetLocaliser(Localiser localiser) {
    Installed() = std::move(localiser);
}

std::string Texts::Get(std::string_view key, const std::vector<std::string>& arguments) {
    // An empty function counts as no localiser, so setting one brings the bare keys back.
    return Installed() ? Installed()(key, arguments) : std::string(key);
}

void Texts::LanguageChanged() {
    for (const SceneObject* root : Scenes::Roots())
        Tell(*root);
}

}  // namespace Engine
