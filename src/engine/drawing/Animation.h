#pragma once

#include <filesystem>
#include <memory>

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Geometry.h"

namespace Engine {

/// A vector animation (Lottie file). The owner advances the time; `Canvas::DrawAnimation` shows a frame.
class Animation {
public:
    Animation() = default;
    /// Empty, with a warning in the log, when the file is missing or damaged.
    static Animation FromFile(const std::filesystem::path& file);

    bool IsEmpty() const { return !_source; }
    Size NaturalSize() const;
    int FrameCount() const;
    float Seconds() const;
    /// The frame shown at this time; past the end: the last one, or the place in the next turn when it loops.
    int FrameAt(float seconds, bool loops) const;

    /// The latest frame and size are kept.
    std::shared_ptr<const Bitmap> Frame(int frame, int width, int height) const;

private:
    struct Source;
    std::shared_ptr<Source> _source;
};

}  // namespace Engine
