#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Subscriber.h"
#include "engine/scene/Component.h"

namespace Engine {

class Box;

/// A named node of the scene tree. It owns its components and its children.
///
/// An object is shown when it and all its parents are active. `SetActive`, `Destroy` and moving to another parent may
/// be called at any time, also from within hooks.
class SceneObject : public Subscriber {
public:
    explicit SceneObject(std::string name = {});
    SceneObject(const SceneObject&) = delete;
    SceneObject& operator=(const SceneObject&) = delete;
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    SceneObject* Parent() const { return _parent; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return _children; }
    /// A new last child. An inactive one is created when somebody activates it: hand it its data before.
    SceneObject& AddChild(std::string name = {}, bool active = true);
    SceneObject& AddChild(std::unique_ptr<SceneObject> child);
    /// Moves this object, as the last child, below another one of the same scene.
    void SetParent(SceneObject& parent);
    std::size_t SiblingIndex() const;
    /// Moves among the siblings; an index beyond the end means the last place.
    void SetSiblingIndex(std::size_t index);

    /// The object's rectangle on the screen; made when first asked for, for the parents too. Include engine/ui/Box.h.
    Engine::Box& GetBox();
    /// Null when nobody has asked for it yet.
    Engine::Box* FindBox() const { return _box.get(); }

    /// The first object of that name in this branch, itself included.
    SceneObject* Find(std::string_view name);
    /// Whether the object lies in this branch or is this one; null does not.
    bool Contains(const SceneObject* object) const;

    bool IsActive() const { return _active; }
    void SetActive(bool active);
    bool IsShown() const { return _shown; }
    /// Keeps its place in the layout and its active flag, but is not shown: for whoever moves it out of sight.
    void SetOutOfSight(bool isOut);

    /// Hides the object at once; it is gone at the end of the frame.
    void Destroy();
    bool IsDestroyed() const { return _destroyed; }
    /// A root object (or the root above this one) that a change of scene leaves alone.
    void KeepAcrossScenes() { Root()._kept = true; }
    bool IsKeptAcrossScenes() const { return _kept; }
    SceneObject& Root();

    /// On a shown object the component is created within the call.
    template <class T, class... Args>
    T& Add(Args&&... args) {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T& added = *component;
        added._hasFrame = Overrides<T, FrameHook>();
        added._hasLateFrame = Overrides<T, LateFrameHook>();
        added._hasFirstFrame = Overrides<T, FirstFrameHook>();
        Attach(std::move(component));
        return added;
    }
    /// The first component of that type or one derived from it; none gives null.
    template <class T>
    T* Get() const {
        for (const auto& component : _components) {
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        }
        return nullptr;
    }
    /// On this object or the nearest parent that has one.
    template <class T>
    T* GetInParents() const {
        for (const SceneObject* object = this; object; object = object->_parent) {
            if (T* found = object->Get<T>()) return found;
        }
        return nullptr;
    }
    /// In this branch, depth first, itself included.
    template <class T>
    T* GetInChildren() const {
        if (T* found = Get<T>()) return found;
        for (const auto& child : _children) {
            if (T* found = child->GetInChildren<T>()) return found;
        }
        return nullptr;
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    /// Calls every created component of the branch, shown or not.
    void ForEachCreated(const std::function<void(Component&)>& visit) const;

private:
    friend class Component;
    friend class Scenes;

    struct FrameHook {
        template <class T>
        static auto Of() -> decltype(&T::OnFrame);
    };
    struct LateFrameHook {
        template <class T>
        static auto Of() -> decltype(&T::OnLateFrame);
    };
    struct FirstFrameHook {
        template <class T>
        static auto Of() -> decltype(&T::OnFirstFrame);
    };
    /// A hook that the class cannot show us (a protected one) is certainly its own.
    template <class T, class Hook>
    static constexpr bool Overrides() {
        if constexpr (requires { Hook::template Of<T>(); }) {
            return !std::is_same_v<decltype(Hook::template Of<T>()), void (Component::*)()>;
        } else {
            return true;
        }
    }

    void Attach(std::unique_ptr<Component> component);
    bool WantsToBeShown() const { return _active && !_outOfSight && !_destroyed; }
    void UpdateShown();
    void SetShown(bool shown);
    void CreateComponent(Component& component);
    void UpdateComponent(Component& component);
    std::unique_ptr<SceneObject> Detach();
    void EndBranch();

    std::string _name;
    SceneObject* _parent = nullptr;
    std::unique_ptr<Engine::Box> _box;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _isRoot = false;
    bool _active = true;
    bool _outOfSight = false;
    bool _shown = false;
    bool _kept = false;
    bool _destroyed = false;
};

template <class T>
T* Component::Get() const {
    return _object->Get<T>();
}
inline Box& Component::GetBox() const {
    return _object->GetBox();
}

}  // namespace Engine
