#pragma once

#include "engine/base/Names.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Tessivar::Game {

/// Base of components of which one lives as long as the game. The first becomes `Instance` and survives every change of
/// scene; a later one removes itself and leaves the first and its subscribers alone.
template <class T>
class LongLivedComponent : public Component {
public:
    static inline Ref<T> Instance;

    void OnCreated() override {
        if (TakeInstance()) OnBecameInstance();
    }

protected:
    /// Runs once, in the component that stays.
    virtual void OnBecameInstance() {}

private:
    bool TakeInstance() {
        if (Instance) {
            Remove();
            return false;
        }
        Instance = static_cast<T*>(this);
        Object().KeepAcrossScenes();
        return true;
    }
};

}  // namespace Korvane::Tessivar::Game
