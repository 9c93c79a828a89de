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

void Particles::OnDraw(Canvas& canvas, const Rect& area) {
    if (!_playing.IsRunning() || _picture.IsEmpty()) return;
    const float left = (_life - _time) / (_life * Fading);
    const Colour tint = Colour::White().WithAlpha(std::clamp(left, 0.0f, 1.0f));
    std::vector<Particle> particles;
    particles.reserve(_flights.size());
    for (const Flight& flight : _flights) {
        const Point fallen{0, _gravity * _time * _time / 2};
        particles.push_back({area.Centre() + flight.speed * _time + fallen, flight.size, flight.turn * _time, tint});
    }
    canvas.DrawParticles(_picture, particles);
}

Insets Particles::Overflow() const {
    const float side = _speed * _life + _size;
    const float up = _gravity > 0 ? _speed * _speed / (2 * _gravity) + _size : side;
    return {side, up, side, _gravity * _life * _life / 2 + _size};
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
