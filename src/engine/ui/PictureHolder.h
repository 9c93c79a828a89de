#pragma once

#include "engine/drawing/Picture.h"

namespace Engine {

/// A widget that shows one picture.
class PictureHolder {
public:
    virtual ~PictureHolder() = default;
    virtual const Picture& GetPicture() const = 0;
    /// The size, in theme units, at which it would show a picture of this natural size.
    virtual Size ShownSize(Size natural) const = 0;
};

}  // namespace Engine
