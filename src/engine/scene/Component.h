#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Subscriber.h"
#include "engine/scene/Routine.h"

namespace Engine {

class Box;
class SceneObject;

/// Base of every view and long-lived object of a scene. It belongs to one scene object and can be switched off by
/// itself. Override the hooks you need; the engine calls per-frame hooks only on those who override them.
class Component : public Subscriber {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    /// Once, at the first activation, after whoever opens a screen has handed it its data.
    virtual void OnCreated() {}
    /// Each time the component starts or stops to be active: itself, its object and all parents.
    virtual void OnShown() {}
    virtual void OnHidden() {}
    /// Once, in the first frame after it was shown for the first time, before its first `OnFrame` and `OnLateFrame`.
    virtual void OnFirstFrame() {}
    virtual void OnFrame() {}
    /// After all `OnFrame`, routines and tweens of the frame.
    virtual void OnLateFrame() {}
    /// Once, if `OnCreated` ran.
    virtual void OnDestroyed() {}
    /// The app goes to the background (true) or comes back; it loses or gains the focus; it ends.
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnQuit() {}

    SceneObject& Object() const { return *_object; }
    template <class T>
    T* Get() const;
    /// The object's rectangle on the screen.
    Box& GetBox() const;

    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    /// Enabled and on a shown object.
    bool IsShown() const { return _shown; }

    /// Removes this component (not its object): it is hidden at once and gone at the end of the frame.
    void Remove();

    /// Runs the first pass at once. On a hidden object nothing is started.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutine(const RoutineHandle& handle) { Routines::Stop(handle); }
    /// Stops all routines of the object.
    void StopAllRoutines();

    /// Calls a function after a delay in game seconds, and then every `interval` seconds. Goes on while the object is
    /// hidden; ends with `CancelInvoke` or with the component.
    void Invoke(std::string_view name, double delay, std::function<void()> function);
    void InvokeRepeating(std::string_view name, double delay, double interval, std::function<void()> function);
    void CancelInvoke(std::string_view name);
    void CancelInvoke();
    bool IsInvoking(std::string_view name) const;

protected:
    /// At once when it was added to its object, shown or not.
    virtual void OnAttached() {}

private:
    friend class SceneObject;
    friend class FrameHooks;
    friend class Routines;
    friend class Scenes;

    /// For a base class that has work of its own around the two hooks.
    virtual void BecomeShown() { OnShown(); }
    virtual void BecomeHidden() { OnHidden(); }

    SceneObject* _object = nullptr;
    bool _enabled = true;
    bool _shown = false;
    bool _created = false;
    bool _removed = false;
    bool _hasFrame = false;
    bool _hasLateFrame = false;
    bool _hasFirstFrame = false;
};

}  // namespace Engine
