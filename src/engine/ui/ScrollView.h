#pragma once

#include "engine/base/Event.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// Moves its content behind a window: by finger with inertia and a springy end, by wheel and from code. Layouts:
/// `<scroll id direction="vertical|horizontal|both" gap padding>`: its children lie in a column (a row when
/// horizontal), the content, which is at least as large as the view.
class ScrollView : public Widget {
public:
    /// The box that moves; children go here.
    SceneObject& Content() const { return *_content; }

    void SetDirections(bool horizontal, bool vertical);
    bool ScrollsVertically() const { return _vertical; }
    bool ScrollsHorizontally() const { return _horizontal; }

    /// How far the content is scrolled, from its upper left corner.
    Point Position() const { return _position; }
    void SetPosition(Point position);
    /// The furthest position.
    Point Range() const;
    /// 1 is the top (and the right end), 0 the bottom (and the left end).
    float VerticalPosition() const;
    void SetVerticalPosition(float position);
    void SetHorizontalPosition(float position);
    /// Moves as little as needed to show a box of the content whole.
    void Reveal(const Box& box, float margin = 0);
    void Stop();
    bool IsMoving() const { return _motion.IsRunning(); }

    SceneObject& Inner() override { return *_content; }
    bool IsSolid() const override { return true; }
    bool OnTouched(const PointerEvent& event) override;
    bool TakesDrag(const PointerEvent& event) const override;
    void OnDragBegan(const PointerEvent& event) override;
    void OnDragged(const PointerEvent& event) override;
    void OnDragEnded(const PointerEvent& event) override;
    bool OnWheel(const PointerEvent& event, Point by) override;
    void OnResized() override;
    void OnHidden() override;
    void Read(Attributes& from) override;

protected:
    void OnAttached() override;
    /// The position has changed.
    virtual void OnScrolled() {}
    /// What lies above the position has grown: moves it along, so that nothing moves on the screen.
    void Shift(float down);

private:
    void Place(Point position);
    void Glide(Point speed);
    Routine Move();

    SceneObject* _content = nullptr;
    Point _position;
    Point _speed;
    Point _dragged;
    RoutineHandle _motion;
    bool _horizontal = false;
    bool _vertical = true;
};

}  // namespace Engine
