#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/ui/Binder.h"

namespace Engine {

/// Base of the classes that layout files name as `component`. A view finds its parts, says what it follows, and draws
/// everything in one function:
///
///     void StockView::Bind(Binder& find) {
///         find("price", _price);
///         find.OnClick("sell", this, &StockView::Sell);
///     }
///     void StockView::SetStock(std::shared_ptr<Stock> stock) {
///         _stock = std::move(stock);
///         FollowAnew();
///     }
///     void StockView::Follow() {
///         RedrawOn(_stock->OnPriceChanged, economy.OnBalanceChanged);
///         RedrawOn(economy.OnGlobalTick);  // For a countdown.
///         WhileShown(_stock->OnDelisted, &StockView::Close);
///     }
///     void StockView::Redraw() { _price->SetText(…); }
///
/// Each time it is shown, `Follow`, `OnShown` and `Redraw` run, in this order: hand it its data before. A hidden view
/// hears nothing and costs nothing, and no view ever unsubscribes.
class View : public Component {
public:
    /// Once, before `OnCreated`, when the whole file is built.
    virtual void Bind(Binder& /*find*/) {}

    /// `Redraw` runs before this frame is laid out: once, however often this is called.
    void MarkChanged();
    /// The view, a screen or a recycled cell, was handed another object: it forgets what it followed, and `Follow` and
    /// `Redraw` run at once. A hidden view does that when it is shown.
    void FollowAnew();

protected:
    /// The one place for `WhileShown` and `RedrawOn`, which throw anywhere else.
    virtual void Follow() {}
    /// Shows everything as it is now. Widgets ignore what they show already, so it need not ask what has changed.
    virtual void Redraw() {}

    /// The method takes the event's arguments or none. The event may die before the view.
    template <class... Args, class Class, class Result, class... Taken>
    void WhileShown(Event<Args...>& event, Result (Class::*method)(Taken...)) {
        event.Subscribe(&Following(), [view = static_cast<Class*>(this), method]([[maybe_unused]] Args... args) {
            if constexpr (sizeof...(Taken) == 0) {
                (view->*method)();
            } else {
                (view->*method)(args...);
            }
        });
    }
    /// Each of the events marks the view as changed.
    template <class... Events>
    void RedrawOn(Events&... events) {
        (WhileShown(events, &View::MarkChanged), ...);
    }

private:
    /// Owns the subscriptions of one showing.
    struct Showing : Subscriber {
        using Subscriber::EndSubscriptions;
    };

    void BecomeShown() final;
    void BecomeHidden() final;
    const Subscriber& Following() const;
    void StartFollowing();
    void RedrawNow();
    static void RedrawChanged();

    Showing _showing;
    bool _isInFollow = false;
    bool _isChanged = false;
};

}  // namespace Engine
