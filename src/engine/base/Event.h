#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Subscriber.h"

namespace Engine {

/// Names one subscribed function, to take it away again.
using SubscriptionId = std::uint64_t;

SubscriptionId NextSubscriptionId();

/// An ordered list of callbacks.
///
/// Callbacks run in the order in which they subscribed. One added or removed while the event is raised counts from the
/// next raise on. The same one added twice runs twice, and removing takes one away. A subscriber that has died is
/// forgotten by itself. The list can be copied to another event, compared with empty and cleared.
template <class... Args>
class Event {
public:
    /// Subscribes a member function: `Changed.Subscribe(this, &View::Redraw)`. It may take fewer arguments than the
    /// event gives: none at all.
    template <class T, class Class, class Result, class... Taken>
    void Subscribe(T* subscriber, Result (Class::*method)(Taken...)) {
        Add(MakeMethod(subscriber, method));
    }
    template <class T, class Class, class Result, class... Taken>
    void Unsubscribe(T* subscriber, Result (Class::*method)(Taken...)) {
        const Handler wanted = MakeMethod(subscriber, method);
        RemoveLast([&](const Handler& handler) { return handler.SameMethod(wanted); });
    }

    /// Subscribes a function that lives as long as `owner`, or for ever without one.
    SubscriptionId Subscribe(const Subscriber* owner, std::function<void(Args...)> function) {
        Handler handler;
        handler.life = owner ? owner->GetLife() : Life();
        handler.isOwned = owner != nullptr;
        handler.id = NextSubscriptionId();
        handler.function = std::make_shared<std::function<void(Args...)>>(std::move(function));
        const SubscriptionId id = handler.id;
        Add(std::move(handler));
        return id;
    }
    SubscriptionId Subscribe(std::function<void(Args...)> function) { return Subscribe(nullptr, std::move(function)); }
    void Unsubscribe(SubscriptionId id) {
        RemoveLast([&](const Handler& handler) { return handler.id != 0 && handler.id == id; });
    }

    void Raise(Args... args) const {
        // The list is never changed while it is shared: whoever subscribes meanwhile works on a copy.
        const std::shared_ptr<std::vector<Handler>> handlers = _handlers;
        if (!handlers) return;
        for (const Handler& handler : *handlers) {
            if (!handler.IsDead()) handler.Call(args...);
        }
    }

    bool IsEmpty() const { return Count() == 0; }
    std::size_t Count() const {
        std::size_t count = 0;
        if (_handlers) {
            for (const Handler& handler : *_handlers)
                count += handler.IsDead() ? 0 : 1;
        }
        return count;
    }
    void Clear() { _handlers.reset(); }

private:
    static constexpr std::size_t MethodSize = 2 * sizeof(void*);

    struct Handler {
        Life life;
        bool isOwned = false;
        void* object = nullptr;
        alignas(void*) std::byte method[MethodSize] = {};
        void (*call)(const Handler&, Args...) = nullptr;
        SubscriptionId id = 0;
        std::shared_ptr<std::function<void(Args...)>> function;

        bool IsDead() const { return isOwned && life.HasEnded(); }
        bool SameMethod(const Handler& other) const {
            return call == other.call && object == other.object && std::memcmp(method, other.method, MethodSize) == 0;
        }
        void Call(Args... args) const {
            if (call) {
                call(*this, args...);
            } else {
                (*function)(args...);
            }
        }
    };

    template <class T, class Class, class Result, class... Taken>
    static Handler MakeMethod(T* subscriber, Result (Class::*method)(Taken...)) {
        using Method = Result (Class::*)(Taken...);
        static_assert(std::is_base_of_v<Subscriber, T>, "only a Subscriber can be forgotten in time when it dies");
        static_assert(sizeof(Method) <= MethodSize);
        Handler handler;
        handler.life = subscriber->GetLife();
        handler.isOwned = true;
        handler.object = static_cast<Class*>(subscriber);
        std::memcpy(handler.method, &method, sizeof(Method));
        handler.call = [](const Handler& self, Args... args) {
            Method target;
            std::memcpy(&target, self.method, sizeof(Method));
            Class* object = static_cast<Class*>(self.object);
            if constexpr (sizeof...(Taken) == 0) {
                (object->*target)();
            } else {
                (object->*target)(args...);
            }
        };
        return handler;
    }

    void Add(Handler handler) {
        std::vector<Handler>& handlers = Own();
        std::erase_if(handlers, [](const Handler& old) { return old.IsDead(); });
        handlers.push_back(std::move(handler));
    }

    template <class Condition>
    void RemoveLast(Condition matches) {
        if (!_handlers) return;
        for (std::size_t i = _handlers->size(); i-- > 0;) {
            if (!matches((*_handlers)[i])) continue;
            std::vector<Handler>& handlers = Own();
            handlers.erase(handlers.begin() + static_cast<std::ptrdiff_t>(i));
            return;
        }
    }

    std::vector<Handler>& Own() {
        if (!_handlers) {
            _handlers = std::make_shared<std::vector<Handler>>();
        } else if (_handlers.use_count() > 1) {
            _handlers = std::make_shared<std::vector<Handler>>(*_handlers);
        }
        return *_handlers;
    }

    std::shared_ptr<std::vector<Handler>> _handlers;
};

}  // namespace Engine
