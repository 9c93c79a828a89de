#include "shell/widgets/SnowEffectHandler.h"

#include <cmath>

#include "engine/base/Random.h"
#include "engine/drawing/Canvas.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Screen.h"

namespace Korvane::Tessivar::Game {
namespace {

constexpr int FlakeCount = 52;
/// So slow a fall looks smooth at 30 steps a second, however fast the screen is.
constexpr double Steps = 30 * SnowEffectHandler::MoveDuration;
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
        const auto fallen = static_cast<float>(std::floor(share * Steps) / Steps);
        if (fallen == _fallen) return;
        RepaintFlakes();
        _fallen = fallen;
        RepaintFlakes();
    });
    _falling.SetLoops(0);
}

void SnowEffectHandler::OnHidden() {
    _falling.Stop();
}

Point SnowEffectHandler::PlaceOf(const Flake& flake) const {
    // What leaves at the lower edge comes in again at the upper one.
    return {flake.place.x * GetBox().Width(), std::fmod(flake.place.y + _fallen, 1.0f) * GetBox().Height()};
}

void SnowEffectHandler::RepaintFlakes() {
    for (const Flake& flake : _flakes)
        Screen::Repaint(GetBox(), Rect::Around(PlaceOf(flake), {2 * flake.radius, 2 * flake.radius}));
}

void SnowEffectHandler::OnDraw(Canvas& canvas, const Rect& /*area*/) {
    const Rect seen = canvas.VisibleArea();
    for (const Flake& flake : _flakes) {
        const Point centre = PlaceOf(flake);
        if (!seen.Inset(-flake.radius - 1).Contains(centre)) continue;
        canvas.FillCircle(centre, flake.radius, Colour::White().WithAlpha(flake.alpha));
    }
}

}  // namespace Korvane::Tessivar::Game
