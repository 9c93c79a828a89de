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

std::array<float, 4> Fill::FineAt(float place) const {
    const auto channels = [](Colour colour) {
        return std::array<float, 4>{static_cast<float>(colour.r), static_cast<float>(colour.g),
                                    static_cast<float>(colour.b), static_cast<float>(colour.a)};
    };
    if (place <= _stops[0].at || _count < 2) return channels(_stops[0].colour);
    for (int i = 1; i < _count; ++i) {
        const GradientStop& from = _stops[i - 1];
        const GradientStop& to = _stops[i];
        if (place >= to.at) continue;
        std::array<float, 4> mixed = channels(from.colour);
        const std::array<float, 4> end = channels(to.colour);
        const float part = (place - from.at) / (to.at - from.at);
        for (int c = 0; c < 4; ++c)
            mixed[c] += (end[c] - mixed[c]) * part;
        return mixed;
    }
    return channels(_stops[_count - 1].colour);
}

Colour Fill::At(float place) const {
    const std::array<float, 4> fine = FineAt(place);
    const auto whole = [&](int channel) { return static_cast<std::uint8_t>(std::lround(fine[channel])); };
    return {whole(0), whole(1), whole(2), whole(3)};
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
