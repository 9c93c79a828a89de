/*
 * Keeps the listener list behind an event and calls its entries. Copied events share one list, and
 * a raise holds a reference of its own while it runs. Adding and removing go through Own, which
 * clones the list first if anyone else holds it, so a running raise goes on over the list it began
 * with.
 */
#include "engine/base/Event.h"

#include <algorithm>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/tasks/MainThread.h"

namespace Engine {

struct EventBase::Handlers {
    struct Handler {
        Callback callback;
        SubscriptionId id = 0;
        bool isOwned = false;
        Life life;
        std::shared_ptr<void> kept;

        // A listener without an owner carries an empty Life, which by itself would count as ended.
        bool IsDead() const { return isOwned && life.HasEnded(); }
    };

    // Searches from the back, so of several equal listeners the one added last goes. The base of a
    // reverse iterator lies one past its element, hence the step before the erase.
    void RemoveLast(auto matches) {
        const auto last = std::find_if(all.rbegin(), all.rend(), matches);
        if (last != all.rend()) all.erase(std::next(last).base());
    }

    std::vector<Handler> all;
};

EventBase::EventBase() = default;
EventBase::EventBase(const EventBase&) = default;
EventBase::EventBase(EventBase&&) noexcept = default;
EventBase& EventBase::operator=(const EventBase&) = default;
EventBase& EventBase::operator=(EventBase&&) noexcept = default;
EventBase::~EventBase() = default;

std::size_t EventBase::Count() const {
    if (!_handlers) return 0;
    return static_cast<std::size_t>(std::ranges::count(_handlers->all, false, &Handlers::Handler::IsDead));
}

void EventBase::Clear() {
    _handlers.reset();
}

// Dead listeners are swept out only here; until then Count and CallAll skip them. Ids count up
// from 1 across all events.
SubscriptionId EventBase::Add(const Subscriber* owner, const Callback& callback, std::shared_ptr<void> kept) {
    static SubscriptionId last = 0;
    std::vector<Handlers::Handler>& all = Own().all;
    std::erase_if(all, [](const Handlers::Handler& old) { return old.IsDead(); });
    all.push_back({callback, ++last, owner != nullptr, owner ? owner->GetLife() : Life(), std::move(kept)});
    return all.back().id;
}

void EventBase::Remove(const Callback& callback) {
    if (!_handlers) return;
    Own().RemoveLast([&](const Handlers::Handler& handler) {
        const Callback& each = handler.callback;
        return each.call == callback.call && each.object == callback.object &&
               std::ranges::equal(each.method, callback.method);
    });
}

void EventBase::Remove(SubscriptionId id) {
    if (_handlers) Own().RemoveLast([id](const Handlers::Handler& handler) { return handler.id == id; });
}

void EventBase::CallAll(void (*visit)(const void* context, const Callback&), const void* context) const {
    // The list is never changed while it is shared: whoever subscribes meanwhile works on a copy.
    const std::shared_ptr<const Handlers> handlers = _handlers;
    if (!handlers) return;
    MainThread::Require("An event was raised");
    for (const Handlers::Handler& handler : handlers->all) {
        // Checked right before each call, so a listener whose owner died earlier in this same
        // raise is skipped.
        if (!handler.IsDead()) RunGuarded("A listener", [&] { visit(context, handler.callback); });
    }
}

EventBase::Handlers& EventBase::Own() {
    if (!_handlers) {
        _handlers = std::make_shared<Handlers>();
    } else if (_handlers.use_count() > 1) {
        // The clone keeps the ids, so earlier subscriptions can still be removed by them.
        _handlers = std::make_shared<Handlers>(*_handlers);
    }
    return *_handlers;
}

}  // namespace Engine
