#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Subscriber.h"

namespace Engine {

/// Names one subscribed function, to take it away again.
using SubscriptionId = std::uint64_t;

/// All of an event that does not depend on its arguments, so that it is compiled once.
class EventBase {
public:
    bool IsEmpty() const { return Count() == 0; }
    std::size_t Count() const;
    void Clear();

protected:
    /// What is called: a member function of `object`, or the function that `object` is.
    struct Callback {
        /// Its real type is known to the event.
        void (*call)() = nullptr;
        void* object = nullptr;
        alignas(void*) std::byte method[2 * sizeof(void*)] = {};
    };

    EventBase();
    EventBase(const EventBase&);
    EventBase(EventBase&&) noexcept;
    EventBase& operator=(const EventBase&);
    EventBase& operator=(EventBase&&) noexcept;
    ~EventBase();

    /// `kept` lives as long as the subscription.
    SubscriptionId Add(const Subscriber* owner, const Callback& callback, std::shared_ptr<void> kept = nullptr);
    void Remove(const Callback& callback);
    void Remove(SubscriptionId id);
    void CallAll(void (*visit)(const void* context, const Callback&), const void* context) const;

private:
    struct Handlers;
    Handlers& Own();

    std::shared_ptr<Handlers> _handlers;
};

/// An ordered list of callbacks.
///
/// Callbacks run in the order in which they subscribed. One added or removed while the event is raised counts from the
/// next raise on. The same one added twice runs twice, and removing takes one away. A subscriber that has died is
/// forgotten by itself. The error of one callback is logged, and the others still run: `Raise` never throws. The list
/// can be copied to another event, compared with empty and cleared.
template <class... Args>
class Event : public EventBase {
public:
    /// Subscribes a member function: `Changed.Subscribe(this, &View::Redraw)`. It may take fewer arguments than the
    /// event gives: none at all.
    template <class T, class Class, class Result, class... Taken>
    void Subscribe(T* subscriber, Result (Class::*method)(Taken...)) {
        static_assert(std::is_base_of_v<Subscriber, T>, "only a Subscriber can be forgotten in time when it dies");
        Add(subscriber, OfMethod(static_cast<Class*>(subscriber), method));
    }
    template <class T, class Class, class Result, class... Taken>
    void Unsubscribe(T* subscriber, Result (Class::*method)(Taken...)) {
        Remove(OfMethod(static_cast<Class*>(subscriber), method));
    }

    /// Subscribes a function that lives as long as `owner`, or for ever without one.
    SubscriptionId Subscribe(const Subscriber* owner, std::function<void(Args...)> function) {
        using Function = std::function<void(Args...)>;
        const Call call = [](const Callback& self, Args... args) { (*static_cast<Function*>(self.object))(args...); };
        const std::shared_ptr<void> kept = std::make_shared<Function>(std::move(function));
        return Add(owner, {reinterpret_cast<void (*)()>(call), kept.get()}, kept);
    }
    SubscriptionId Subscribe(std::function<void(Args...)> function) { return Subscribe(nullptr, std::move(function)); }
    void Unsubscribe(SubscriptionId id) { Remove(id); }

    void Raise(Args... args) const {
        const auto call = [&](const Callback& callback) { reinterpret_cast<Call>(callback.call)(callback, args...); };
        CallAll([](const void* context, const Callback& each) { (*static_cast<decltype(&call)>(context))(each); },
                &call);
    }

private:
    using Call = void (*)(const Callback&, Args...);

    template <class Class, class Result, class... Taken>
    static Callback OfMethod(Class* object, Result (Class::*method)(Taken...)) {
        using Method = Result (Class::*)(Taken...);
        static_assert(sizeof(Method) <= sizeof(Callback::method));
        const Call call = [](const Callback& self, [[maybe_unused]] Args... args) {
            Method target;
            std::memcpy(&target, self.method, sizeof(Method));
            if constexpr (sizeof...(Taken) == 0) {
                (static_cast<Class*>(self.object)->*target)();
            } else {
                (static_cast<Class*>(self.object)->*target)(args...);
            }
        };
        Callback callback{reinterpret_cast<void (*)()>(call), object};
        std::memcpy(callback.method, &method, sizeof(Method));
        return callback;
    }
};

}  // namespace Engine
