/*
 * Passes on what a component asks for: changes of its enabled and removed flags go to the scene
 * object, timed calls to Invocations and coroutines to Routines, with the component as the key.
 */
#include "engine/scene/Component.h"

#include "engine/scene/Invocations.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Engine {

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    if (_object) _object->UpdateComponent(*this);
}

void Component::Remove() {
    if (_removed) return;
    // Set first, so that a second call returns at once and `Routines::Start` refuses routines
    // started while the object updates the component.
    _removed = true;
    _object->UpdateComponent(*this);
    CancelInvoke();
    Routines::StopAll(*this);
    Scenes::RemoveLater(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    return Routines::Start(*this, std::move(routine));
}
void Component::StopAllRoutines() {
    // By object, so routines started by its other components end too.
    Routines::StopAll(*_object);
}

void Component::Invoke(std::string_view name, double delay, std::function<void()> function) {
    Invocations::Add(*this, name, delay, 0, std::move(function));
}
void Component::InvokeRepeating(std::string_view name, double delay, double interval, std::function<void()> function) {
    Invocations::Add(*this, name, delay, interval, std::move(function));
}
void Component::CancelInvoke(std::string_view name) {
    Invocations::Cancel(*this, name);
}
void Component::CancelInvoke() {
    Invocations::CancelAll(*this);
}
bool Component::IsInvoking(std::string_view name) const {
    return Invocations::Has(*this, name);
}

}  // namespace Engine
