#pragma once

#include <cstdint>
#include <vector>

#include "engine/drawing/Fill.h"
#include "engine/drawing/Geometry.h"

namespace Engine {

/// A blurred rounded rectangle: kept coarse, because nothing in it is sharp, and only as large as its corners need,
/// because all between them is the same. All sizes are in pixels.
class ShadowMask {
public:
    /// The latest masks are kept. Valid until the next call. The size counts in whole pixels.
    static const ShadowMask& Get(Size size, const Corners& corners, float deviation);

    /// How far the blur reaches out of the shape.
    int Margin() const { return _margin * _step; }
    /// The coverage of `count` pixels of a row. Pixels count from the upper left corner of the blur around a shape of
    /// this size.
    void Read(int x, int y, int count, Size size, std::uint8_t* cover) const;

private:
    struct Place {
        int cell = 0;
        std::uint32_t part = 0;
    };

    void Build(Size size, const Corners& corners, int radius);
    Place Find(int pixel, int stretched, int cells) const;

    int _step = 1;
    int _margin = 0;
    int _shapeWidth = 0;
    int _shapeHeight = 0;
    int _width = 0;
    int _height = 0;
    std::vector<std::uint8_t> _cells;
};

}  // namespace Engine
