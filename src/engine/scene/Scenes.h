#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

/// What a scene is made of, as data.
struct ObjectDescription {
    std::string name;
    bool active = true;
    /// Class names, see `ComponentTypes`.
    std::vector<std::string> components;
    std::vector<ObjectDescription> children;
};
struct SceneDescription {
    std::string name;
    std::vector<ObjectDescription> objects;
};

/// The running scene: its root objects and the change to another scene.
class Scenes {
public:
    /// Sets the scenes that `Load` knows by their index.
    static void Describe(std::vector<SceneDescription> scenes);
    /// The same from a JSON text: `[{"name": …, "objects": [{"name": …, "components": [ … ], "children": [ … ]}]}]`.
    static void DescribeJson(const std::string& text);

    /// Ends the running scene and builds the one with this index, at the end of the frame. Objects that survive a
    /// change of scene stay as they are.
    static void Load(std::size_t index);
    /// The same at once; only while no frame runs.
    static void LoadNow(std::size_t index);
    /// The index of the running scene, -1 before the first.
    static int Current();
    /// Raised with the index after the objects of a scene were built and shown.
    static Event<int>& Loaded();

    static SceneObject& AddRoot(std::string name, bool active = true);
    static std::vector<SceneObject*> Roots();
    /// The first object of that name, active or not.
    static SceneObject* Find(std::string_view name);
    static void ForEachCreated(const std::function<void(Component&)>& visit);

    /// Frees what was destroyed and changes the scene if asked. Called by the frame loop only.
    static void EndFrame();
    /// Ends every object, also those that survive a change of scene.
    static void Clear();

private:
    friend class SceneObject;
    friend class Component;

    static void DestroyLater(SceneObject& object);
    static void RemoveLater(Component& component);
    static std::unique_ptr<SceneObject> TakeRoot(SceneObject& object);
    static void FreeDestroyed();
    static void FreeRemoved();
    static SceneObject& Build(const ObjectDescription& description, SceneObject* parent);
};

}  // namespace Engine
