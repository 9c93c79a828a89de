#pragma once

#include <string>

#include "engine/drawing/Canvas.h"
#include "engine/ui/PictureHolder.h"
#include "engine/ui/Widget.h"

namespace Engine {

/// A picture. Its colour tints it. Layouts: `<picture id name="coin" colour="onAccent" fit="inside|cover|stretch"
/// radius="36" round="true" filled="0.5" from="left" borders="12">`; without a size it has the picture's own.
class Image : public Graphic, public PictureHolder {
public:
    Image();

    /// By name; an empty name shows nothing.
    void SetPicture(std::string_view name);
    void SetPicture(Picture picture);
    const Picture& GetPicture() const override { return _picture; }
    Size ShownSize(Size natural) const override;
    /// Empty for a picture without one.
    const std::string& PictureName() const { return _name; }

    void SetCorners(const Corners& corners);
    /// How much of it shows, 0 to 1, growing from one edge.
    void SetFilled(float share);

    Box::Span ContentWidth() override;
    float ContentHeight(float width) override;
    void OnDraw(Canvas& canvas, const Rect& area) override;
    void Read(Attributes& from) override;

private:
    std::string _name;
    Picture _picture;
    Fit _fit = Fit::Inside;
    Corners _corners;
    Insets _borders;
    FillFrom _from = FillFrom::Left;
    float _filled = 1;
    bool _round = false;
};

}  // namespace Engine
