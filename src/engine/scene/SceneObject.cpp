/*
 * Keeps the scene tree together and decides which of its objects are shown. Changes to the active,
 * out-of-sight or destroyed flag and to the parent end in `UpdateShown`, which compares what
 * should be with `_shown` and, on a difference, lets `SetShown` carry the change through the
 * branch. Only then do components get their hooks, by way of `CreateComponent` and
 * `UpdateComponent`. `Destroy` hides at once and queues the object; `Scenes` later calls
 * `EndBranch` and then `Detach` to free it.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/scene/FrameHooks.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Box.h"

namespace Engine {

SceneObject::SceneObject(std::string name) : _name(std::move(name)) {}

SceneObject::~SceneObject() {
    // Whoever watches this branch learns first that it is gone; the children go before their parent.
    EndSubscriptions();
    // Left to themselves, the members would go in reverse order of declaration, the components
    // before the children.
    _children.clear();
    _components.clear();
}

// The parent's box is made first, so an object with a box has parents with boxes up to the root.
Box& SceneObject::GetBox() {
    if (!_box) {
        if (_parent) _parent->GetBox();
        _box = std::make_unique<Box>(*this);
    }
    return *_box;
}

SceneObject& SceneObject::AddChild(std::string name, bool active) {
    auto child = std::make_unique<SceneObject>(std::move(name));
    // Set directly while the child has no parent yet, so an inactive one is not shown even for a
    // moment when it is added.
    child->_active = active;
    return AddChild(std::move(child));
}

SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> child) {
    SceneObject& added = *child;
    added._parent = this;
    _children.push_back(std::move(child));
    // A branch that brings a box along needs one above it too, which `GetBox` makes if missing.
    if (added._box) {
        GetBox();
        added._box->ActiveChanged();
    }
    added.UpdateShown();
    return added;
}

// `Detach` leaves `_shown` as it is and `AddChild` compares it with the new parent, so a move
// between two shown parents hides and shows nothing.
void SceneObject::SetParent(SceneObject& parent) {
    if (_parent == &parent) return;
    parent.AddChild(Detach());
}

std::size_t SceneObject::SiblingIndex() const {
    if (!_parent) return 0;
    const auto& siblings = _parent->_children;
    return static_cast<std::size_t>(
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& each) { return each.get() == this; }) -
        siblings.begin());
}

void SceneObject::SetSiblingIndex(std::size_t index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    const auto from = siblings.begin() + static_cast<std::ptrdiff_t>(SiblingIndex());
    // The list holds at least this object, so `size() - 1` cannot wrap around.
    const auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size() - 1));
    // With A B C D, moving B to 3 rotates the range B C D left by one and gives A C D B. Moving D
    // to 1 takes the other case and gives A D B C. The siblings in between keep their order.
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
    if (_box) _box->Reordered();
}

SceneObject* SceneObject::Find(std::string_view name) {
    if (_name == name) return this;
    for (const auto& child : _children) {
        if (SceneObject* found = child->Find(name)) return found;
    }
    return nullptr;
}

bool SceneObject::Contains(const SceneObject* object) const {
    // Climbs from the object to its parents, so the cost depends on its depth and not on the size
    // of this branch.
    while (object && object != this)
        object = object->Parent();
    return object != nullptr;
}

SceneObject& SceneObject::Root() {
    SceneObject* root = this;
    while (root->_parent)
        root = root->_parent;
    return *root;
}

void SceneObject::SetActive(bool active) {
    if (_active == active) return;
    _active = active;
    if (_box) _box->ActiveChanged();
    UpdateShown();
}

// Unlike `SetActive`, this does not report `ActiveChanged` to the box, which is how the object
// keeps its place in the layout.
void SceneObject::SetOutOfSight(bool isOut) {
    _outOfSight = isOut;
    UpdateShown();
}

void SceneObject::Destroy() {
    if (_destroyed) return;
    // The flag alone makes `WantsToBeShown` false for good, and a second call returns above, so
    // the object is queued once.
    _destroyed = true;
    if (_box) _box->ActiveChanged();
    UpdateShown();
    Scenes::DestroyLater(*this);
}

void SceneObject::ForEachCreated(const std::function<void(Component&)>& visit) const {
    // The visitor may add or remove: walk over what is there now. Nothing is freed before the end of the frame.
    std::vector<Component*> components;
    for (const auto& each : _components)
        components.push_back(each.get());
    std::vector<SceneObject*> children;
    for (const auto& each : _children)
        children.push_back(each.get());
    for (Component* each : components) {
        // Tested right before each visit, because an earlier visit may have removed this
        // component.
        if (each->_created && !each->_removed) RunGuarded("A hook", [&] { visit(*each); });
    }
    for (const SceneObject* each : children)
        each->ForEachCreated(visit);
}

void SceneObject::Attach(std::unique_ptr<Component> component) {
    Component& added = *component;
    added._object = this;
    _components.push_back(std::move(component));
    // Runs on a hidden object too, with `_object` set and the component already in the list.
    // Creation waits until `SetShown` reaches the object.
    added.OnAttached();
    if (!_shown) return;
    CreateComponent(added);
    UpdateComponent(added);
}

void SceneObject::UpdateShown() {
    // An object with neither a parent nor the root mark, such as one just detached, does not
    // become shown.
    const bool shown = WantsToBeShown() && (_parent ? _parent->_shown : _isRoot);
    if (shown != _shown) SetShown(shown);
}

void SceneObject::SetShown(bool shown) {
    // First the state of the whole branch, then the hooks: a hook may already ask any part of the branch, and may hide
    // it again.
    std::vector<SceneObject*> branch;
    // Goes down only into children whose state really changes. An inactive child of an object
    // being shown has `_shown` false and keeps it, so its whole branch is skipped.
    const auto mark = [&](SceneObject& object, const auto& self) -> void {
        object._shown = shown;
        branch.push_back(&object);
        for (const auto& child : object._children) {
            const bool childShown = shown && child->WantsToBeShown();
            if (child->_shown != childShown) self(*child, self);
        }
    };
    mark(*this, mark);
    if (_box) _box->ShownChanged(shown);

    // Collected before any hook runs. A component that a hook adds meanwhile is not in this list;
    // `Attach` takes care of it, as `_shown` is already set.
    std::vector<Component*> components;
    for (SceneObject* object : branch) {
        for (const auto& component : object->_components)
            components.push_back(component.get());
    }
    // The whole branch is created before its first component becomes shown. The flag is asked
    // again each time because an earlier `OnCreated` may have hidden the object; its components
    // then wait for the next showing.
    if (shown) {
        for (Component* each : components) {
            if (each->_object->_shown) CreateComponent(*each);
        }
    } else {
        for (SceneObject* object : branch)
            Routines::StopAll(*object);
    }
    // If a hook has hidden the branch again, the nested call has already updated these components,
    // and this one finds nothing left to change.
    for (Component* each : components)
        UpdateComponent(*each);
}

void SceneObject::CreateComponent(Component& component) {
    if (component._created || component._removed) return;
    // Set before the hook, so that a hook which hides and shows its object does not get the
    // component created twice.
    component._created = true;
    component.OnCreated();
}

void SceneObject::UpdateComponent(Component& component) {
    const bool shown = component._created && component._enabled && !component._removed && component._object->_shown;
    if (shown == component._shown) return;
    // Also set before the hooks: one that switches the state back enters here again and must see
    // the new value.
    component._shown = shown;
    if (_box) _box->Repaint();
    if (shown) {
        FrameHooks::Add(component, component._hasFirstFrame, component._hasFrame, component._hasLateFrame);
        RunGuarded("Showing", [&] { component.BecomeShown(); });
    } else {
        FrameHooks::Remove(component);
        RunGuarded("Hiding", [&] { component.BecomeHidden(); });
    }
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
    std::unique_ptr<SceneObject> self;
    if (_box) _box->Left();
    if (_parent) {
        auto& siblings = _parent->_children;
        const auto place = siblings.begin() + static_cast<std::ptrdiff_t>(SiblingIndex());
        // Ownership is taken out before the erase, which would otherwise destroy this object in
        // the middle of its own method.
        self = std::move(*place);
        siblings.erase(place);
        _parent = nullptr;
    } else {
        self = Scenes::TakeRoot(*this);
    }
    return self;
}

void SceneObject::EndBranch() {
    _destroyed = true;
    // Hiding comes before `OnDestroyed`. After `Destroy` the object is hidden already and this
    // does nothing.
    UpdateShown();
    ForEachCreated([](Component& component) {
        // From here on, walks over the branch skip the component, and it can no longer be created
        // or shown.
        component._removed = true;
        component.OnDestroyed();
    });
}

}  // namespace Engine
