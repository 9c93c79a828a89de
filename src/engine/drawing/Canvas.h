#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Fill.h"
#include "engine/drawing/Geometry.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/TextLayout.h"

namespace Engine {

enum class Fit {
    Stretch,  ///< fills the rectangle, proportions change
    Inside,   ///< as large as fits
    Cover     ///< fills the rectangle, the rest is cut off
};

/// The edge from which a partly filled picture or shape grows.
enum class FillFrom { Left, Right, Top, Bottom };

/// The size that a picture takes in a room.
Size Fitted(Size natural, Size room, Fit fit);

struct PictureOptions {
    Fit fit = Fit::Inside;
    /// Multiplies the picture's colours: white leaves them, alpha counts too. An icon drawn in white takes the tint.
    Colour tint = Colour::White();
    /// Rounds the corners of what is shown; half the width cuts a circle.
    Corners corners;
    FillFrom from = FillFrom::Left;
    float filled = 1;
    /// The size changes from frame to frame: scale what exists instead of drawing the picture anew each time.
    bool isMoving = false;
};

struct Particle {
    Point centre;
    float size = 0;
    float degrees = 0;
    Colour tint = Colour::White();
};

/// Draws on a bitmap. Coordinates go through the current transform; colours through the current tint and opacity.
/// Nothing outside the clip changes.
class Canvas {
public:
    /// The target must outlive the canvas.
    explicit Canvas(Bitmap& target);
    Canvas(Bitmap& target, const Rect& clipInPixels);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    /// Restore brings back transform, clip, opacity and tint of the matching Save.
    void Save();
    void Restore();

    void Translate(Point by) { Transform(Matrix::Translation(by)); }
    void Scale(float x, float y) { Transform(Matrix::Scaling(x, y)); }
    void Scale(float both) { Scale(both, both); }
    /// Clockwise.
    void Rotate(float degrees) { Transform(Matrix::Rotation(degrees)); }
    void Transform(const Matrix& matrix);
    const Matrix& GetTransform() const;

    /// Narrows the clip. Under a rotation: to the upright box around the rectangle.
    void Clip(const Rect& rect);
    /// False when nothing of the rectangle can be seen: skip drawing it.
    bool IsVisible(const Rect& rect) const;
    /// The clip in the current coordinates.
    Rect VisibleArea() const;

    /// Makes all that follows fainter, each part by itself: right where parts do not overlap.
    void MultiplyOpacity(float opacity);
    /// What follows changes its size from frame to frame: pictures are scaled from what exists instead of drawn anew.
    void TreatAsMoving();
    /// Draws all until EndLayer as one picture and then shows that at the opacity: right where parts overlap. Corners
    /// cut the layer round. Saves and restores the state too.
    void BeginLayer(const Rect& bounds, float opacity, const Corners& corners = {});
    void EndLayer();

    /// Fills the clip, replacing what is there.
    void Clear(Colour colour);
    void FillRect(const Rect& rect, const Fill& fill);
    void FillRounded(const Rect& rect, const Corners& corners, const Fill& fill);
    /// The line lies inside the rectangle.
    void StrokeRounded(const Rect& rect, const Corners& corners, float width, Colour colour);
    /// A straight line that is always whole pixels thick, at least one: rules between rows.
    void DrawHairline(const Rect& rect, Colour colour);
    void FillCircle(Point centre, float radius, const Fill& fill);
    /// The line lies inside the radius. Angles run clockwise from the top; ends are round unless the circle closes.
    void DrawArc(Point centre, float radius, float width, float fromDegrees, float sweepDegrees, Colour colour);
    void DrawRing(Point centre, float radius, float width, Colour colour) {
        DrawArc(centre, radius, width, 0, 360, colour);
    }
    /// Round joins and ends.
    void DrawLine(Point from, Point to, float width, Colour colour);
    void DrawPolyline(std::span<const Point> points, float width, Colour colour);
    /// The area between a line and a level below it; a gradient runs over the rectangle from the highest point to the
    /// level.
    void FillBelow(std::span<const Point> points, float level, const Fill& fill);
    /// Only the shadow. What the shape itself will cover is left out.
    void DrawShadow(const Rect& rect, const Corners& corners, const Shadow& shadow);

    void DrawPicture(const Picture& picture, const Rect& rect, const PictureOptions& options = {});
    void DrawPicture(std::string_view name, const Rect& rect, const PictureOptions& options = {});
    /// The borders (in the picture's own units) keep their size times `borderScale`, the middle stretches. Of
    /// `options`, tint and the partial fill count.
    void DrawNineSlice(const Picture& picture, const Rect& rect, const Insets& borders, float borderScale = 1,
                       const PictureOptions& options = {});
    void DrawParticles(const Picture& picture, std::span<const Particle> particles);

    /// `position` is the upper left corner of the text; runs with a colour of their own keep it. A text with an aligned
    /// line stands in the width that its options named.
    void DrawText(const TextLayout& text, Point position, Colour colour);

    /// Pixels as they are, stretched into the rectangle.
    void DrawBitmap(const Bitmap& bitmap, const Rect& rect, Colour tint = Colour::White());

private:
    class Painter;

    std::unique_ptr<Painter> _painter;
};

/// An opaque picture of the same size, soft and dark: what a popup has behind it. `deviation` is the blur's, in pixels;
/// `brightness` 1 leaves the colours.
Bitmap Blurred(const Bitmap& picture, float deviation, float brightness);

}  // namespace Engine
