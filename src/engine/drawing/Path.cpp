#include "engine/drawing/Path.h"

#include FT_IMAGE_H
#include FT_STROKER_H

#include <numbers>
#include <stdexcept>

namespace Engine {
namespace {

/// Handles of a quarter circle drawn as a curve.
constexpr float Handle = 0.5522847f;
constexpr float Furthest = 30000;
/// The library counts points in 16 bits; strokes need several for each.
constexpr std::size_t MostPoints = 32000;

using Paint = std::function<void(int, int, int, int)>;

void PaintSpans(int y, int count, const FT_Span* spans, void* user) {
    const Paint& paint = *static_cast<const Paint*>(user);
    for (int i = 0; i < count; ++i) {
        if (spans[i].coverage > 0) paint(y, spans[i].x, spans[i].len, spans[i].coverage);
    }
}

}  // namespace

FT_Library GetShapeLibrary() {
    static const FT_Library library = [] {
        FT_Library created = nullptr;
        if (FT_Init_FreeType(&created) != 0) throw std::runtime_error("The font library does not start");
        return created;
    }();
    return library;
}

PixelArea PixelArea::Around(const Rect& rect) {
    const auto whole = [](float value) { return static_cast<int>(std::clamp(value, -Furthest, Furthest)); };
    return {whole(std::floor(rect.Left())), whole(std::floor(rect.Top())), whole(std::ceil(rect.Right())),
            whole(std::ceil(rect.Bottom()))};
}

Corners FitCorners(Corners corners, Size size) {
    const auto positive = [](float& radius) { radius = std::max(0.0f, radius); };
    positive(corners.topLeft);
    positive(corners.topRight);
    positive(corners.bottomRight);
    positive(corners.bottomLeft);
    float factor = 1;
    const auto fit = [&factor](float room, float first, float second) {
        if (first + second > room) factor = std::min(factor, room / (first + second));
    };
    fit(size.width, corners.topLeft, corners.topRight);
    fit(size.width, corners.bottomLeft, corners.bottomRight);
    fit(size.height, corners.topLeft, corners.bottomLeft);
    fit(size.height, corners.topRight, corners.bottomRight);
    return {corners.topLeft * factor, corners.topRight * factor, corners.bottomRight * factor,
            corners.bottomLeft * factor};
}

void Path::Add(Point point, char tag) {
    const Point pixel = _matrix.Apply(point);
    const auto fixed = [](float value) {
        return static_cast<FT_Pos>(std::lround(std::clamp(std::isfinite(value) ? value : 0, -Furthest, Furthest) * 64));
    };
    _points.push_back({fixed(pixel.x), fixed(pixel.y)});
    _tags.push_back(tag);
}

void Path::MoveTo(Point point) {
    Close();
    Add(point, FT_CURVE_TAG_ON);
}

void Path::LineTo(Point point) {
    Add(point, FT_CURVE_TAG_ON);
}

void Path::CurveTo(Point first, Point second, Point end) {
    Add(first, FT_CURVE_TAG_CUBIC);
    Add(second, FT_CURVE_TAG_CUBIC);
    Add(end, FT_CURVE_TAG_ON);
}

void Path::Close() {
    const std::size_t done = _ends.empty() ? 0 : static_cast<std::size_t>(_ends.back()) + 1;
    if (_points.size() > done) _ends.push_back(static_cast<short>(_points.size() - 1));
}

void Path::AddRounded(const Rect& rect, Corners corners, bool isReversed) {
    corners = FitCorners(corners, rect.GetSize());
    const float left = rect.Left();
    const float top = rect.Top();
    const float right = rect.Right();
    const float bottom = rect.Bottom();
    const float rest = 1 - Handle;
    const Corners& r = corners;
    struct Corner {
        Point start, first, second, end;
        bool isRound;
    };
    Corner shape[] = {{{left, top + r.topLeft},
                       {left, top + r.topLeft * rest},
                       {left + r.topLeft * rest, top},
                       {left + r.topLeft, top},
                       r.topLeft > 0},
                      {{right - r.topRight, top},
                       {right - r.topRight * rest, top},
                       {right, top + r.topRight * rest},
                       {right, top + r.topRight},
                       r.topRight > 0},
                      {{right, bottom - r.bottomRight},
                       {right, bottom - r.bottomRight * rest},
                       {right - r.bottomRight * rest, bottom},
                       {right - r.bottomRight, bottom},
                       r.bottomRight > 0},
                      {{left + r.bottomLeft, bottom},
                       {left + r.bottomLeft * rest, bottom},
                       {left, bottom - r.bottomLeft * rest},
                       {left, bottom - r.bottomLeft},
                       r.bottomLeft > 0}};
    if (isReversed) {
        std::reverse(std::begin(shape), std::end(shape));
        for (Corner& corner : shape) {
            std::swap(corner.start, corner.end);
            std::swap(corner.first, corner.second);
        }
    }
    Close();
    for (const Corner& corner : shape) {
        Add(corner.start, FT_CURVE_TAG_ON);
        if (corner.isRound) CurveTo(corner.first, corner.second, corner.end);
    }
    Close();
}

void Path::AddArc(Point centre, float radius, float fromDegrees, float sweepDegrees) {
    const int parts = std::max(1, static_cast<int>(std::ceil(std::abs(sweepDegrees) / 90 - 0.001f)));
    const float step = sweepDegrees / static_cast<float>(parts) * std::numbers::pi_v<float> / 180;
    const float handle = 4.0f / 3 * std::tan(step / 4) * radius;
    float angle = (fromDegrees - 90) * std::numbers::pi_v<float> / 180;
    const auto at = [&](float place) { return centre + Point{std::cos(place), std::sin(place)} * radius; };
    const auto along = [&](float place) { return Point{-std::sin(place), std::cos(place)} * handle; };
    MoveTo(at(angle));
    for (int i = 0; i < parts; ++i, angle += step) {
        CurveTo(at(angle) + along(angle), at(angle + step) - along(angle + step), at(angle + step));
    }
}

void Path::AddLine(std::span<const Point> points) {
    Point last;
    bool isFirst = true;
    for (const Point point : points) {
        if (_points.size() >= MostPoints / 8) break;
        // Steps too small to see cost time and turn the joins ragged.
        const Point pixel = _matrix.Apply(point);
        const bool isLast = &point == &points.back();
        if (!isFirst && !isLast && std::abs(pixel.x - last.x) < 0.4f && std::abs(pixel.y - last.y) < 0.4f) continue;
        last = pixel;
        isFirst ? MoveTo(point) : LineTo(point);
        isFirst = false;
    }
}

Path Path::Stroked(float width, bool isClosed) const {
    Path result;
    if (_points.empty() || width <= 0) return result;
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(GetShapeLibrary(), &stroker) != 0) return result;
    FT_Stroker_Set(stroker, std::lround(width * 32), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);

    std::size_t first = 0;
    std::vector<short> ends = _ends;
    if (ends.empty() || static_cast<std::size_t>(ends.back()) + 1 < _points.size()) {
        ends.push_back(static_cast<short>(_points.size() - 1));
    }
    for (const short end : ends) {
        std::vector<FT_Vector> points(_points.begin() + static_cast<std::ptrdiff_t>(first), _points.begin() + end + 1);
        // A line without length is a dot.
        if (points.size() == 1) points.resize(2, {points[0].x + 1, points[0].y});
        FT_Stroker_BeginSubPath(stroker, &points[0], isClosed ? 0 : 1);
        for (std::size_t i = 1; i < points.size(); ++i) {
            if (first + i < _tags.size() && _tags[first + i] == FT_CURVE_TAG_CUBIC && i + 2 < points.size()) {
                FT_Stroker_CubicTo(stroker, &points[i], &points[i + 1], &points[i + 2]);
                i += 2;
            } else {
                FT_Stroker_LineTo(stroker, &points[i]);
            }
        }
        FT_Stroker_EndSubPath(stroker);
        first = static_cast<std::size_t>(end) + 1;
    }

    FT_UInt pointCount = 0;
    FT_UInt contourCount = 0;
    if (FT_Stroker_GetCounts(stroker, &pointCount, &contourCount) == 0 && pointCount > 0 && pointCount < MostPoints) {
        FT_Outline outline;
        if (FT_Outline_New(GetShapeLibrary(), pointCount, static_cast<FT_Int>(contourCount), &outline) == 0) {
            outline.n_points = 0;
            outline.n_contours = 0;
            FT_Stroker_Export(stroker, &outline);
            result._points.assign(outline.points, outline.points + outline.n_points);
            result._tags.assign(outline.tags, outline.tags + outline.n_points);
            result._ends.assign(outline.contours, outline.contours + outline.n_contours);
            FT_Outline_Done(GetShapeLibrary(), &outline);
        }
    }
    FT_Stroker_Done(stroker);
    return result;
}

void Path::Scan(const PixelArea& clip, const Paint& paint) const {
    if (_points.empty() || _points.size() > MostPoints) return;
    Path closed = *this;
    closed.Close();
    FT_Outline outline{};
    outline.n_points = static_cast<short>(closed._points.size());
    outline.n_contours = static_cast<short>(closed._ends.size());
    outline.points = closed._points.data();
    // Since FreeType 2.13.3 these have no sign.
    outline.tags = reinterpret_cast<decltype(outline.tags)>(closed._tags.data());
    outline.contours = reinterpret_cast<decltype(outline.contours)>(closed._ends.data());
    ScanOutline(outline, clip, paint);
}

void ScanOutline(FT_Outline& outline, const PixelArea& clip, const Paint& paint) {
    if (clip.IsEmpty()) return;
    FT_Raster_Params params{};
    params.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
    params.gray_spans = PaintSpans;
    params.user = const_cast<Paint*>(&paint);
    params.clip_box = {clip.left, clip.top, clip.right, clip.bottom};
    FT_Outline_Render(GetShapeLibrary(), &outline, &params);
}

}  // namespace Engine
