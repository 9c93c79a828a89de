#include "shell/widgets/SnowEffectHandler.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/drawing/Canvas.h"
#include "engine/scene/ComponentTypes.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr int FlakeCount = 52;
/// The same sky for everybody.
constexpr int Seed = 12;

}  // namespace

REGISTER_COMPONENT(SnowEffectHandler);

void SnowEffectHandler::OnCreated() {
    RandomGenerator random(Seed);
    for (int i = 0; i < FlakeCount; ++i) {
        Flake flake;
        flake.place = {static_cast<float>(random.Double(0, 1)), static_cast<float>(random.Double(0, 1))};
        flake.radius = static_cast<float>(random.Double(3, 8));
        flake.alpha = static_cast<float>(random.Double(0.12, 0.4));
        _flakes.push_back(flake);
    }
}

void SnowEffectHandler::OnShown() {
    _fallen = 0;
    _falling = Animate(*this, MoveDuration, [this](double share) {
        _fallen = static_cast<float>(share);
        Repaint();
    });
    _falling.SetLoops(0);
}

void SnowEffectHandler::OnHidden() {
    _falling.Stop();
}

void SnowEffectHandler::OnDraw(Canvas& canvas, const Rect& area) {
    for (const Flake& flake : _flakes) {
        // What leaves at the lower edge comes in again at the upper one.
        const float y = std::fmod(flake.place.y + _fallen, 1.0f);
        const Point centre{area.x + flake.place.x * area.width, area.y + y * area.height};
        canvas.FillCircle(centre, flake.radius, Colour::White().WithAlpha(flake.alpha));
    }
}

}  // namespace Korvane::Tessivar::Game
