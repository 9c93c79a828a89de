/*
 * Holds the root objects, the known scenes and the queues of what is to be freed, all in one
 * shared state behind static functions. `Load` only notes an index. `EndFrame` does the work: it
 * frees what was destroyed, ends the old roots except the kept ones, builds the new tree inactive,
 * activates it and raises `Loaded`. Freeing waits for that point, so pointers taken by hooks
 * during a frame stay valid until its end.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <utility>

#include "engine/base/Errors.h"
#include "engine/scene/ComponentTypes.h"

namespace Engine {
namespace {

// `next` is -1 while no change of scene is asked for. The two queues hold references that turn
// empty when their target is freed earlier, so they are tested before use.
struct State {
    std::vector<SceneDescription> scenes;
    std::vector<std::unique_ptr<SceneObject>> roots;
    std::vector<Ref<SceneObject>> destroyed;
    std::vector<Ref<Component>> removed;
    Event<int> loaded;
    int current = -1;
    int next = -1;
};

State& Shared() {
    static State state;
    return state;
}

// Only the name is required, and a missing one throws. `{"name": "A"}` alone gives an active
// object without components or children.
ObjectDescription ReadObject(const nlohmann::json& json) {
    ObjectDescription object;
    object.name = json.at("name").get<std::string>();
    object.active = json.value("active", true);
    object.components = json.value("components", std::vector<std::string>());
    if (json.contains("children")) {
        for (const nlohmann::json& child : json.at("children"))
            object.children.push_back(ReadObject(child));
    }
    return object;
}

}  // namespace

void Scenes::Describe(std::vector<SceneDescription> scenes) {
    Shared().scenes = std::move(scenes);
}

void Scenes::DescribeJson(const std::string& text) {
    // Filled apart from the shared state: when the text is malformed and parsing throws, the
    // scenes described before stay in place.
    std::vector<SceneDescription> scenes;
    for (const nlohmann::json& json : nlohmann::json::parse(text)) {
        SceneDescription scene;
        scene.name = json.at("name").get<std::string>();
        for (const nlohmann::json& object : json.at("objects"))
            scene.objects.push_back(ReadObject(object));
        scenes.push_back(std::move(scene));
    }
    Describe(std::move(scenes));
}

void Scenes::Load(std::size_t index) {
    if (index >= Shared().scenes.size()) throw std::out_of_range("There is no scene " + std::to_string(index));
    // A second call in the same frame replaces the first. The index of the running scene is
    // accepted as well and builds that scene anew.
    Shared().next = static_cast<int>(index);
}

void Scenes::LoadNow(std::size_t index) {
    Load(index);
    // Frees everything queued so far too, which is why no frame may be running: its hooks could
    // still hold pointers to those objects.
    EndFrame();
}

int Scenes::Current() {
    return Shared().current;
}
Event<int>& Scenes::Loaded() {
    return Shared().loaded;
}

SceneObject& Scenes::AddRoot(std::string name, bool active) {
    auto object = std::make_unique<SceneObject>(std::move(name));
    SceneObject& added = *object;
    // Must come before `UpdateShown`, which shows an object without a parent only when it carries
    // this mark.
    added._isRoot = true;
    added._active = active;
    Shared().roots.push_back(std::move(object));
    added.UpdateShown();
    return added;
}

// Returns a list of its own, so callers can walk it while hooks add or remove roots.
std::vector<SceneObject*> Scenes::Roots() {
    std::vector<SceneObject*> roots;
    for (const auto& root : Shared().roots)
        roots.push_back(root.get());
    return roots;
}

SceneObject* Scenes::Find(std::string_view name) {
    for (SceneObject* root : Roots()) {
        if (SceneObject* found = root->Find(name)) return found;
    }
    return nullptr;
}

void Scenes::ForEachCreated(const std::function<void(Component&)>& visit) {
    for (const SceneObject* root : Roots())
        root->ForEachCreated(visit);
}

void Scenes::EndFrame() {
    FreeDestroyed();
    if (Shared().next < 0) return;

    for (SceneObject* root : Roots()) {
        if (!root->IsKeptAcrossScenes()) root->Destroy();
    }
    // The old scene is freed, its last hooks included, before the first object of the new one
    // exists.
    FreeDestroyed();

    State& state = Shared();
    // Cleared before building, so a `Load` called by a hook of the new scene stays noted for the
    // next `EndFrame`.
    state.current = std::exchange(state.next, -1);
    std::vector<SceneObject*> built;
    // All objects exist before the first of them is created: their hooks find each other.
    const SceneDescription scene = state.scenes[static_cast<std::size_t>(state.current)];
    // The roots come back inactive whatever their description says. The loop walks a copy of the
    // description, so it does not depend on the shared list, which a hook may replace through
    // `Describe`.
    for (const ObjectDescription& object : scene.objects)
        built.push_back(&Build(object, nullptr));
    for (std::size_t i = 0; i < built.size(); ++i)
        built[i]->SetActive(scene.objects[i].active);
    state.loaded.Raise(state.current);
}

// Sets the active flags of the children but leaves the returned object inactive. With an active
// child C under R, C wants to be shown but R is not, so nothing happens yet; activating R in
// `EndFrame` then shows both in one pass.
SceneObject& Scenes::Build(const ObjectDescription& description, SceneObject* parent) {
    SceneObject& object = parent ? parent->AddChild(description.name, false) : AddRoot(description.name, false);
    for (const std::string& component : description.components)
        ComponentTypes::Add(component, object);
    for (const ObjectDescription& child : description.children)
        Build(child, &object).SetActive(child.active);
    return object;
}

void Scenes::Clear() {
    for (SceneObject* root : Roots())
        root->Destroy();
    FreeDestroyed();
    State& state = Shared();
    // Reset after the freeing, so a `Load` called by one of the last hooks is dropped too. The
    // described scenes stay.
    state.current = state.next = -1;
    state.loaded.Clear();
}

void Scenes::DestroyLater(SceneObject& object) {
    Shared().destroyed.emplace_back(object);
}
void Scenes::RemoveLater(Component& component) {
    Shared().removed.emplace_back(component);
}

// Hands the ownership to the caller. The object must be in the list of roots, as the search result
// is used unchecked.
std::unique_ptr<SceneObject> Scenes::TakeRoot(SceneObject& object) {
    auto& roots = Shared().roots;
    const auto place =
        std::find_if(roots.begin(), roots.end(), [&](const auto& each) { return each.get() == &object; });
    std::unique_ptr<SceneObject> taken = std::move(*place);
    roots.erase(place);
    taken->_isRoot = false;
    return taken;
}

void Scenes::FreeDestroyed() {
    State& state = Shared();
    // Hooks that run here may destroy more.
    while (!state.destroyed.empty() || !state.removed.empty()) {
        FreeRemoved();
        // The list is swapped out before the walk: whatever the hooks queue goes into a fresh one,
        // which the next round of the loop takes up.
        const auto destroyed = std::exchange(state.destroyed, {});
        for (const Ref<SceneObject>& each : destroyed) {
            // When a parent and its child were both destroyed and the parent came first, the child
            // went with it and its entry is empty by now.
            if (!each) continue;
            each->EndBranch();
            // Its hooks may have removed components that still wait for theirs.
            FreeRemoved();
            // Taken out of its parent or the roots first; the object is then freed at the end of
            // this block.
            const std::unique_ptr<SceneObject> freed = each->Detach();
        }
    }
}

void Scenes::FreeRemoved() {
    const auto removed = std::exchange(Shared().removed, {});
    for (const Ref<Component>& each : removed) {
        if (!each) continue;
        // A component whose object was never shown had no `OnCreated`, so it gets no `OnDestroyed`
        // either.
        if (each->_created) RunGuarded("A hook", [&] { each->OnDestroyed(); });
        std::erase_if(each->_object->_components, [&](const auto& owned) { return owned.get() == each.Get(); });
    }
}

}  // namespace Engine
