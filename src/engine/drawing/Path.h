#pragma once

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <functional>
#include <span>
#include <vector>

#include "engine/drawing/Fill.h"
#include "engine/drawing/Geometry.h"

namespace Engine {

/// The library that shapes letters; it fills and strokes every other shape too.
FT_Library GetShapeLibrary();

/// Whole pixels: right and bottom are the first ones outside.
struct PixelArea {
    int left = 0;
    int top = 0;
    int right = 0;
    int bottom = 0;

    bool IsEmpty() const { return right <= left || bottom <= top; }
    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
    PixelArea Intersection(const PixelArea& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    /// All pixels that the rectangle touches.
    static PixelArea Around(const Rect& rect);
};

/// An outline in pixels.
class Path {
public:
    Path() = default;
    explicit Path(const Matrix& matrix) : _matrix(matrix) {}

    void MoveTo(Point point);
    void LineTo(Point point);
    void CurveTo(Point first, Point second, Point end);
    void Close();

    void AddRounded(const Rect& rect, Corners corners, bool isReversed = false);
    void AddArc(Point centre, float radius, float fromDegrees, float sweepDegrees);
    void AddLine(std::span<const Point> points);

    /// The outline of a line of this thickness (in pixels) along the path, with round joins and ends.
    Path Stroked(float width, bool isClosed) const;

    bool IsEmpty() const { return _points.empty(); }
    /// Calls `paint(y, x, count, cover)` for every run of touched pixels, rows in order, cover 1 to 255.
    void Scan(const PixelArea& clip, const std::function<void(int, int, int, int)>& paint) const;

private:
    void Add(Point point, char tag);

    Matrix _matrix;
    std::vector<FT_Vector> _points;
    std::vector<char> _tags;
    std::vector<short> _ends;
};

void ScanOutline(FT_Outline& outline, const PixelArea& clip, const std::function<void(int, int, int, int)>& paint);

/// Corners of which no two touch along an edge.
Corners FitCorners(Corners corners, Size size);

}  // namespace Engine
