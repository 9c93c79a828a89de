#include "engine/drawing/Fill.h"

#include <algorithm>

namespace Engine {

Fill Fill::Linear(float degrees, std::initializer_list<GradientStop> stops) {
    Fill fill;
    fill._kind = Kind::Linear;
    fill._degrees = degrees;
    fill._count = static_cast<std::uint8_t>(std::min<std::size_t>(stops.size(), MostStops));
    std::copy_n(stops.begin(), fill._count, fill._stops.begin());
    return fill;
}

Fill Fill::Radial(std::initializer_list<GradientStop> stops) {
    Fill fill = Linear(0, stops);
    fill._kind = Kind::Radial;
    return fill;
}

Colour Fill::At(float place) const {
    if (place <= _stops[0].at || _count < 2) return _stops[0].colour;
    for (int i = 1; i < _count; ++i) {
        const GradientStop& from = _stops[i - 1];
        const GradientStop& to = _stops[i];
        if (place < to.at) return from.colour.Mix(to.colour, (place - from.at) / (to.at - from.at));
    }
    return _stops[_count - 1].colour;
}

Fill Fill::Tinted(Colour tint) const {
    Fill fill = *this;
    for (GradientStop& stop : fill._stops)
        stop.colour = stop.colour * tint;
    return fill;
}

bool Fill::IsOpaque() const {
    return std::all_of(_stops.begin(), _stops.begin() + _count,
                       [](const GradientStop& stop) { return stop.colour.a == 255; });
}

}  // namespace Engine
