#pragma once

#include <vector>

#include "engine/drawing/Canvas.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// Small pictures that fly out of the middle of its box, fall and fade: once, each time it is shown. Layouts:
/// `<particles picture="coin" count="8" life="1" size="48" speed="900" gravity="1800">`.
class Particles : public Widget {
public:
    float LifeTime() const { return _life; }

    void OnShown() override;
    void OnHidden() override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    Insets Overflow() const override;
    void Read(Attributes& from) override;

private:
    struct Flight {
        Point speed;
        float size = 0;
        float turn = 0;
    };

    /// Where it is now, from the middle.
    Point PlaceOf(const Flight& flight) const;

    Picture _picture;
    std::vector<Flight> _flights;
    Tween _playing;
    float _time = 0;
    int _count = 8;
    float _life = 1;
    float _size = 48;
    float _speed = 900;
    float _gravity = 1800;
};

}  // namespace Engine
