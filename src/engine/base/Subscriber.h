#pragma once

#include <memory>

namespace Engine {

/// Tells whether an object still lives, without touching it.
class Life {
public:
    bool HasEnded() const { return !_alive || !*_alive; }

private:
    friend class Subscriber;
    std::shared_ptr<bool> _alive;
};

/// Base of everything that subscribes to events, is awaited in tasks or is pointed at by `Ref`. When it dies, its
/// subscriptions and waiting coroutines end with it.
class Subscriber {
public:
    Subscriber() = default;
    /// A copy is an object of its own: it takes no subscription along.
    Subscriber(const Subscriber&) {}
    Subscriber& operator=(const Subscriber&) { return *this; }
    virtual ~Subscriber() { EndSubscriptions(); }

    Life GetLife() const {
        if (!_life._alive) _life._alive = std::make_shared<bool>(true);
        return _life;
    }

protected:
    /// Ends every subscription, `Ref` and waiting coroutine that this object has now; later ones work again.
    void EndSubscriptions() {
        if (!_life._alive) return;
        *_life._alive = false;
        _life._alive.reset();
    }

private:
    mutable Life _life;
};

/// Points at an object that somebody else owns and becomes empty when that object dies.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object) {
        if (object) _life = object->GetLife();
    }
    Ref(T& object) : Ref(&object) {}

    T* Get() const { return _life.HasEnded() ? nullptr : _object; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Ref& left, const Ref& right) { return left.Get() == right.Get(); }
    friend bool operator==(const Ref& left, const T* right) { return left.Get() == right; }

private:
    T* _object = nullptr;
    Life _life;
};

}  // namespace Engine
