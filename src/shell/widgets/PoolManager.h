#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Names.h"
#include "engine/drawing/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace Korvane::Tessivar::Game {

/// A component of a pooled object that wants to know when the object is handed out and when it comes back.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    virtual void OnSpawn() {}
    virtual void OnDespawn() {}
};

/// Objects of one template, used again and again.
class Pool : public Component {
public:
    std::shared_ptr<const Template> objectTemplate;
    /// How many are made ahead.
    int preLoad = 0;
    /// Whether at most `maxCount` may be out at once.
    bool hasLimit = false;
    int maxCount = 0;

    /// Handed out, and ready for use in the order of their return.
    const std::vector<SceneObject*>& Active() const { return _active; }
    const std::deque<SceneObject*>& Inactive() const { return _inactive; }
    int TotalCount() const { return static_cast<int>(_active.size() + _inactive.size()); }

    void PreLoad();
    SceneObject* Spawn(Point position, float rotation);
    void Despawn(SceneObject& instance, double delay);

private:
    class Instance;
    SceneObject& Make();
    void Forget(const SceneObject& instance);
    static Routine DespawnLater(Pool& pool, Ref<SceneObject> instance, double delay);

    std::vector<SceneObject*> _active;
    std::deque<SceneObject*> _inactive;
};

/// All pools by their template. They hang below an object that outlives the scenes.
class PoolManager {
public:
    static void CreatePool(const std::shared_ptr<const Template>& objectTemplate, int preLoad, bool hasLimit,
                           int maxCount);
    /// An instance whose middle stands at this point of the screen; null when the pool is limited and all are out. A
    /// template without a pool gets one without a limit.
    static SceneObject* Spawn(const std::shared_ptr<const Template>& objectTemplate, Point position, float rotation);
    static void Despawn(SceneObject& instance, double delay = 0);
    /// The pool that handed the instance out, or null.
    static Pool* GetPool(const SceneObject& instance);
    static void Add(Pool& pool);

private:
    static std::map<const Template*, Ref<Pool>>& Pools();
};

}  // namespace Korvane::Tessivar::Game
