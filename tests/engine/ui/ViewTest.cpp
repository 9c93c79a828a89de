/*
 * Tests views that redraw when the data they follow changes. StockView names its events in Follow,
 * and the base class ties them to the time in which the view is shown. A change only marks the
 * view, and the next frame redraws it, while showing it or handing it another stock redraws at
 * once.
 */
#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/View.h"
#include "tests/support/EngineTest.h"

namespace Engine {
namespace {

struct Stock {
    Event<> changed;
    Event<int> sold;
};

class StockView : public View {
public:
    void SetStock(std::shared_ptr<Stock> stock) {
        _stock = std::move(stock);
        // Moves the subscriptions to the new stock; without it a shown view would go on hearing
        // the old one.
        FollowAnew();
    }
    // Calls RedrawOn outside Follow, which the base class answers with an exception.
    void FollowTooLate() { RedrawOn(_stock->changed); }

    int redraws = 0;
    int sold = 0;
    std::function<void()> whileRedrawing;

private:
    void Follow() override {
        RedrawOn(_stock->changed);
        WhileShown(_stock->sold, &StockView::Count);
    }
    void Redraw() override {
        ++redraws;
        if (whileRedrawing) whileRedrawing();
    }
    void Count(int count) { sold += count; }

    std::shared_ptr<Stock> _stock;
};

class ViewTest : public EngineTest {
protected:
    StockView& Show(const std::shared_ptr<Stock>& shown) {
        // Created inactive because Follow reads the stock: it has to be set before the view is
        // shown.
        auto& view = _root.AddChild("stock", false).Add<StockView>();
        view.SetStock(shown);
        view.Object().SetActive(true);
        return view;
    }

    const std::shared_ptr<Stock> stock = std::make_shared<Stock>();

private:
    SceneObject& _root = Scenes::AddRoot("root");
};

TEST_F(ViewTest, RedrawsWhenShownAndThenOnceAFrameHoweverMuchChanged) {
    StockView& view = Show(stock);
    EXPECT_EQ(view.redraws, 1);
    stock->changed.Raise();
    stock->changed.Raise();
    FrameLoop::Step();
    FrameLoop::Step();
    // One redraw from showing and one for both changes; the second frame adds none.
    EXPECT_EQ(view.redraws, 2);
}

TEST_F(ViewTest, HearsNothingWhileHiddenAndEverythingOnceAfterwards) {
    StockView& view = Show(stock);
    stock->changed.Raise();
    view.Object().SetActive(false);
    stock->sold.Raise(5);
    FrameLoop::Step();
    // The change was still waiting when the view was hidden, and a hidden view is not redrawn.
    EXPECT_EQ(view.redraws, 1);
    view.Object().SetActive(true);
    stock->sold.Raise(2);
    // The five sold while it was hidden are lost to Count.
    EXPECT_EQ(view.sold, 2);
    EXPECT_THROW(view.FollowTooLate(), std::logic_error);
}

TEST_F(ViewTest, FollowsOnlyTheObjectThatItWasHandedLast) {
    StockView& view = Show(stock);
    const auto other = std::make_shared<Stock>();
    view.SetStock(other);
    EXPECT_EQ(view.redraws, 2);
    stock->sold.Raise(5);
    other->sold.Raise(2);
    EXPECT_EQ(view.sold, 2);
}

TEST_F(ViewTest, AViewMarkedByAnotherRedrawsInTheSameFrameAndNoneHoldsItUp) {
    StockView& outer = Show(stock);
    StockView& inner = Show(std::make_shared<Stock>());
    outer.whileRedrawing = [&] {
        inner.MarkChanged();
        // The outer view marks itself again in each redraw, so the frame has to end although
        // something is still marked.
        outer.MarkChanged();
    };
    stock->changed.Raise();
    FrameLoop::Step();
    EXPECT_GT(inner.redraws, 1);
    outer.whileRedrawing = nullptr;
}

}  // namespace
}  // namespace Engine
