/*
 * Draws shapes, bitmaps, pictures, shadows and text into a bitmap, under a current matrix, clip
 * and opacity. The drawing methods map their geometry to pixels and pass a shader with a path, a
 * pixel area or a glyph outline to the painter, which cuts it to the clip and blends it run by
 * run; glyph masks, shadows and Clear write rows directly. Save and Restore stack the state.
 * BeginLayer may send drawing to a bitmap of its own, which EndLayer blends into the target below,
 * so layers close in the reverse order of opening.
 */
#include "engine/drawing/Canvas.h"

#include <cstdint>

#include "engine/drawing/Font.h"
#include "engine/drawing/Path.h"
#include "engine/drawing/Pixels.h"
#include "engine/drawing/Shaders.h"
#include "engine/drawing/ShadowMask.h"
#include "engine/drawing/TextData.h"

namespace Engine {
namespace {

// Rounds each edge by itself rather than the size, so rectangles that share an edge still meet
// after rounding. An extent from 10.2 to 10.4 would round to nothing; its right edge is pushed out
// to 11.
Rect Snapped(const Rect& rect) {
    const float left = std::round(rect.Left());
    const float top = std::round(rect.Top());
    // What has a size never vanishes.
    const float right = std::max(std::round(rect.Right()), rect.width > 0 ? left + 1 : left);
    const float bottom = std::max(std::round(rect.Bottom()), rect.height > 0 ? top + 1 : top);
    return Rect::FromEdges(left, top, right, bottom);
}

// The part stays attached to the side it is filled from: 0.25 of an extent from 0 to 100, filled
// from the right, runs from 75 to 100. Shares outside 0 to 1 are clamped.
Rect PartFilled(const Rect& rect, FillFrom from, float filled) {
    const float part = std::clamp(filled, 0.0f, 1.0f);
    switch (from) {
        case FillFrom::Left:
            return {rect.x, rect.y, rect.width * part, rect.height};
        case FillFrom::Right:
            return {rect.Right() - rect.width * part, rect.y, rect.width * part, rect.height};
        case FillFrom::Top:
            return {rect.x, rect.y, rect.width, rect.height * part};
        case FillFrom::Bottom:
            return {rect.x, rect.Bottom() - rect.height * part, rect.width, rect.height * part};
    }
    return rect;
}

}  // namespace

// Holds what the canvas keeps between calls. Row and PaintRun check no bounds, so whatever reaches
// them must already be cut to state.clip, which lies inside the current target.
class Canvas::Painter {
public:
    // Save copies this whole and Restore puts it back, so a change to a field lasts until the
    // matching Restore. The clip is kept in canvas pixels: a later change of the matrix does not
    // move it.
    struct State {
        Matrix matrix;
        PixelArea clip;
        Colour tint = Colour::White();
        float opacity = 1;
        bool isMoving = false;
    };

    // The pixels stay empty when the layer needs no bitmap of its own; its contents then go
    // straight to the target below, and EndLayer has nothing to blend.
    struct Layer {
        Bitmap pixels;
        Bitmap* below = nullptr;
        PixelArea area;
        /// Of the pixels in the target below.
        PixelArea belowOrigin;
        // Length of the saved stack just after BeginLayer's own Save, so the state to return to is
        // the last of that many.
        std::size_t states = 0;
        float opacity = 1;
        // Already in canvas pixels, so changes of the matrix inside the layer do not affect it.
        // Filled in only when isCut is set.
        Path shape;
        bool isCut = false;
    };

    Painter(Bitmap& bitmap, const Rect& clip) : target(&bitmap) {
        // Cutting to the bitmap here is what keeps later writes inside it, since the clip is
        // narrowed further but not widened beyond this.
        state.clip = PixelArea::Around(clip).Intersection({0, 0, bitmap.Width(), bitmap.Height()});
    }

    // Applies the state's tint and opacity to a colour: an alpha of 0.8 under an opacity of 0.5
    // becomes 0.4.
    Colour Tinted(Colour colour) const {
        const Colour tinted = state.tint == Colour::White() ? colour : colour * state.tint;
        return state.opacity >= 1 ? tinted : tinted.WithAlpha(tinted.Alpha() * state.opacity);
    }

    // Shifted so that it can be indexed with canvas columns: in a layer whose origin is at column
    // 100, adding 120 reaches column 20 of its bitmap.
    std::uint32_t* Row(int y) { return target->Row(y - origin.top) - origin.left; }

    // The one place where shaders meet the target. The cover runs up to 255, which means fully
    // covered; the run must lie within the clip.
    void PaintRun(int y, int x, int count, int cover, const Shader& shader) {
        std::uint32_t* row = Row(y) + x;
        // A shader with a single colour for this row needs no row of pixels, so the cover is
        // multiplied into that colour once for the whole run.
        if (const std::optional<std::uint32_t> single = shader.Single(y)) {
            const std::uint32_t colour = *single;
            Pixels::BlendColour(row, count,
                                cover == 255 ? colour : Pixels::Times(colour, static_cast<unsigned>(cover)));
            return;
        }
        // The buffer only grows and is reused by later runs. The shader may fill it or return a
        // pointer to pixels elsewhere, so the returned pointer is the one to read.
        if (static_cast<int>(_room.size()) < count) _room.resize(count);
        const std::uint32_t* pixels = shader.Row(x, y, count, _room.data());
        Pixels::BlendRow(row, pixels, count, static_cast<unsigned>(cover));
    }

    // The path must already be in canvas pixels. The scan is limited to the clip, which PaintRun
    // relies on.
    void Paint(const Path& path, const Shader& shader) {
        path.Scan(state.clip, [&](int y, int x, int count, int cover) { PaintRun(y, x, count, cover, shader); });
    }

    void PaintArea(const PixelArea& area, const Shader& shader) {
        const PixelArea seen = area.Intersection(state.clip);
        if (seen.IsEmpty()) return;
        for (int y = seen.top; y < seen.bottom; ++y)
            PaintRun(y, seen.left, seen.Width(), 255, shader);
    }

    /// Calls `use` with the shader of a fill that runs across `rect`.
    template <class Use>
    void WithFill(const Fill& fill, const Rect& rect, Use use) {
        if (fill.GetKind() == Fill::Kind::Solid) {
            // The tint goes into the colour itself, and a fully transparent result skips the
            // drawing altogether.
            const Colour colour = Tinted(fill.First());
            if (colour.a > 0) use(SolidShader(colour));
            return;
        }
        // The gradient is laid out in the units of rect, so each pixel has to be mapped back
        // through the inverse. A matrix that cannot be inverted squeezes everything flat, and
        // nothing is drawn.
        if (const std::optional<Matrix> back = state.matrix.Inverted()) {
            use(GradientShader(fill.Tinted(Tinted(Colour::White())), rect, *back));
        }
    }

    void FillRounded(const Rect& rect, const Corners& corners, const Fill& fill) {
        const Matrix& matrix = state.matrix;
        if (rect.IsEmpty() || IsOutside(matrix.Bounds(rect))) return;
        WithFill(fill, rect, [&](const Shader& shader) {
            // Turned rectangles keep their exact corners and get smooth edges from the path scan.
            // Only upright ones are snapped to whole pixels below.
            if (!matrix.IsAxisAligned()) {
                Path path(matrix);
                path.AddRounded(rect, corners);
                Paint(path, shader);
                return;
            }
            const Rect pixels = Snapped(matrix.Bounds(rect));
            if (corners.IsSquare()) {
                PaintArea(PixelArea::Around(pixels), shader);
                return;
            }
            Path path;
            path.AddRounded(pixels, PixelCorners(corners));
            Paint(path, shader);
        });
    }

    // Corners are measured in the units of the matrix, but paths built from snapped rectangles are
    // in pixels, so the radii have to be scaled separately.
    Corners PixelCorners(const Corners& corners) const {
        const float scale = state.matrix.MeanScale();
        return {corners.topLeft * scale, corners.topRight * scale, corners.bottomRight * scale,
                corners.bottomLeft * scale};
    }

    bool IsOutside(const Rect& pixels) const { return PixelArea::Around(pixels).Intersection(state.clip).IsEmpty(); }

    /// Shows a bitmap in a rectangle, cut to `shown` with round corners.
    void PaintBitmap(const Bitmap& bitmap, const Rect& rect, const Rect& shown, const Corners& corners, Colour tint) {
        const Colour tinted = Tinted(tint);
        // Empty rectangles must stop here: the scaling below divides by their width and height.
        if (tinted.a == 0 || rect.IsEmpty() || shown.IsEmpty()) return;
        const Matrix& matrix = state.matrix;
        const auto width = static_cast<float>(bitmap.Width());
        const auto height = static_cast<float>(bitmap.Height());
        // Mirrored pictures take the general way below, because Bounds returns a plain rectangle
        // and would lose the flip.
        if (matrix.IsAxisAligned() && matrix.a > 0 && matrix.d > 0) {
            Rect pixels = matrix.Bounds(rect);
            // One pixel for one pixel wherever it comes near enough: the picture stays sharp.
            const bool isExact = std::abs(pixels.width - width) < 1 && std::abs(pixels.height - height) < 1;
            if (isExact) pixels = {std::round(pixels.x), std::round(pixels.y), width, height};
            // Maps canvas pixels to bitmap pixels; the right-hand factor applies first. A 64-pixel
            // bitmap drawn 128 wide at column 10 gets column 74 from its column 32.
            const Matrix toBitmap = Matrix::Scaling(width / pixels.width, height / pixels.height) *
                                    Matrix::Translation({-pixels.x, -pixels.y});
            const BitmapShader shader(bitmap, toBitmap, tinted);
            // An exact picture shown whole covers just its own rounded pixels. Snapping the
            // cut-out instead could make it a pixel larger or smaller than the bitmap.
            const Rect seen = shown == rect ? (isExact ? pixels : Snapped(pixels)) : Snapped(matrix.Bounds(shown));
            if (corners.IsSquare()) {
                PaintArea(PixelArea::Around(seen), shader);
            } else {
                Path path;
                path.AddRounded(seen, PixelCorners(corners));
                Paint(path, shader);
            }
            return;
        }
        const std::optional<Matrix> back = matrix.Inverted();
        if (!back) return;
        // Read from right to left: canvas pixel to the units of rect, then relative to its corner,
        // then scaled to bitmap pixels.
        const BitmapShader shader(
            bitmap,
            Matrix::Scaling(width / rect.width, height / rect.height) * Matrix::Translation({-rect.x, -rect.y}) * *back,
            tinted);
        Path path(matrix);
        path.AddRounded(shown, corners);
        Paint(path, shader);
    }

    // Measures along the axes of the matrix rather than taking the bounds, so a picture turned by
    // 45 degrees does not count as larger than it is.
    Size PixelSize(const Rect& rect) const {
        const Matrix& matrix = state.matrix;
        return {rect.width * std::hypot(matrix.a, matrix.b), rect.height * std::hypot(matrix.c, matrix.d)};
    }

    // The mask's left and top are offsets from the pen position x, y. The mask is cut to the clip
    // by hand, since it does not pass through PaintRun.
    void PaintMask(const Font::Mask& mask, int x, int y, std::uint32_t colour) {
        const int left = std::max(state.clip.left, x + mask.left);
        const int right = std::min(state.clip.right, x + mask.left + mask.width);
        const int top = std::max(state.clip.top, y + mask.top);
        const int bottom = std::min(state.clip.bottom, y + mask.top + mask.height);
        if (right <= left) return;
        for (int line = top; line < bottom; ++line) {
            // Skips the rows and columns of the mask that the clip cut away; its rows lie
            // mask.width bytes apart.
            const std::uint8_t* cover =
                mask.cover.data() + static_cast<std::size_t>(line - y - mask.top) * mask.width + (left - x - mask.left);
            Pixels::BlendMask(Row(line) + left, cover, right - left, colour);
        }
    }

    Bitmap* target;
    /// Where the target's first pixel lies on the canvas.
    PixelArea origin;
    State state;
    std::vector<State> saved;
    // Held by pointer so that a layer's bitmap keeps its address when this vector grows: target
    // and the below of a nested layer point to it.
    std::vector<std::unique_ptr<Layer>> layers;

private:
    std::vector<std::uint32_t> _room;
};

Canvas::Canvas(Bitmap& target)
    : Canvas(target, {0, 0, static_cast<float>(target.Width()), static_cast<float>(target.Height())}) {}

// The clip limits drawing but does not shift it: coordinates still count from the first pixel of
// the target.
Canvas::Canvas(Bitmap& target, const Rect& clipInPixels) : _painter(std::make_unique<Painter>(target, clipInPixels)) {}

// Defined here, where Painter is complete; unique_ptr could not delete it otherwise.
Canvas::~Canvas() = default;

void Canvas::Save() {
    _painter->saved.push_back(_painter->state);
}

void Canvas::Restore() {
    // A Restore without a Save leaves the state as it is.
    if (_painter->saved.empty()) return;
    _painter->state = _painter->saved.back();
    _painter->saved.pop_back();
}

void Canvas::Transform(const Matrix& matrix) {
    // Multiplied on the right, so the newest transform applies to points first, and earlier ones
    // act on its result.
    _painter->state.matrix = _painter->state.matrix * matrix;
}

const Matrix& Canvas::GetTransform() const {
    return _painter->state.matrix;
}

void Canvas::Clip(const Rect& rect) {
    Painter::State& state = _painter->state;
    // Under a turned matrix the clip is the upright box around the rectangle, not its exact shape.
    // An empty rectangle is replaced first, because a turned one without width could still have
    // bounds with an area.
    const Rect pixels = rect.IsEmpty() ? Rect() : Snapped(state.matrix.Bounds(rect));
    state.clip = state.clip.Intersection(PixelArea::Around(pixels));
}

bool Canvas::IsVisible(const Rect& rect) const {
    // Grown by a pixel, because rounding can carry a shape slightly past its exact bounds. A shape
    // just outside may therefore count as visible.
    return !_painter->IsOutside(_painter->state.matrix.Bounds(rect).Inset(-1));
}

Rect Canvas::VisibleArea() const {
    const Painter::State& state = _painter->state;
    const std::optional<Matrix> back = state.matrix.Inverted();
    if (!back || state.clip.IsEmpty()) return {};
    // In the units of the current matrix. Under a turned matrix this is the box around the clip,
    // so it may include places that are not visible.
    return back->Bounds(Rect::FromEdges(static_cast<float>(state.clip.left), static_cast<float>(state.clip.top),
                                        static_cast<float>(state.clip.right), static_cast<float>(state.clip.bottom)));
}

void Canvas::MultiplyOpacity(float opacity) {
    // Nested calls multiply: 0.5 inside 0.5 gives 0.25. The clamp means that a call cannot raise
    // the opacity again; only Restore brings it back.
    _painter->state.opacity *= std::clamp(opacity, 0.0f, 1.0f);
}

void Canvas::TreatAsMoving() {
    _painter->state.isMoving = true;
}

void Canvas::BeginLayer(const Rect& bounds, float opacity, const Corners& corners) {
    Painter& painter = *_painter;
    // Must come before the clip and opacity change below, so that EndLayer returns to the state
    // outside the layer.
    Save();
    auto layer = std::make_unique<Painter::Layer>();
    layer->states = painter.saved.size();
    layer->below = painter.target;
    layer->belowOrigin = painter.origin;
    // The opacity so far moves from the state to the layer and is set to 1 for the contents. Left
    // in both places, it would count twice: 0.5 would show as 0.25.
    layer->opacity = std::clamp(opacity, 0.0f, 1.0f) * painter.state.opacity;
    layer->isCut = !corners.IsSquare();
    if (layer->isCut) {
        const Matrix& matrix = painter.state.matrix;
        if (matrix.IsAxisAligned()) {
            layer->shape.AddRounded(Snapped(matrix.Bounds(bounds)), painter.PixelCorners(corners));
        } else {
            layer->shape = Path(matrix);
            layer->shape.AddRounded(bounds, corners);
        }
    }
    Clip(bounds);
    painter.state.opacity = 1;
    // Invisible layers are not drawn at all.
    if (layer->opacity <= 0) painter.state.clip = {};
    layer->area = painter.state.clip;
    // Full opacity without round corners looks the same drawn directly, so no bitmap is made.
    // Otherwise the bitmap covers just the clipped area, and its origin tells Row where that lies.
    if (!layer->area.IsEmpty() && (layer->opacity < 1 || layer->isCut)) {
        layer->pixels = Bitmap(layer->area.Width(), layer->area.Height());
        painter.target = &layer->pixels;
        painter.origin = layer->area;
    }
    painter.layers.push_back(std::move(layer));
}

void Canvas::EndLayer() {
    Painter& painter = *_painter;
    if (painter.layers.empty()) return;
    const std::unique_ptr<Painter::Layer> layer = std::move(painter.layers.back());
    painter.layers.pop_back();
    // Drops states that were saved inside the layer and not restored, so that the Restore below
    // takes the one BeginLayer saved. The target has to change back before painting, or the layer
    // would be blended into itself.
    painter.saved.resize(layer->states);
    painter.target = layer->below;
    painter.origin = layer->belowOrigin;
    Restore();
    if (layer->pixels.IsEmpty()) return;
    // White leaves the colours alone: the contents were tinted as they were drawn, so only the
    // layer's opacity remains to be applied.
    const BitmapShader shader(
        layer->pixels,
        Matrix::Translation({-static_cast<float>(layer->area.left), -static_cast<float>(layer->area.top)}),
        Colour::White().WithAlpha(layer->opacity));
    if (!layer->isCut) {
        painter.PaintArea(layer->area, shader);
        return;
    }
    const PixelArea clip = painter.state.clip;
    // The bitmap has no pixels outside the layer's area, so the shape may not be painted beyond
    // it. The former clip is put back afterwards.
    painter.state.clip = clip.Intersection(layer->area);
    painter.Paint(layer->shape, shader);
    painter.state.clip = clip;
}

void Canvas::Clear(Colour colour) {
    const PixelArea& clip = _painter->state.clip;
    // Replaces pixels instead of blending them, so a transparent colour really erases. The tint
    // and opacity of the state are not applied.
    for (int y = clip.top; y < clip.bottom && clip.Width() > 0; ++y) {
        std::fill_n(_painter->Row(y) + clip.left, clip.Width(), Pixels::Pack(colour));
    }
}

void Canvas::FillRect(const Rect& rect, const Fill& fill) {
    _painter->FillRounded(rect, {}, fill);
}

void Canvas::FillRounded(const Rect& rect, const Corners& corners, const Fill& fill) {
    _painter->FillRounded(rect, corners, fill);
}

void Canvas::StrokeRounded(const Rect& rect, const Corners& corners, float width, Colour colour) {
    Painter& painter = *_painter;
    const Matrix& matrix = painter.state.matrix;
    const Colour tinted = painter.Tinted(colour);
    if (rect.IsEmpty() || width <= 0 || tinted.a == 0 || painter.IsOutside(matrix.Bounds(rect))) return;
    const bool isUpright = matrix.IsAxisAligned();
    // The line lies wholly inside this outline. Upright ones are worked out in pixels, turned ones
    // in the units of the matrix, which the path then applies.
    const Rect outer = isUpright ? Snapped(matrix.Bounds(rect)) : rect;
    const Corners outerCorners = FitCorners(isUpright ? painter.PixelCorners(corners) : corners, outer.GetSize());
    const float line = isUpright ? std::max(1.0f, std::round(width * matrix.MeanScale())) : width;
    // The inner corner shares its centre with the outer one, which keeps the line equally wide
    // around it: radius 8 with a line of 2 gives 6.
    const auto inner = [line](float radius) { return std::max(0.0f, radius - line); };
    Path path(isUpright ? Matrix() : matrix);
    path.AddRounded(outer, outerCorners);
    // Where the lines of two opposite sides would meet, there is no hole and the shape is filled:
    // a height of 10 with a line of 5, for example.
    if (line * 2 < std::min(outer.width, outer.height)) {
        path.AddRounded(outer.Inset(line),
                        {inner(outerCorners.topLeft), inner(outerCorners.topRight), inner(outerCorners.bottomRight),
                         inner(outerCorners.bottomLeft)},
                        true);
    }
    painter.Paint(path, SolidShader(tinted));
}

void Canvas::DrawHairline(const Rect& rect, Colour colour) {
    const Matrix& matrix = _painter->state.matrix;
    if (!matrix.IsAxisAligned()) {
        FillRect(rect, colour);
        return;
    }
    Rect pixels = matrix.Bounds(rect);
    // A reference to the shorter side, so the assignment below changes the rectangle itself; the
    // length stays as it is.
    float& thickness = pixels.width < pixels.height ? pixels.width : pixels.height;
    // Rounds up only from about two thirds: 1.5 pixels stay 1, 1.7 become 2, and nothing gets
    // thinner than 1.
    thickness = std::max(1.0f, std::floor(thickness + 0.34f));
    // With the position rounded first, the snapping below cannot alter the thickness, so equal
    // lines look equal wherever they fall.
    pixels.x = std::round(pixels.x);
    pixels.y = std::round(pixels.y);
    _painter->PaintArea(PixelArea::Around(Snapped(pixels)), SolidShader(_painter->Tinted(colour)));
}

void Canvas::FillCircle(Point centre, float radius, const Fill& fill) {
    Painter& painter = *_painter;
    const Rect box = Rect::Around(centre, {2 * radius, 2 * radius});
    if (radius <= 0 || painter.IsOutside(painter.state.matrix.Bounds(box))) return;
    painter.WithFill(fill, box, [&](const Shader& shader) {
        Path path(painter.state.matrix);
        path.AddRounded(box, radius);
        painter.Paint(path, shader);
    });
}

void Canvas::DrawArc(Point centre, float radius, float width, float fromDegrees, float sweepDegrees, Colour colour) {
    Painter& painter = *_painter;
    const Matrix& matrix = painter.state.matrix;
    const Rect box = Rect::Around(centre, {2 * radius, 2 * radius});
    const Colour tinted = painter.Tinted(colour);
    if (radius <= 0 || width <= 0 || sweepDegrees == 0 || tinted.a == 0 || painter.IsOutside(matrix.Bounds(box)))
        return;
    // A full turn becomes a ring of two circles, which has no ends that must meet. A width that
    // reaches the centre leaves out the inner circle and gives a disc.
    if (std::abs(sweepDegrees) >= 360) {
        Path path(matrix);
        path.AddRounded(box, radius);
        if (width < radius) path.AddRounded(box.Inset(width), radius - width, true);
        painter.Paint(path, SolidShader(tinted));
        return;
    }
    Path path(matrix);
    // The line runs inwards from the radius, as in the ring above: with radius 20 and width 4 the
    // middle lies at 18, and the arc covers 16 to 20.
    path.AddArc(centre, std::max(0.0f, radius - width / 2), fromDegrees, sweepDegrees);
    // The path's points are already in pixels, so the width must be scaled to match.
    painter.Paint(path.Stroked(width * matrix.MeanScale(), false), SolidShader(tinted));
}

void Canvas::DrawLine(Point from, Point to, float width, Colour colour) {
    const Point points[] = {from, to};
    DrawPolyline(points, width, colour);
}

void Canvas::DrawPolyline(std::span<const Point> points, float width, Colour colour) {
    Painter& painter = *_painter;
    const Colour tinted = painter.Tinted(colour);
    if (points.empty() || tinted.a == 0) return;
    Path path(painter.state.matrix);
    path.AddLine(points);
    painter.Paint(path.Stroked(width * painter.state.matrix.MeanScale(), false), SolidShader(tinted));
}

void Canvas::FillBelow(std::span<const Point> points, float level, const Fill& fill) {
    if (points.size() < 2) return;
    Painter& painter = *_painter;
    // Smaller y is higher up, so the minimum finds the highest point. The box only tells a
    // gradient where to run; the shape itself comes from the points.
    float top = level;
    for (const Point point : points)
        top = std::min(top, point.y);
    const Rect box = Rect::FromEdges(points.front().x, top, points.back().x, level);
    painter.WithFill(fill, box, [&](const Shader& shader) {
        Path path(painter.state.matrix);
        path.AddLine(points);
        // Goes down to the level below the last point and back to below the first, which closes
        // the area under the line.
        path.LineTo({points.back().x, level});
        path.LineTo({points.front().x, level});
        painter.Paint(path, shader);
    });
}

void Canvas::DrawShadow(const Rect& rect, const Corners& corners, const Shadow& shadow) {
    Painter& painter = *_painter;
    const Matrix& matrix = painter.state.matrix;
    const Colour tinted = painter.Tinted(shadow.colour);
    if (rect.IsEmpty() || tinted.a == 0) return;
    const float scale = matrix.MeanScale();
    const Rect pixels = Snapped(matrix.Bounds(rect.Inset(-shadow.spread).Moved(shadow.offset)));
    // The deviation is half the blur, in pixels: a blur of 20 at scale 2 gives 20.
    const float deviation = shadow.blur / 2 * scale;
    // A cheap test with a generous margin before a mask is fetched. The exact test follows once
    // the mask's own margin is known.
    if (painter.IsOutside(pixels.Inset(-3 * deviation - 12))) return;
    Corners round = painter.PixelCorners(corners);
    // Round corners grow with the spread so that the shadow stays parallel to the shape; square
    // ones stay square.
    if (!corners.IsSquare() && shadow.spread != 0) {
        const float more = shadow.spread * scale;
        round = {round.topLeft + more, round.topRight + more, round.bottomRight + more, round.bottomLeft + more};
    }
    const Size size = pixels.GetSize();
    const ShadowMask& mask = ShadowMask::Get(size, FitCorners(round, size), deviation);
    const PixelArea shape = PixelArea::Around(pixels);
    const PixelArea area{shape.left - mask.Margin(), shape.top - mask.Margin(), shape.right + mask.Margin(),
                         shape.bottom + mask.Margin()};
    const PixelArea seen = area.Intersection(painter.state.clip);
    if (seen.IsEmpty()) return;

    // The square that fits between the round corners, a little smaller.
    PixelArea hidden;
    if (matrix.IsAxisAligned()) {
        const Corners own = FitCorners(painter.PixelCorners(corners), painter.PixelSize(rect));
        const float largest = std::max({own.topLeft, own.topRight, own.bottomRight, own.bottomLeft});
        // A square corner fits inside a round one from about 0.29 of the radius inwards, so 0.3
        // and two pixels more stay within the shape: radius 20 gives 8. The shadow's offset and
        // spread do not count here, as this is about the shape in front.
        const Rect inner = matrix.Bounds(rect).Inset(largest * 0.3f + 2);
        if (!inner.IsEmpty()) hidden = PixelArea::Around(inner).Intersection(seen);
    }
    const std::uint32_t colour = Pixels::Pack(tinted);
    std::vector<std::uint8_t> cover(static_cast<std::size_t>(seen.Width()));
    const auto paint = [&](int y, int from, int to) {
        if (to <= from) return;
        // Canvas positions become positions in the mask by subtracting the corner of its area,
        // margin included.
        mask.Read(from - area.left, y - area.top, to - from, size, cover.data());
        Pixels::BlendMask(painter.Row(y) + from, cover.data(), to - from, colour);
    };
    for (int y = seen.top; y < seen.bottom; ++y) {
        // Rows that cross the hidden part are painted in two pieces, left and right of it. No
        // shadow is drawn behind the middle of the shape, so it will not show through a
        // translucent one.
        const bool isSplit = !hidden.IsEmpty() && y >= hidden.top && y < hidden.bottom;
        paint(y, seen.left, isSplit ? hidden.left : seen.right);
        if (isSplit) paint(y, hidden.right, seen.right);
    }
}

Size Fitted(Size natural, Size room, Fit fit) {
    // An empty natural size would divide by zero below.
    if (fit == Fit::Stretch || natural.IsEmpty()) return room;
    const float wide = room.width / natural.width;
    const float high = room.height / natural.height;
    // The smaller factor keeps the whole picture in the room, the larger one fills the room: 100
    // by 50 in 200 by 200 becomes 200 by 100 inside, or 400 by 200 otherwise.
    return natural * (fit == Fit::Inside ? std::min(wide, high) : std::max(wide, high));
}

void Canvas::DrawPicture(std::string_view name, const Rect& rect, const PictureOptions& options) {
    // Tested before the lookup, so a picture out of sight is not even asked for.
    if (IsVisible(rect)) DrawPicture(Pictures::Get(name), rect, options);
}

void Canvas::DrawPicture(const Picture& picture, const Rect& rect, const PictureOptions& options) {
    const Size natural = picture.NaturalSize();
    if (natural.IsEmpty() || rect.IsEmpty() || !IsVisible(rect)) return;
    const Rect placed = options.fit == Fit::Stretch
                            ? rect
                            : Rect::Around(rect.Centre(), Fitted(natural, {rect.width, rect.height}, options.fit));
    const bool isMoving = options.isMoving || _painter->state.isMoving;
    // Asks for pixels at the size they take on the screen. The shared pointer keeps the bitmap
    // alive while it is drawn.
    const std::shared_ptr<const Bitmap> bitmap = picture.Pixels(_painter->PixelSize(placed), isMoving);
    if (!bitmap) return;
    // A covering picture is larger than rect and is cut to it; otherwise all of the placed picture
    // shows.
    const Rect shown = options.fit == Fit::Cover ? rect : placed;
    if (options.filled < 1) {
        Save();
        // Part filling cuts the picture and does not squeeze it: the visible part stays where it
        // is in the full picture.
        Clip(PartFilled(shown, options.from, options.filled));
        _painter->PaintBitmap(*bitmap, placed, shown, options.corners, options.tint);
        Restore();
        return;
    }
    _painter->PaintBitmap(*bitmap, placed, shown, options.corners, options.tint);
}

void Canvas::DrawNineSlice(const Picture& picture, const Rect& rect, const Insets& borders, float borderScale,
                           const PictureOptions& options) {
    const Size natural = picture.NaturalSize();
    if (natural.IsEmpty() || rect.IsEmpty() || !IsVisible(rect)) return;
    // Borders that do not fit shrink together.
    float scale = borderScale;
    // Borders of 20 and 20 in a width of 30 bring the scale down to 0.75. Both directions share
    // one scale, so corners keep their proportions.
    if (borders.Horizontal() > 0) scale = std::min(scale, rect.width / borders.Horizontal());
    if (borders.Vertical() > 0) scale = std::min(scale, rect.height / borders.Vertical());
    // The bitmap is requested at the scale of the borders, so the corners come out sharp while the
    // middle parts are stretched from it.
    const Rect whole{0, 0, natural.width * scale, natural.height * scale};
    const std::shared_ptr<const Bitmap> bitmap = picture.Pixels(_painter->PixelSize(whole), _painter->state.isMoving);
    if (!bitmap || scale <= 0) return;
    const float columns[] = {0, borders.left, natural.width - borders.right, natural.width};
    const float rows[] = {0, borders.top, natural.height - borders.bottom, natural.height};
    const float across[] = {rect.x, rect.x + borders.left * scale, rect.Right() - borders.right * scale, rect.Right()};
    const float down[] = {rect.y, rect.y + borders.top * scale, rect.Bottom() - borders.bottom * scale, rect.Bottom()};
    Save();
    if (options.filled < 1) Clip(PartFilled(rect, options.from, options.filled));
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            const Rect part = Rect::FromEdges(columns[x], rows[y], columns[x + 1], rows[y + 1]);
            const Rect shown = Rect::FromEdges(across[x], down[y], across[x + 1], down[y + 1]);
            if (part.IsEmpty() || shown.IsEmpty()) continue;
            // Where the whole picture would lie for this part of it to fall into place.
            const float wide = shown.width / part.width;
            const float high = shown.height / part.height;
            // With a natural width of 100, borders of 20 and a rect of 300 at scale 1, the middle
            // part of 60 stretches over 260. The whole picture is then about 433 wide and starts
            // near -67, which puts its column 20 at 20.
            const Rect placed{shown.x - part.x * wide, shown.y - part.y * high, natural.width * wide,
                              natural.height * high};
            _painter->PaintBitmap(*bitmap, placed, shown, {}, options.tint);
        }
    }
    Restore();
}

void Canvas::DrawParticles(const Picture& picture, std::span<const Particle> particles) {
    const Size natural = picture.NaturalSize();
    if (natural.IsEmpty() || particles.empty()) return;
    float largest = 0;
    for (const Particle& particle : particles)
        largest = std::max(largest, particle.size);
    const float side = std::max(natural.width, natural.height);
    // One bitmap in the size of the largest particle serves them all, so smaller ones scale it
    // down. A particle's size is its longer side: 100 by 50 at size 20 becomes 20 by 10.
    const Size size = natural * (largest / side);
    const std::shared_ptr<const Bitmap> bitmap =
        picture.Pixels(_painter->PixelSize({0, 0, size.width, size.height}), true);
    if (!bitmap) return;
    for (const Particle& particle : particles) {
        const Size own = natural * (particle.size / side);
        const Rect box = Rect::Around({}, own);
        Save();
        // Moved first and turned second, so each particle turns about its own centre.
        Translate(particle.centre);
        if (particle.degrees != 0) Rotate(particle.degrees);
        if (IsVisible(box)) _painter->PaintBitmap(*bitmap, box, box, {}, particle.tint);
        Restore();
    }
}

void Canvas::DrawText(const TextLayout& text, Point position, Colour colour) {
    const TextLayout::Data& data = text.GetData();
    if (data.glyphs.empty() ||
        !IsVisible(Rect{position.x, position.y, data.reach.width, data.reach.height}.Inset(-data.overhang))) {
        return;
    }
    Painter& painter = *_painter;
    const Matrix& matrix = painter.state.matrix;
    // Glyph masks need equal scales without turning or mirroring; other text is drawn from the
    // outlines below.
    const bool isUpright = matrix.IsAxisAligned() && matrix.a > 0 && std::abs(matrix.a - matrix.d) < 1e-4f;
    for (const TextLayout::Data::Line& line : data.lines) {
        const float lineTop = position.y + line.top;
        if (isUpright && !IsVisible({position.x + line.left, lineTop, line.width, line.height})) {
            // Letters may reach out of a tight line.
            if (!IsVisible(Rect{position.x + line.left, lineTop, line.width, line.height}.Inset(-data.overhang)))
                continue;
        }
        // Whole pixels, so that all letters of a line stand on the same sharp edge.
        const float baseline = std::round(matrix.d * (position.y + line.baseline) + matrix.ty);
        for (std::size_t i = line.firstGlyph; i < line.firstGlyph + line.glyphCount; ++i) {
            const TextLayout::Data::Glyph& glyph = data.glyphs[i];
            const TextLayout::Data::Run& run = data.runs[glyph.run];
            Colour own = run.colour ? *run.colour : colour;
            // A run's own colour replaces the text's colour but not its alpha, so fading the text
            // fades coloured runs too.
            if (run.colour) own = own.WithAlpha(own.Alpha() * colour.Alpha());
            if (run.alpha < 1) own = own.WithAlpha(own.Alpha() * run.alpha);
            own = painter.Tinted(own);
            if (own.a == 0) continue;
            const Point pen{position.x + line.left + glyph.x, position.y + line.baseline + glyph.y};
            const float pixelSize = glyph.size * matrix.d;
            // Up to this size letters come from masks of the font; larger ones are scanned as
            // outlines.
            if (isUpright && pixelSize <= 400) {
                const float x = matrix.a * pen.x + matrix.tx;
                // Counts in quarter pixels, the two lowest bits picking one of four masks: 10.3
                // gives 41, which is pixel 10 and quarter 1. Left of zero it holds too: -0.3 gives
                // -1, pixel -1 and quarter 3.
                const int quarters = static_cast<int>(std::floor(x * 4 + 0.5f));
                // The glyph's own offset is rounded apart from the baseline, so letters without
                // one stay exactly on it.
                const float y = baseline + std::round(glyph.y * matrix.d);
                painter.PaintMask(glyph.font->GetMask(glyph.id, pixelSize, quarters & 3), quarters >> 2,
                                  static_cast<int>(y), Pixels::Pack(own));
            } else {
                const SolidShader shader(own);
                glyph.font->ScanGlyph(glyph.id,
                                      matrix * Matrix::Translation(pen) * Matrix::Scaling(glyph.size, glyph.size),
                                      painter.state.clip, [&](int row, int column, int count, int cover) {
                                          painter.PaintRun(row, column, count, cover, shader);
                                      });
            }
        }
        // The strike sits above the baseline by 0.3 of the letter size: at size 20 it starts 6
        // above and is 1.4 thick before DrawHairline rounds it.
        for (const TextLayout::Data::Strike& strike : line.strikes) {
            const TextLayout::Data::Run& run = data.runs[strike.run];
            DrawHairline({position.x + line.left + strike.from, position.y + line.baseline - strike.size * 0.3f,
                          strike.to - strike.from, strike.size * 0.07f},
                         run.colour ? *run.colour : colour);
        }
    }
}

void Canvas::DrawBitmap(const Bitmap& bitmap, const Rect& rect, Colour tint) {
    // PaintBitmap does not test for an empty bitmap itself, so that is ruled out here.
    if (!bitmap.IsEmpty() && IsVisible(rect)) _painter->PaintBitmap(bitmap, rect, rect, {}, tint);
}

}  // namespace Engine
