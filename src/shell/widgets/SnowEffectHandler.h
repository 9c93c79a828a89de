#pragma once

#include <vector>

#include "engine/base/Names.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Widget.h"

namespace Korvane::Tessivar::Game {

/// Snow that falls over its box without end while it is seen: `<box component="SnowEffectHandler" clip="true"/>`. Taps
/// go through it.
class SnowEffectHandler : public Widget {
public:
    /// From the upper to the lower edge.
    static constexpr double MoveDuration = 24;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnDraw(Canvas& canvas, const Rect& area) override;

private:
    struct Flake {
        /// Shares of the box.
        Point place;
        float radius = 0;
        float alpha = 0;
    };
    Point PlaceOf(const Flake& flake) const;
    void RepaintFlakes();

    std::vector<Flake> _flakes;
    Tween _falling;
    /// The share of its height that the snow has fallen.
    float _fallen = 0;
};

}  // namespace Korvane::Tessivar::Game
