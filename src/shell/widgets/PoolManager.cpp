#include "shell/widgets/PoolManager.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"

namespace Korvane::Tessivar::Game {
namespace {

void Tell(SceneObject& object, void (IPoolable::*what)()) {
    for (const auto& component : object.Components()) {
        if (auto* poolable = dynamic_cast<IPoolable*>(component.get())) (poolable->*what)();
    }
    for (const auto& child : object.Children())
        Tell(*child, what);
}

SceneObject& Container() {
    static Ref<SceneObject> container;
    if (!container) {
        container = Scenes::AddRoot("PoolContainer");
        container->KeepAcrossScenes();
    }
    return *container;
}

}  // namespace

/// Tells the pool when somebody destroyed what it had handed out.
class Pool::Instance : public Component {
public:
    explicit Instance(Pool& pool) : _pool(pool) {}
    ~Instance() override {
        if (_pool) _pool->Forget(Object());
    }

private:
    Ref<Pool> _pool;
};

void Pool::Forget(const SceneObject& instance) {
    std::erase(_active, &instance);
    std::erase(_inactive, &instance);
}

SceneObject& Pool::Make() {
    SceneObject& instance = objectTemplate->Copy(Object());
    char number[16];
    std::snprintf(number, sizeof number, "#%03d", TotalCount() + 1);
    instance.SetName(instance.Name() + number);
    instance.Add<Instance>(*this);
    return instance;
}

void Pool::PreLoad() {
    if (!objectTemplate) return Log::Warning("The template of " + Object().Name() + " is empty: nothing is preloaded");
    while (TotalCount() < preLoad)
        _inactive.push_back(&Make());
}

SceneObject* Pool::Spawn(Point position, float rotation) {
    if (_inactive.empty() && hasLimit && static_cast<int>(_active.size()) >= maxCount) return nullptr;
    SceneObject* instance = nullptr;
    if (_inactive.empty()) {
        instance = &Make();
    } else {
        instance = _inactive.front();
        _inactive.pop_front();
    }
    instance->SetParent(Object());
    Box& box = instance->GetBox();
    box.SetAnchor({0, 0});
    box.SetOffset(position);
    box.SetRotation(rotation);
    _active.push_back(instance);
    instance->SetActive(true);
    Tell(*instance, &IPoolable::OnSpawn);
    return instance;
}

Routine Pool::DespawnLater(Pool& pool, Ref<SceneObject> instance, double delay) {
    const double end = Clock::Time() + delay;
    while (instance && instance->IsActive() && !Clock::HasCome(end, Clock::Time()))
        co_await NextFrame();
    if (instance && instance->IsActive()) pool.Despawn(*instance, 0);
}

void Pool::Despawn(SceneObject& instance, double delay) {
    if (delay > 0) {
        StartRoutine(DespawnLater(*this, instance, delay));
        return;
    }
    const auto found = std::find(_active.begin(), _active.end(), &instance);
    if (found == _active.end()) {
        return Log::Warning("Can't despawn - Instance not found: " + instance.Name() + " in Pool " + Object().Name());
    }
    _active.erase(found);
    _inactive.push_back(&instance);
    instance.SetParent(Object());
    instance.GetBox().SetScale(1);
    Tell(instance, &IPoolable::OnDespawn);
    instance.SetActive(false);
}

// ---- PoolManager

std::map<const Template*, Ref<Pool>>& PoolManager::Pools() {
    static std::map<const Template*, Ref<Pool>> pools;
    std::erase_if(pools, [](const auto& each) { return !each.second; });
    return pools;
}

void PoolManager::CreatePool(const std::shared_ptr<const Template>& objectTemplate, int preLoad, bool hasLimit,
                             int maxCount) {
    if (Pools().contains(objectTemplate.get())) {
        return Log::Error("The pool manager already holds a pool for the template " + objectTemplate->Name());
    }
    SceneObject& object = Container().AddChild("Pool " + (objectTemplate ? objectTemplate->Name() : std::string()));
    auto& pool = object.Add<Pool>();
    pool.objectTemplate = objectTemplate;
    pool.preLoad = preLoad;
    pool.hasLimit = hasLimit;
    pool.maxCount = maxCount;
    if (!objectTemplate) return;
    Add(pool);
    pool.PreLoad();
}

void PoolManager::Add(Pool& pool) {
    if (!pool.objectTemplate) {
        return Log::Error("The template of " + pool.Object().Name() + " is empty: the pool can't be added");
    }
    if (!Pools().emplace(pool.objectTemplate.get(), pool).second) {
        Log::Error("The pool of the template " + pool.objectTemplate->Name() + " was already added");
    }
}

SceneObject* PoolManager::Spawn(const std::shared_ptr<const Template>& objectTemplate, Point position, float rotation) {
    if (!objectTemplate) return nullptr;
    if (!Pools().contains(objectTemplate.get())) {
        Log::Info("The template " + objectTemplate->Name() + " has no pool yet: a new one was created");
        CreatePool(objectTemplate, 0, false, 0);
    }
    return Pools().at(objectTemplate.get())->Spawn(position, rotation);
}

Pool* PoolManager::GetPool(const SceneObject& instance) {
    for (const auto& [objectTemplate, pool] : Pools()) {
        const std::vector<SceneObject*>& active = pool->Active();
        if (std::find(active.begin(), active.end(), &instance) != active.end()) return pool.Get();
    }
    return nullptr;
}

void PoolManager::Despawn(SceneObject& instance, double delay) {
    Pool* pool = GetPool(instance);
    if (!pool) return Log::Error("PoolManager couldn't find Pool for instance: " + instance.Name());
    pool->Despawn(instance, delay);
}

}  // namespace Korvane::Tessivar::Game
