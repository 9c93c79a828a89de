#include "engine/ui/Particles.h"

#include <cmath>
#include <numbers>

#include "engine/base/Random.h"
#include "engine/ui/Attributes.h"

namespace Engine {
namespace {

/// Upwards and to both sides, in radians from straight up.
constexpr float Spread = 1.2f;
constexpr float FastestTurn = 360;
/// The last part of the life, in which they fade.
constexpr float Fading = 0.4f;

}  // namespace

void Particles::OnShown() {
    _flights.clear();
    _time = 0;
    for (int i = 0; i < _count; ++i) {
        const float angle = Random::Float(-Spread, Spread);
        const float speed = _speed * Random::Float(0.5f, 1);
        _flights.push_back({{std::sin(angle) * speed, -std::cos(angle) * speed},
                            _size * Random::Float(0.6f, 1),
                            Random::Float(-FastestTurn, FastestTurn)});
    }
    _playing = Animate(*this, static_cast<double>(_life), [this](double share) {
        _time = static_cast<float>(share) * _life;
        Repaint();
    });
}
void Particles::OnHidden() {
    _playing.Stop();
}

Point Particles::PlaceOf(const Flight& flight) const {
    return flight.speed * _time + Point{0, _gravity * _time * _time / 2};
}

void Particles::OnDraw(Canvas& canvas, const Rect& area) {
    if (!_playing.IsRunning() || _picture.IsEmpty()) return;
    const float left = (_life - _time) / (_life * Fading);
    const Colour tint = Colour::White().WithAlpha(std::clamp(left, 0.0f, 1.0f));
    std::vector<Particle> particles;
    particles.reserve(_flights.size());
    for (const Flight& flight : _flights)
        particles.push_back({area.Centre() + PlaceOf(flight), flight.size, flight.turn * _time, tint});
    canvas.DrawParticles(_picture, particles);
}

Insets Particles::Overflow() const {
    // Only where they are: each frame draws what lies under this.
    Insets beyond;
    for (const Flight& flight : _flights) {
        const Point at = PlaceOf(flight);
        beyond = {std::max(beyond.left, flight.size - at.x), std::max(beyond.top, flight.size - at.y),
                  std::max(beyond.right, flight.size + at.x), std::max(beyond.bottom, flight.size + at.y)};
    }
    return beyond;
}

void Particles::Read(Attributes& from) {
    std::string name;
    if (from.Take("picture", name)) _picture = Pictures::Get(name);
    from.Take("count", _count);
    from.Take("life", _life);
    from.Take("size", _size);
    from.Take("speed", _speed);
    from.Take("gravity", _gravity);
    if (_life <= 0) from.Fail("particles need a life above 0");
}

}  // namespace Engine
